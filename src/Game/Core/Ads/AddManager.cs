using Tervani.Ads;

namespace Sunmerra.Core;

/// <summary>The game's one door to ads: videos that the player asks for, and interstitials when they are due.</summary>
public sealed class AddManager : PersistentSingleton<AddManager>
{
    const float SecondsUntilRemoteValuesAreRead = 5;

    /// <summary>Opens when a video was asked for and none was there.</summary>
    [Authored] PanelOpenCloseAnimator rewardedNotReadyPanel = null!;

    [Child(".")] AdSilence silence = null!;
    [Child(".")] InterstitialPacing pacing = null!;

    bool isRewardedPending;

    /// <summary>Whether the first interstitial of an install is also its last.</summary>
    [Authored] public bool LimitInterstitialToOncePerInstall { get; set; } = true;

    /// <summary>Whether there are interstitials at all in this run.</summary>
    public bool EnableAds => pacing.Rules.Enabled;

    /// <summary>Whether a video could be shown now.</summary>
    public bool IsRewardedReady => !isRewardedPending && Rewarded is { IsReady: true };

    /// <summary>While true there is no interstitial, and no word of one.</summary>
    public bool IsInterstitialSuppressed =>
        IInterstitialRecord.Current is { } record && IsSuppressed(record, record.LevelIndex);

    /// <summary>Whether the flight that is due may have one; at home, none may have been loaded yet.</summary>
    public bool IsInterstitialAhead =>
        IInterstitialRecord.Current is not { } record || !IsSuppressed(record, record.DueLevelIndex);

    static IAdvertisementsService? Service => Tervani.Core.GetService<IAdvertisementsService>();

    static IRewardedController? Rewarded => Service?.GetRewardedController();

    static IInterstitialController? Interstitial => Service?.GetInterstitialController();

    /// <summary>Has a video loaded ahead of the moment when it is offered.</summary>
    public void RewardedPrepare() => Rewarded?.Prepare();

    /// <summary>
    /// Shows a video; false when none is ready, which the player is told. Its end raises "RewardedAdClosed" and, in the
    /// same call, its reward raises "RewardedAdSuccess".
    /// </summary>
    public bool ShowRewarded(string adPlacement)
    {
        // The page takes a moment to open. A second request in that moment would be given the first one's reward too.
        if (isRewardedPending) return false;
        if (Rewarded is not { IsReady: true } controller)
        {
            Log.Info("Rewarded ad not ready");
            RewardedPrepare();
            rewardedNotReadyPanel.Open();
            return false;
        }

        isRewardedPending = true;
        var showing = BeginShowing(Consts.EventNames.RewardedAdOpened, Consts.EventNames.RewardedAdClosed);
        showing.Add(() => isRewardedPending = false);
        controller.Show(result => RewardedResult(result, showing), adPlacement);
        return true;
    }

    /// <summary>Begins the pre-roll if an interstitial is due after this task, and says whether it did.</summary>
    public bool NotifyTaskCompleted(string taskAssetName)
    {
        if (IsInterstitialSuppressed || !pacing.IsDueAfter(taskAssetName)) return false;
        AddUIManager.Instance.ActivateAdTimerEvent(withTimeLoop: false);
        return true;
    }

    /// <summary>Has an interstitial loaded while the pre-roll is on the screen.</summary>
    public void PrepareInterstitial() => Interstitial?.Prepare();

    /// <summary>
    /// Shows an interstitial, unless they are suppressed by now or the pre-roll was of the other mode.
    /// </summary>
    public void ShowInterstitial(bool withTimeLoop)
    {
        if (IsInterstitialSuppressed || withTimeLoop != pacing.Rules.WithTimeLoop) return;
        IInterstitialRecord.Current?.WasShownOnce = true;
        if (Interstitial is not { } controller)
        {
            Log.Error("Interstitial controller unavailable");
            return;
        }

        var showing = BeginShowing(Consts.EventNames.InterstitialOpened, Consts.EventNames.InterstitialClosed);
        controller.Show(_ => showing.Dispose());
        pacing.RestartSpacing();
    }

    protected override void OnStart()
    {
        if (IsInstance) After(SecondsUntilRemoteValuesAreRead, CheckRemoteVariables);
    }

    bool IsSuppressed(IInterstitialRecord record, int levelIndex) => record.IsSpared
        || levelIndex < pacing.Rules.FirstFlightIndex
        || (LimitInterstitialToOncePerInstall && record.WasShownOnce);

    void CheckRemoteVariables() => pacing.Begin(InterstitialRules.Read(key =>
        RemoteConfigSM.InstanceIfExists?.TryGetRemoteConfigValue(key, out var value) == true ? value : null));

    void RewardedResult(IRewardedAdResult result, Scope showing)
    {
        showing.Dispose();
        if (!result.WasSuccess)
            Log.Warning("Impression failed");
        else if (!result.WasRewarded)
            Log.Info("Impression successful but no reward");
        else
            Grant(result.Placement ?? "");
    }

    void Grant(string placement)
    {
        Log.Info($"Reward granted = {placement}");
        EventManager.Trigger(new RewardedAdSuccess(placement));
        pacing.RestartSpacing();
    }

    /// <summary>
    /// Announces an ad, and answers what its result disposes. Services that stop meanwhile never send one.
    /// </summary>
    Scope BeginShowing(string openedEvent, string closedEvent)
    {
        var showing = new Scope();
        silence.MuteGameAudioForAd();
        EventManager.Trigger(openedEvent);
        Tervani.Core.Deinitialized += showing.Dispose;
        return showing.Add(() =>
        {
            Tervani.Core.Deinitialized -= showing.Dispose;
            silence.UnmuteGameAudioAfterAd();
            EventManager.Trigger(closedEvent);
        });
    }

    // Nothing here calls what follows.

    /// <summary>Whether the clocks would let an interstitial come now.</summary>
    public bool IsEnableForShowInterstitial() => pacing.IsDue;
}
