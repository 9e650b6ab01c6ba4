/*
 * Takes one spin from the watched video to the payout. Open waits for the video's reward, which
 * starts BeginSpinAnimation; that rolls a slice and lets a tween turn the WheelFace to it, and
 * OnSpinFinished claims the prize through Settle and shows it. The shared state is queuedReward:
 * it is set from the roll to the claim, and meanwhile holds back the buttons, Close and a second
 * spin. The listeners live in whileOpen, which is emptied when the panel closes or the component
 * is disabled.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Progress.DailyWheelRewardConfig;

namespace Sunmerra.Daily;

/// <summary>The screen of the lucky wheel. A video pays for the spin; the slice is rolled before it turns.</summary>
public sealed class DailyWheelUI : Component
{
    /// <summary>Under which the video is asked for.</summary>
    [Authored] string adPlacement = Consts.RewardedNames.DailyWheel;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] WheelFace wheel = null!;
    [Child] Button spinButton = null!;
    [Child] Button backButton = null!, shopButton = null!;
    [Child] SceneObject availableLabel = null!;
    [Child] SceneObject countdownLabel = null!;
    [Child] Label countdownText = null!;
    [Child] RewardPopUpController rewardPopUp = null!;

    readonly Scope whileOpen = new();
    Slice? queuedReward;
    Tween? turning;

    /// <summary>The one that lies beside the shop, above every scene.</summary>
    public static DailyWheelUI? Current => World.First<DailyWheelUI>(includeInactive: true);

    static DailyWheelSystem Rules => DailyWheelSystem.Instance;

    bool IsSpinning => queuedReward is not null;

    public void Open()
    {
        panelAnimator.OpenInFront();
        // Drops the listeners of an earlier Open; otherwise each further call would add another
        // pair.
        whileOpen.Dispose();
        Rules.OnAvailabilityChanged.Listen(whileOpen, RefreshUi);
        VideoOffer.Await(adPlacement, whileOpen, BeginSpinAnimation);
        RefreshUi();
        // Not awaited, so the screen shows at once what is known locally and corrects itself when
        // the server time has come.
        RefreshAfterSyncAsync().Forget();
    }

    /// <summary>Does nothing while the wheel turns.</summary>
    public void Close()
    {
        if (!IsSpinning)
            panelAnimator.Close();
    }

    protected override void OnCreate()
    {
        // Only asks for the video. The spin itself starts from the listener that Open has set up
        // under the same placement.
        spinButton.Clicked.Add(() => AddManager.Instance.ShowRewarded(adPlacement));
        rewardPopUp.OnClosed.Add(Close);
        panelAnimator.Closing += whileOpen.Dispose;
    }

    protected override void OnEnable() => Run(Ticking.EverySecond(ShowCountdown));

    protected override void OnDisable()
    {
        whileOpen.Dispose();
        turning?.Kill();

        // The video has been watched, so a spin that is cut short still pays.
        if (DailyWheelSystem.InstanceIfExists is not null && SaveGameBridge.IsReady)
            Settle();
    }

    async Task RefreshAfterSyncAsync()
    {
        await Rules.RefreshServerTimeAsync();
        // The screen may have been destroyed during the wait.
        if (this.IsAlive())
            RefreshUi();
    }

    void RefreshUi()
    {
        spinButton.Interactable = Rules.IsAvailable && !IsSpinning;
        backButton.Interactable = shopButton.Interactable = !IsSpinning;
        wheel.IsExcited = IsSpinning;
        availableLabel.SetActive(Rules.IsAvailable);
        countdownLabel.SetActive(!Rules.IsAvailable);
        ShowCountdown();
    }

    void ShowCountdown()
    {
        // Hours come from the total, so a wait of 26 h 5 min 9 s reads 26:05:09 and not 02:05:09.
        if (Rules is { IsAvailable: false, TimeUntilNextSpin: var left })
            countdownText.Text = $"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}";
    }

    void BeginSpinAnimation()
    {
        if (IsSpinning || !Rules.IsAvailable)
            return;

        // Set before RefreshUi, which reads IsSpinning to lock the buttons and to excite the
        // wheel; without that the slices would pass without a click.
        queuedReward = Rules.RollSlice();
        EventManager.Trigger(new DailyWheelSpinned());
        RefreshUi();

        // The lean, from -1 to 1, shifts the stop within the limits of the config, so that the
        // same slice does not end at the same angle each time.
        var (config, index, lean) = (Rules.Config, Rules.GetSliceIndex(queuedReward), Chance.Range(-1f, 1f));
        var target = config.StopAngle(index, lean);
        Log.Info($"[DailyWheelUI] Spin -> slice={index} ({queuedReward.PopupText}) jitter={config.Jitter(lean):F2}deg "
            + $"(range +/-{config.MaxJitter:F2}, settle={config.SpinSettleJitter:F2}) target={target:F1}");
        // Each spin starts from the configured offset, not from where the last one stopped.
        turning = Tween
            .Value(this, config.WheelStartOffsetDegrees, target, config.SpinDuration, angle => wheel.Angle = angle)
            .Eased(Ease.OutQuint)
            .OnComplete(OnSpinFinished);
    }

    void OnSpinFinished()
    {
        // Settle comes before RefreshUi, because it clears queuedReward and so frees the buttons,
        // even if the claim yields nothing.
        if (Settle() is { } prize)
            rewardPopUp.Show(prize);
        RefreshUi();
    }

    /// <summary>
    /// Empties queuedReward before it claims, so a slice is claimed once at most, whether the end
    /// of the turn or OnDisable gets here first. Gives null if nothing was queued or the claim is
    /// refused.
    /// </summary>
    Prize? Settle()
    {
        (var slice, queuedReward) = (queuedReward, null);
        if (slice is null || Rules.Claim(slice) is not { } prize)
            return null;
        if (prize.Outfit is not null)
            Log.Info($"[DailyWheelUI] Outfit slice picked | label='{slice.TypeLabel}' | {prize.OutfitLogText}");
        else if (slice.Reward is RandomOutfitRewardSO)
            Log.Info($"[DailyWheelUI] Outfit slice '{slice.TypeLabel}' grant failed: no locked outfit found in pool.");
        return prize;
    }
}
