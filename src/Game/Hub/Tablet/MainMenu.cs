using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Hub;

/// <summary>
/// The menu on the tablet in the character's room: what the last flight earned, and the way to the next.
/// </summary>
public sealed class MainMenu : Component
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
    [Child] Button wardrobeButton = null!;
    [Child] SceneObject jobsNotificationBadge = null!;
    [Child] SceneObject skillsNotificationBadge = null!;
    [Child] WorldTourUI worldTourPanel = null!;
    [Child] CareerPanel careerPanel = null!;

    /// <summary>Whether the tablet is in hand.</summary>
    public bool IsTabletUiActive => reveal.IsOpen;

    static DataManager Player => DataManager.Instance;

    /// <summary>Puts the tablet away, if it is in hand.</summary>
    public void CloseTablet()
    {
        if (IsTabletUiActive)
            EventManager.Trigger(Consts.EventNames.TabletInteracted, new TabletInteracted(Activated: false));
    }

    /// <summary>Opens the world tour, from which the next flight starts.</summary>
    public void PlayClicked() => worldTourPanel.Open(ConfirmFlightSelection);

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
        jobsButton.Clicked.Add(() => careerPanel.Open(CareerPage.Jobs));
        skillsButton.Clicked.Add(() => careerPanel.Open(CareerPage.Training));
        wardrobeButton.Clicked.Add(() => careerPanel.Open(CareerPage.Wardrobe));
        reveal.Revealed += OnRevealed;

        // The hub has no guided tour, and the count-up waits for that tour's end.
        if (!Player.IsTutorialCompleted(Tutorials.CharacterRoomMapRouteCompleted))
            Player.MarkTutorialCompleted(Tutorials.CharacterRoomMapRouteCompleted);

        foreach (var binding in hudUnlockBindings)
            binding.Sync(Player);
        RefreshHud();
        Listen();
        AddManager.Instance.RewardedPrepare();
    }

    void Listen()
    {
        EventManager.Subscribe<TabletInteracted>(
            Consts.EventNames.TabletInteracted, tablet => reveal.SetOpen(tablet.Activated), WhileAlive);
        EventManager.Subscribe<UiUnlockStateChanged>(
            Consts.EventNames.UiUnlockStateChanged, _ => RefreshHud(), WhileAlive);
        EventManager.Subscribe<MoneyUpdated>(Consts.EventNames.MoneyUpdated, _ => RefreshBadges(), WhileAlive);
        EventManager.Subscribe<XPEarned>(Consts.EventNames.XPEarned, _ => RefreshBadges(), WhileAlive);
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, RefreshBadges, WhileAlive);
    }

    void OnRevealed()
    {
        // The room's one task is done, and no other will come to take its card's place.
        TaskUI.Instance.ClearAllTasks();
        rewardPresentation.TryPlay();
        OnTabletOpened.Raise();
    }

    void RefreshHud()
    {
        foreach (var binding in hudUnlockBindings)
            binding.Apply(Player);
        RefreshBadges();
    }

    void RefreshBadges()
    {
        jobsNotificationBadge.SetActive(Player.IsJobsUnlocked && Player.HasAnyApplyableJob());
        skillsNotificationBadge.SetActive(Player.IsSkillsUnlocked && SkillManager.Instance.HasAnyAffordableSkill());
    }

    void ConfirmFlightSelection()
    {
        Player.SetPreFlightBoost(false);
        worldTourPanel.CloseScreenImmediate();
        playButton.Interactable = false;
        SceneLoadManager.Instance.GoToNextScene();
    }
}
