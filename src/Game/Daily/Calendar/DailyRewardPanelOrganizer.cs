/*
 * Runs the daily reward screen from opening to claim. An opening waits for the service, then
 * redraws everything and brings the panel to the front; a counter lets a later opening, a close or
 * a disable overtake that wait. A click starts a claim, whose result arrives by two ways: the
 * claimed event feeds the popup while the panel is open, and the awaited result feeds a toast once
 * it is not. RefreshAll redraws slots, bar and buttons from the service and the in-flight flag, so
 * it has to run after either changes.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The tablet's screen of the seven-day reward. It stays awake while its panel is closed.</summary>
public sealed class DailyRewardPanelOrganizer : Component
{
    /// <summary>Whether the server is asked for the time before every opening.</summary>
    [Authored] bool refreshServerTimeOnOpen = true;

    /// <summary>Whether it opens by itself as soon as it is enabled.</summary>
    [Authored] bool openOnEnable;

    /// <summary>Every button that claims.</summary>
    [Authored] List<Button> claimButtons = [];

    /// <summary>Shown while an opening waits for that answer.</summary>
    [Authored] SceneObject busyMark = null!;

    [Child("DailyRewardPanel")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] ResetCountdown resetClock = null!;
    [Child] SceneObject daySlots = null!;
    [Child] SceneObject progressDayCircles = null!;
    [Child] Bar progressFillBar = null!;
    [Child] SceneObject notificationObject = null!;
    [Child] RewardPopUpController rewardPopUp = null!;

    /// <summary>
    /// Number of the latest opening or cancellation; an opening that awaits with an older number
    /// has been overtaken.
    /// </summary>
    int openings;
    bool isClaimInFlight;

    public bool IsPanelOpen => panelAnimator.IsOpen;

    static DailyRewardService Service => DailyRewardService.Instance;

    public void OpenPanel() => OpenPanelAsync().Forget();

    /// <summary>Opens once the day is known, unless it is opened anew or the tablet put away before then.</summary>
    public async Task OpenPanelAsync()
    {
        var opening = ++openings;
        busyMark.SetActive(true);
        await (refreshServerTimeOnOpen ? Service.RefreshServerTimeAsync(false) : Service.InitializeAsync());
        // If a second call raises the counter from 1 to 2 during the wait, the first returns here
        // and leaves the busy mark to the second.
        if (opening != openings)
            return;

        busyMark.SetActive(false);
        RefreshAll();
        panelAnimator.OpenInFront();
        // OpenInFront moves the panel's root among its siblings; this moves the screen's own
        // object among its own.
        Object.SiblingIndex = int.MaxValue;
    }

    public void ClosePanel()
    {
        CancelOpening();
        panelAnimator.Close();
    }

    /// <summary>Shows the tester what the day skip has done.</summary>
    public void DebugReopenPanel()
    {
        ClosePanel();
        OpenPanel();
    }

    public void RefreshAll()
    {
        var (dayDue, canClaim) = (Service.CurrentDayToClaim, Service.CanClaimToday());
        foreach (var (index, slot) in daySlots.Children.Index())
            slot.Require<DaySlotView>().Show(index + 1, dayDue, canClaim);
        foreach (var (index, circle) in progressDayCircles.Children.Index())
            circle.Require<Label>().ShowAsStep(index + 1, dayDue);
        // Day 1 gives an empty bar and the last day a full one: of seven days, day 4 gives 3 / 6 =
        // 0.5. The 1f keeps the division from being a whole-number one.
        progressFillBar.Value = (dayDue - 1f) / (DailyRewardConfig.DayCount - 1);

        // While a claim runs the buttons are dead but still read "Claim", since their text depends
        // on canClaim alone.
        var isOffered = canClaim && !isClaimInFlight;
        foreach (var button in claimButtons)
            (button.Interactable, button.Text) = (isOffered, canClaim ? "Claim" : "Come back tomorrow");
        notificationObject.SetActive(isOffered);
    }

    protected override void OnCreate()
    {
        resetClock.SecondsLeft = Service.GetSecondsUntilNextReset;
        // An animated close raises both events and an immediate one only Closed, so the popup may
        // be told to hide twice.
        panelAnimator.Closing += rewardPopUp.HideAtOnce;
        panelAnimator.Closed += rewardPopUp.HideAtOnce;
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<DailyRewardStateChanged>(_ => RefreshAll(), WhileEnabled);
        EventManager.Subscribe<DailyRewardClaimed>(claim => ShowPrize(claim.Result), WhileEnabled);
        claimButtons.ForEach(button => button.Clicked.Listen(WhileEnabled, OnClaimClicked));
        Service.DaySkipped.Listen(WhileEnabled, DebugReopenPanel);
        // Only a pending opening is dropped; a panel already open stays.
        EventManager.Subscribe<TabletInteracted>(_ => CancelOpening(), WhileEnabled);
        if (openOnEnable)
            OpenPanel();
    }

    protected override void OnDisable() => CancelOpening();

    void ShowPrize(DailyRewardClaimResult claim)
    {
        if (IsPanelOpen)
            rewardPopUp.Show(PrizeOf(claim));
    }

    void CancelOpening()
    {
        // Raising the counter is what makes a waiting OpenPanelAsync give up; the wait itself runs
        // on.
        openings++;
        // OnDisable comes here too, when the mark may already be destroyed.
        if (busyMark.IsAlive())
            busyMark.SetActive(false);
    }

    void OnClaimClicked()
    {
        Log.Debug("[DailyRewardPanel] Claim button clicked.");
        if (isClaimInFlight)
        {
            Log.Debug("[DailyRewardPanel] Ignored: claim already in flight.");
            return;
        }
        // Before initialization CanClaimToday is not asked; the click goes straight to ClaimAsync,
        // and the service's result decides.
        if (!Service.IsInitialized)
        {
            Log.Warning("[DailyRewardPanel] Service not initialized yet; initializing on the fly.");
        }
        else if (!Service.CanClaimToday())
        {
            Log.Debug("[DailyRewardPanel] CanClaimToday=false. Already claimed today.");
            RefreshAll();
            return;
        }
        ClaimAsync().Forget();
    }

    async Task ClaimAsync()
    {
        // Set before the refresh, which reads it to disable the buttons, and before the await, so
        // that a second click is ignored.
        isClaimInFlight = true;
        RefreshAll();
        try
        {
            var claim = await Service.ClaimTodayAsync();
            // ShowPrize does nothing unless the panel is open, so a player who has left it learns
            // of the prize here.
            if (!claim.Success)
                Log.Error($"[DailyRewardPanel] Claim failed: {claim.FailureReason}");
            else if (!this.IsAlive() || !IsPanelOpen)
                ToastManager.Show(InWords(claim), Sprite.Named("gift"), style: ToastManager.ToastStyle.Success);
        }
        finally
        {
            // Cleared even if the claim throws, or no further click would be accepted. The redraw
            // needs living children, hence the check.
            isClaimInFlight = false;
            if (this.IsAlive())
                RefreshAll();
        }
    }

    static string InWords(DailyRewardClaimResult claim)
    {
        // Without an outfit the amount is named, with group separators: 1500 becomes "1,500 coins"
        // in English format.
        var prize = OutfitRewardPicker.ResolveOutfit(claim.OutfitId)?.DisplayName
            ?? $"{claim.Amount:N0} {(claim.RewardType == DailyRewardType.HardCurrency ? "gems" : "coins")}";
        return $"Your daily reward: {prize}{(claim.ExtraGems > 0 ? $" + {claim.ExtraGems} gems" : "")}";
    }

    static Prize PrizeOf(DailyRewardClaimResult claim)
    {
        // A resolved outfit wins over the amount; UsedFallback matters only when there is none.
        if (OutfitRewardPicker.ResolveOutfit(claim.OutfitId) is { } outfit)
            return claim.ExtraGems > 0 ? Prize.OfOwned(outfit, claim.ExtraGems) : Prize.Of(outfit);
        var (text, icon) = ($"+{claim.Amount}", Service.GetCurrencyRewardIcon(claim.RewardType));
        return claim.UsedFallback ? Prize.InPlaceOfAnOutfit(text, icon) : new Prize(text, icon);
    }

    // Nothing here calls what follows.

    public Button? PrimaryClaimButton => claimButtons.FirstOrDefault();

    public Element PanelRect => panelAnimator.Object.Require<Element>();
}
