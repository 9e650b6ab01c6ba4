using Engine.Interface;
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Daily;
using Sunmerra.Hud;
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Hub;

/// <summary>
/// The menu on the tablet in the character's room: what the last flight earned, and the way to the next.
/// </summary>
public sealed partial class MainMenu : Component
{
    /// <summary>Which of the tablet's features appear after how many flights.</summary>
    [Authored] List<HudUnlockBinding> hudUnlockBindings = [];

    /// <summary>Brings the menu into view.</summary>
    [Authored] TabletReveal reveal = null!;

    /// <summary>Counts up the last flight's reward.</summary>
    [Authored] TabletRewardPresentation rewardPresentation = null!;

    /// <summary>Raised once the menu is fully shown.</summary>
    [Authored] public Signal OnTabletOpened { get; } = new();

    [Child] Button playButton = null!;
    [Child] Button settingsButton = null!;
    [Child] Button closeButton = null!;
    [Child] Button jobsButton = null!;
    [Child] Button skillsButton = null!;
    [Child] Button mailButton = null!;
    [Child] Button mapButton = null!;
    [Child] Button dailyWheelButton = null!;
    [Child] Button companyCardButton = null!;
    [Child] PanelOpenCloseAnimator companyCard = null!;
    [Child(".")] TabletBadges badges = null!;
    [Child] LevelSystemUI levelSystemUI = null!;
    [Child] PromotionControlUI promotionPanel = null!;
    [Child] WorldTourUI worldTourPanel = null!;
    [Child] TraningTabbedWindowController trainingPanel = null!;
    [Child] MailWindow mailWindow = null!;
    [Child] PreFlightBoostPopup preFlightBoostPopup = null!;
    [Child] CelebrityFlightPopup celebrityFlightPopup = null!;

    /// <summary>The levels between which the bar has filled, until the player is congratulated.</summary>
    (int From, int To)? promotionDue;

    /// <summary>The collection of cities.</summary>
    [Child] public WorldMapCollectionUI WorldMapPanel { get; init; } = null!;

    /// <summary>The logbook with every city.</summary>
    [Child] public MapController MapWindow { get; init; } = null!;

    /// <summary>The dialog for every purchase that the player cannot pay.</summary>
    [Child] public NotEnoughCoinsPanelController NotEnoughCoinsPanel { get; init; } = null!;

    /// <summary>Whether the collection of cities covers the first page.</summary>
    public bool IsMapPanelOpen => WorldMapPanel.PanelAnimator.IsOpen;

    /// <summary>Whether the tablet is in hand.</summary>
    public bool IsTabletUiActive => reveal.IsOpen;

    /// <summary>Whether the menu is fully shown, with nothing counting up and no flight about to start.</summary>
    public bool IsAtRest => reveal.IsRevealed && !rewardPresentation.IsPlaying && playButton.Interactable;

    static DataManager Player => DataManager.Instance;

    /// <summary>Puts the tablet away, if it is in hand.</summary>
    public void CloseTablet()
    {
        if (IsTabletUiActive)
            EventManager.Trigger(new TabletInteracted(Activated: false));
    }

    /// <summary>
    /// Opens the world tour, from which the next flight starts. A guided tour that is due goes first: it would only
    /// close the cities again.
    /// </summary>
    public void PlayClicked()
    {
        if (rewardPresentation.IsPlaying && Object.Get<IGuidedTour>() is { IsDue: true })
        {
            rewardPresentation.Hurry();
            return;
        }
        NotifyTutorialStepCondition(TourKeys.RouteButton);
        NotifyTutorialStepCondition(TourKeys.SecondFlightPlay);
        worldTourPanel.Open(ConfirmFlightSelection);
    }

    /// <summary>Opens the ladder of airlines.</summary>
    public void JobsClicked()
    {
        NotifyTutorialStepCondition(TourKeys.JobsButton);
        JobsUI.Open(OpenSkillsForJobs);
    }

    /// <summary>Opens training at its first tab.</summary>
    public void SkillsClicked()
    {
        NotifyTutorialStepCondition(TourKeys.SkillsButton);
        trainingPanel.PanelAnimator.OpenInFront();
        trainingPanel.SelectTab(0, force: true);
    }

    /// <summary>Opens the mailbox.</summary>
    public void MailClicked()
    {
        NotifyTutorialStepCondition(TourKeys.MailButton);
        mailWindow.Open();
    }

    /// <summary>Opens the collection of cities.</summary>
    public void MapClicked()
    {
        NotifyTutorialStepCondition(TourKeys.MapButton);
        WorldMapPanel.Open();
    }

    /// <summary>Opens the lucky wheel.</summary>
    public void DailyWheelPanelClicked() => DailyWheelUI.Current?.Open();

    /// <inheritdoc cref="OpenSkills"/>
    public void OpenSkillsForJobs(SkillCategorySo? category, Action onClosed)
    {
        var animator = trainingPanel.PanelAnimator;
        animator.Closed += Return;
        reveal.ShowWhileOnTheDesk(true);
        animator.OpenInFront();
        trainingPanel.SelectTabForCategory(category);

        void Return()
        {
            animator.Closed -= Return;
            reveal.ShowWhileOnTheDesk(false);
            onClosed();
        }
    }

    /// <summary>Closes training, if it is open.</summary>
    public void CloseTraningPanel()
    {
        if (trainingPanel.Object.IsActiveSelf)
            trainingPanel.PanelAnimator.Close();
    }

    /// <summary>After how many flights a feature appears; 0 for one that no count brings.</summary>
    public int GetHudUnlockRequiredPlaythroughCount(string unlockKey) =>
        Math.Max(0, hudUnlockBindings.Find(binding => binding.Has(unlockKey))?.RequiredPlaythroughCount ?? 0);

    /// <summary>Where a feature stands in the order of unlocking; after all others when it has no binding.</summary>
    public int GetHudUnlockBindingIndex(string unlockKey) =>
        hudUnlockBindings.FindIndex(binding => binding.Has(unlockKey)) is >= 0 and var index ? index : int.MaxValue;

    protected override void OnStart()
    {
        playButton.Clicked.Add(PlayClicked);
        closeButton.Clicked.Add(CloseTablet);
        settingsButton.Clicked.Add(() => SettingsManager.Instance.Open());
        jobsButton.Clicked.Add(JobsClicked);
        skillsButton.Clicked.Add(SkillsClicked);
        mailButton.Clicked.Add(MailClicked);
        mapButton.Clicked.Add(MapClicked);
        dailyWheelButton.Clicked.Add(DailyWheelPanelClicked);
        companyCardButton.Clicked.Add(companyCard.OpenInFront);
        EndFlightOffers();
        foreach (var binding in hudUnlockBindings)
        {
            binding.Sync(Player);
            binding.Button?.Refused += binding.Button.Refuse;
        }
        RefreshHud();
        Listen();
        AddManager.Instance.RewardedPrepare();
    }

    static void EndFlightOffers()
    {
        Player.SetPreFlightBoost(false);
        Player.SetCelebrityFlight(false);
    }

    void Listen()
    {
        EventManager.Subscribe<TabletInteracted>(OnTabletInteracted, WhileAlive);
        EventManager.Subscribe<UiUnlockStateChanged>(_ => RefreshHud(), WhileAlive);
        reveal.Revealed += OnRevealed;
        reveal.Hidden += RefreshHud;
        levelSystemUI.Filled += OnLevelFilled;
        WorldMapPanel.PanelAnimator.Opened += RefreshHud;
        WorldMapPanel.Closed.Add(RefreshHud);
    }

    void OnTabletInteracted(TabletInteracted tablet)
    {
        reveal.SetOpen(tablet.Activated);
        if (tablet.Activated)
            RefreshHud();
    }

    void OnRevealed()
    {
        TaskUI.Instance.ClearFinishedTask();
        Object.Get<IGuidedTour>()?.NotifyTabletUiReady();
        rewardPresentation.TryPlay();
        OnTabletOpened.Raise();
    }

    // During the first tour the step about the bar is read first.
    void OnLevelFilled(int from, int to)
    {
        promotionDue = (from, to);
        if (TabletRewardPresentation.IsTourOver) ShowPromotion();
    }

    void ShowPromotion()
    {
        if (promotionDue is var (from, to)) promotionPanel.TryShowPromotion(from, to);
        promotionDue = null;
    }

    void RefreshHud()
    {
        foreach (var binding in hudUnlockBindings)
            binding.Apply(Player, !binding.Has(UiUnlocks.MapUnlocked) || IsTabletUiActive && !IsMapPanelOpen);

        // Pay that is counted up is seen, also before the counters are unlocked. What has been seen stays.
        if (rewardPresentation.HasShownMoney) currencyPanel.Object.SetActive(true);
        badges.Refresh();
    }

    void ConfirmFlightSelection()
    {
        EndFlightOffers();
        playButton.Interactable = false;
        if (Player.ShouldShowCelebrityFlightPopup())
            preFlightBoostPopup.Show(OfferCelebrities);
        else
            BeginPlayFlow();
    }

    void OfferCelebrities()
    {
        if (Player.CelebrityFlightConfig.BringsCelebritiesAtLevel(Player.SceneLevel))
            celebrityFlightPopup.Show(BeginPlayFlow);
        else
            BeginPlayFlow();
    }

    void BeginPlayFlow()
    {
        worldTourPanel.CloseScreenImmediate();
        WayToWork.SetOff();
    }
}
