namespace Sunmerra.Core;

/// <summary>The game's door to rewarded ads. No supplier of ads stands behind it, so none is ever ready.</summary>
public sealed class AddManager : PersistentSingleton<AddManager>
{
    /// <summary>Whether an ad could be shown now. A button that depends on one says so when it could not.</summary>
    public bool IsRewardedReady => false;

    /// <summary>Asks for an ad to be loaded ahead of the moment when it is offered.</summary>
    public void RewardedPrepare() => Log.Debug("[AddManager] There is no supplier to load a rewarded ad from.");

    /// <summary>Shows an ad, whose reward would follow as "RewardedAdSuccess"; false when none is ready.</summary>
    public bool ShowRewarded(string placement)
    {
        Log.Info($"[AddManager] Rewarded ad not ready ({placement})");
        return false;
    }
}
