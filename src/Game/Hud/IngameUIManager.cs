using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.DutyFree;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;

namespace Sunmerra.Hud;

/// <summary>The door to everything that lies over the player's view. It shows what each kind of scene needs.</summary>
public sealed partial class IngameUIManager : LocalSingleton<IngameUIManager>, IPlayerDisplay, IBriefingDisplay
{
    const float FullestBar = 0.99f, QuickFade = 0.2f, SlowFade = 1, Lift = 110;

    [Child] Button settingsButton = null!;
    [Child] Label moneyText = null!;
    [Child("PlayerHud")] Group canvasGroup = null!;
    [Child("BlackScreen")] Group blackScreenCanvasGroup = null!;
    [Child("SatisfactionBar")] Group satisfactionBarCanvasGroup = null!;
    [Child("SatisfactionBar")] SatisfactionBarController satisfactionBarController = null!;
    [Child("FlightInfo")] Group flightInfoCanvasGroup = null!;
    [Child("FloatingTexts")] Group floatingTexts = null!;
    [Child("Interphone")] InterphoneUIManager interphoneUIManager = null!;
    [Child("TaskList")] TaskHeaderUI taskHeader = null!;
    [Child("GreetingTutorial")] SceneObject greetingTutorialPanel = null!;
    [Child] SceneObject sayHello = null!;
    [Child] SceneObject sayGoodbye = null!;

    /// <summary>What is shown on flights only.</summary>
    [Child] SceneObject newFlightPanel = null!;

    /// <summary>The player's camera, which rests during a cutscene.</summary>
    [Authored] SceneObject mainCamera = null!;

    /// <summary>The crosshair and the prompts of the player's hands.</summary>
    [Authored] SceneObject[] playerCanvases = [];

    /// <summary>Seconds in which the route and the satisfaction bar fade.</summary>
    [Authored] float progressHudFadeDuration = 0.25f;

    /// <summary>Seconds after the tablet or the mirror closes until the display returns.</summary>
    [Authored] float playerCanvasReturnDelay = 0.5f;

    readonly Scope whileSettingsOffered = new();
    bool isPlayerHudSuppressed, isGameLevelScene;
    int? lastHudScore;
    Tween? playerCanvasReturn;

    /// <summary>The list of tasks.</summary>
    [Child("TaskList")] public TaskUI TaskUI { get; private set; } = null!;

    [Child] public HostessQteUI HostessQteUI { get; private set; } = null!;

    /// <summary>The face on the satisfaction bar.</summary>
    public Element IndicatorTransform => satisfactionBarController.IndicatorTransform;

    /// <summary>The bar stops just short of its end.</summary>
    public static float ClampHudNormalized(float normalized) => Math.Min(normalized, FullestBar);

    public void FadeToBlack(float duration) => FadeToBlackTween(duration);

    public void FadeFromBlack(float duration) => FadeFromBlackTween(duration);

    public Tween FadeToBlackTween(float duration) => blackScreenCanvasGroup.SetActive(true, duration);

    public Tween FadeFromBlackTween(float duration) => blackScreenCanvasGroup.SetActive(false, duration);

    /// <summary>Fades to black, and begins to fade back so many seconds later.</summary>
    public void SetBlackForSeconds(float duration)
    {
        FadeToBlack(SlowFade);
        After(duration, () => FadeFromBlack(SlowFade));
    }

    /// <summary>Lifts the route and the satisfaction bar out of the picture, or lets them down again.</summary>
    public void SetProgressHudVisible(bool isVisible)
    {
        Slide(satisfactionBarCanvasGroup, isVisible);
        SetFlightInfoVisible(isVisible);
    }

    public void SetFlightInfoVisible(bool isVisible) => Slide(flightInfoCanvasGroup, isVisible);

    public void SetSatisfactionBarVisible(bool isVisible) => satisfactionBarController.Object.SetActive(isVisible);

    /// <summary>Escape opens the settings for as long as their button is there.</summary>
    public void SetSettingsButtonVisible(bool isVisible)
    {
        settingsButton.Object.SetActive(isVisible);
        whileSettingsOffered.Dispose();
        if (isVisible) Screens.Escaped.Listen(whileSettingsOffered, settingsButton.Click);
    }

    public void SetGreetingTutorialVisible(bool visible, bool isGoodbye = false)
    {
        greetingTutorialPanel.SetActive(visible);
        sayHello.SetActive(!isGoodbye);
        sayGoodbye.SetActive(isGoodbye);
        TaskUI.SetRowsVisible(!visible);
        taskHeader.GiveWay(visible);
    }

    public void HideGreetingTutorialPanel() => SetGreetingTutorialVisible(false);

    public void ShowInterphoneUI() => interphoneUIManager.ShowInterphoneUI();

    public void DismissInterphoneUI() => interphoneUIManager.Dismiss();

    public void OpenSettings() => SettingsManager.Instance.Open();

    public void EnabledCrosshair(bool enabled) => Interactor.Instance.SetCrosshairCanvasEnabled(enabled);

    /// <summary>Shows the display again, unless the tablet or the mirror has the screen.</summary>
    public void RestorePlayerHudCanvas()
    {
        if (!isPlayerHudSuppressed) canvasGroup.SetActive(true);
    }

    public void PrepareForBlockingTutorial()
    {
        if (isPlayerHudSuppressed) return;
        RestorePlayerHudCanvas();
        TaskUI.PrepareForBlockingTutorial();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        var tracker = FlightEndSummaryTracker.Instance;
        tracker.SatisfactionProgressChanged += OnSatisfactionProgressChanged;
        WhileAlive.Add(() => tracker.SatisfactionProgressChanged -= OnSatisfactionProgressChanged);
        WhileAlive.Add(whileSettingsOffered.Dispose);
        HideGreetingTutorialPanel();
    }

    protected override void OnStart()
    {
        settingsButton.Clicked.Add(OpenSettings);
        SetSettingsButtonVisible(HasSettings(DataManager.Instance.GetCurrentSceneType()));
        ShowMoney(DataManager.Instance.CurrentMoney);
        SyncSatisfactionBar();

        EventManager.Subscribe(Consts.EventNames.GameEnded, OnGameEnded, WhileAlive);
        Listen<SceneLoadedEvent>(loaded => OnSceneLoaded(loaded.SceneType));
        Listen<MoneyUpdated>(money => ShowMoney(money.CurrentMoney));
        Listen<TabletInteracted>(news => HandlePlayerCanvasGate(news.Activated));
        Listen<MirrorInteracted>(news => HandlePlayerCanvasGate(news.Activated));
        Listen<CutsceneAction>(cutscene => OnCutscene(cutscene.Started));
        Listen<GameEvent>(OnGameEvent);
        LevelEndUI.Instance.PrewarmAtSceneLoad();
    }

    static bool HasSettings(ESceneType scene) => scene is ESceneType.GameLevel or ESceneType.Airport;

    void Listen<T>(Action<T> listener) where T : struct => EventManager.Subscribe(listener, WhileAlive);

    /// <summary>What only fades looks broken; what moves away has made room.</summary>
    void Slide(Group part, bool isVisible)
    {
        part.SetActive(isVisible, progressHudFadeDuration);
        part.Object.TweenLocalMove(Vector3.UnitY * (isVisible ? 0 : -Lift), progressHudFadeDuration).Unscaled();
    }

    void ShowMoney(float money)
    {
        moneyText.Text = Money.Exact(money);
        moneyText.SetClass("quiet", money == 0);
    }

    void OnGameEnded()
    {
        RestorePlayerHudCanvas();
        LevelEndUI.Instance.ActivatePanel();
    }

    static void OnGameEvent(GameEvent request)
    {
        if (request is { Initialized: true, Name: GameEvent.ShowLevelEnd })
            LevelEndUI.Instance.ActivatePanelInternal(applyProgression: true, allowAnyScene: true);
    }

    void OnSceneLoaded(ESceneType scene)
    {
        SetSettingsButtonVisible(HasSettings(scene));
        if (scene is ESceneType.CharacterRoom or ESceneType.Airport)
        {
            ShowFlightDisplay(false);
            isPlayerHudSuppressed = false;
        }
        else if (scene == ESceneType.GameLevel)
        {
            ShowFlightDisplay(true);
            SyncSatisfactionBar();

            // The movement lesson starts on the same event, and may have hidden the bars already.
            if (TutorialManager.Instance.IsIdle) SetProgressHudVisible(true);
            World.All<PosNumpad>(includeInactive: true).ForEach(numpad => numpad.PrewarmFonts());
        }
    }

    /// <summary>In the room it is for the tablet to show the money, and to count the pay up.</summary>
    void ShowFlightDisplay(bool isFlight)
    {
        isGameLevelScene = isFlight;
        // A flight that was left early still charges what was missed, and the player is home by then.
        floatingTexts.SetActive(isFlight);
        SetSatisfactionBarVisible(isFlight);
        newFlightPanel.SetActive(isFlight && visibleCountdowns == 0);
        moneyText.Object.SetActive(isFlight);
    }

    void SyncSatisfactionBar()
    {
        var progress = FlightEndSummaryTracker.Instance.GetSatisfactionProgress();
        lastHudScore = progress.Score;
        satisfactionBarController.SetSatisfactionInstant(ClampHudNormalized(progress.Normalized));
    }

    void OnSatisfactionProgressChanged(SatisfactionProgress progress)
    {
        var isLoss = progress.Score < lastHudScore;
        satisfactionBarController.SetSatisfaction(ClampHudNormalized(progress.Normalized), isLoss);
        lastHudScore = progress.Score;
    }

    /// <summary>
    /// The tablet and the mirror take the whole screen. Going from one to the other must not flash the display.
    /// </summary>
    void HandlePlayerCanvasGate(bool activated)
    {
        playerCanvasReturn?.Kill();
        if (activated) SetSuppressed(true);
        else if (playerCanvasReturnDelay <= 0) SetSuppressed(false);
        else playerCanvasReturn = After(playerCanvasReturnDelay, () => SetSuppressed(false));
    }

    void SetSuppressed(bool isSuppressed)
    {
        isPlayerHudSuppressed = isSuppressed;
        ShowPlayerHud(!isSuppressed);
    }

    void OnCutscene(bool started)
    {
        ShowPlayerHud(!started);
        mainCamera.SetActive(!started);
        if (started) FadeToBlack(QuickFade);

        // Loading the cutscene's own scene took the settings away, and no load announces the return to the cabin.
        if (!started && isGameLevelScene) SetSettingsButtonVisible(true);
    }

    void ShowPlayerHud(bool isShown)
    {
        foreach (var canvas in playerCanvases) canvas.SetActive(isShown);
        canvasGroup.SetActive(isShown);
    }
}
