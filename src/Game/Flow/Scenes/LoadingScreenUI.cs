using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>
/// Covers every trip through the code scene. It tells the loader which steps lie ahead, follows its progress, runs
/// the warm-up before the first flight, and fades away once the scene beyond has arrived.
/// </summary>
public sealed class LoadingScreenUI : PersistentSingleton<LoadingScreenUI>
{
    /// <summary>The pictures, one of which is chosen each time.</summary>
    [Authored] Sprite[] backgroundSprites = [];

    /// <summary>Seconds before the fade-out starts.</summary>
    [Authored(Min = 0)] float hideDelay;

    /// <summary>Seconds of the fade-out.</summary>
    [Authored(Min = 0)] float fadeDuration = 0.3f;

    /// <summary>The share of the warm-up step that the fonts fill; they take far less time than the shaders.</summary>
    [Authored(Min = 0.02f, Max = 0.5f)] float fontWarmupBarShare = 0.1f;

    /// <summary>How many scene loads the warm-up step weighs.</summary>
    [Authored] float shaderWarmupBarWeight = 5;

    [Child] Group screen = null!;
    [Child] Image backgroundImage = null!;
    [Child] Bar progressBar = null!;
    [Child] Element progressPlane = null!;
    [Child] Label progressPercent = null!;
    [Child] LoadingMessageRotator tip = null!;
    [Child] FontWarmupService fontWarmup = null!;
    [Child] ShaderWarmupService shaderWarmup = null!;

    int shownPercent = -1;

    /// <summary>Whether any of it can be seen.</summary>
    public bool IsShown => screen.Object.IsActiveSelf;

    /// <summary>The progress on display, from 0 to 1. It never steps back while the screen is up.</summary>
    public float DisplayedProgress => progressBar.Value;

    /// <summary>Whether fonts or shaders have yet to be warmed up.</summary>
    public bool HasPendingWarmup => fontWarmup.HasPendingWork || shaderWarmup.HasPendingWork;

    /// <summary>Whether the coming trip ends with the warm-up.</summary>
    public bool WillWarmShaders => HasPendingWarmup && DataManager.Instance.GetNextSceneType() == ESceneType.GameLevel;

    /// <summary>Shows the screen for a trip of which so many loads are already behind.</summary>
    public void EnableLoadingScreen(int completedLoadSteps = 0)
    {
        // At the program's start the screen is up already, and keeps its picture and its tip.
        if (IsShown && completedLoadSteps > 0)
            Show(0);
        else
            Cover();

        var loader = SceneLoadManager.Instance;
        var weights = Enumerable.Repeat(1f, loader.HasPreloadedNextScene ? 1 : 2).ToList();
        if (WillWarmShaders)
            weights.Add(Math.Max(shaderWarmupBarWeight, 1));
        else
            ShaderWarmupService.Begin();
        loader.ConfigureLoadProgressSteps(weights.Count, completedLoadSteps, [.. weights]);
    }

    /// <summary>Fills the bar and fades the screen away.</summary>
    public void SetLogoAnim()
    {
        tip.StopRotation();
        Show(1);
        Scenes.AreHidden = false;
        screen.SetActive(false, fadeDuration).Delayed(hideDelay).Unscaled().OnComplete(Hide);
    }

    public override void Check(Problems problems) =>
        problems.Require(backgroundSprites.Length > 0, nameof(backgroundSprites), "needs at least one picture");

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;

        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileAlive);
        EventManager.Subscribe<SceneLoadProgressEvent>(OnProgress, WhileAlive);
    }

    // The router hears of the very first code scene only a frame later, and that frame would show it bare.
    protected override void OnStart()
    {
        if (SceneLoadManager.Instance is { IsLoading: true, StopsAtCodeScene: false })
            Cover();
    }

    // A cutscene that the program was started with, to be looked at by itself, has no scene after it to wait for.
    static bool IsWatchedAlone(ESceneType type) =>
        type != ESceneType.CodeScene && type == SceneLoadManager.Instance.WantedAtStart;

    void Cover()
    {
        backgroundImage.Sprite = Chance.Pick(backgroundSprites);
        Show(0);
        screen.Object.SetActive(true);
        screen.SetActive(true);
        Scenes.AreHidden = true;
        tip.StartRotation();
    }

    void Hide()
    {
        screen.Object.SetActive(false);
        Scenes.AreHidden = false;
        Show(0);
        EventManager.Trigger(Consts.EventNames.LoadingScreenHidden);
    }

    void OnProgress(SceneLoadProgressEvent report)
    {
        if (IsShown && report.Progress > DisplayedProgress)
            Show(report.Progress);
    }

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType == ESceneType.GameLevel && HasPendingWarmup)
            RunWarmupPhaseAsync().Forget();
        else if (loaded.SceneType is ESceneType.GameLevel or ESceneType.CharacterRoom)
            LiftWhenReady(SetLogoAnim).Forget();
        else if (loaded.SceneType is ESceneType.Airport || IsWatchedAlone(loaded.SceneType))
            LiftWhenReady(Hide).Forget();
    }

    /// <summary>A window first draws the scene once unseen, with everybody in place.</summary>
    async Task LiftWhenReady(Action lift)
    {
        while (!Scenes.AreReady)
            await Wait.NextFrame(Lifetime);
        lift();
    }

    async Task RunWarmupPhaseAsync()
    {
        var loader = SceneLoadManager.Instance;
        var fontShare = shaderWarmup.HasPendingWork ? fontWarmupBarShare : 1;
        try
        {
            await fontWarmup.WarmAsync(done => loader.ReportCurrentStepProgress(fontShare * done), Lifetime);
            await shaderWarmup.WarmAsync(
                done => loader.ReportCurrentStepProgress(float.Lerp(fontShare, 1, done)), Lifetime);
        }
        finally
        {
            // A player who has already left for the next trip still needs the cover.
            if (this.IsAlive() && !loader.IsLoading)
                SetLogoAnim();
        }
    }

    void Show(float progress)
    {
        progressBar.Value = progress;
        progressPlane.Anchor = new Vector2(progressBar.Value, 0.5f);

        var percent = Maths.RoundToInt(progressBar.Value * 100);
        if (percent != shownPercent)
            (shownPercent, progressPercent.Text) = (percent, $"{percent}%");
    }
}
