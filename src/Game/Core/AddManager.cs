namespace Sunmerra.Core;

/// <summary>Whoever plays rewarded ads.</summary>
public interface IAdSupplier
{
    /// <summary>Whether an ad could be shown now.</summary>
    bool IsReady { get; }

    /// <summary>Loads an ad ahead.</summary>
    void Prepare();

    /// <summary>Plays an ad, and reports at its end whether it was watched far enough to pay.</summary>
    void Show(Action<bool> onClosed);
}

/// <summary>The game's door to rewarded ads.</summary>
public sealed class AddManager : PersistentSingleton<AddManager>
{
    /// <summary>Who stands behind the door. The game ships with nobody, so no ad is ever ready.</summary>
    public IAdSupplier? Supplier { get; set; }

    /// <summary>Whether an ad could be shown now. A button that depends on one says so when it could not.</summary>
    public bool IsRewardedReady => Supplier is { IsReady: true };

    /// <summary>Asks for an ad to be loaded ahead of the moment when it is offered.</summary>
    public void RewardedPrepare() => Supplier?.Prepare();

    /// <summary>
    /// Shows an ad; false when none is ready. Its end raises "RewardedAdClosed" and, in the same call, its reward
    /// raises "RewardedAdSuccess".
    /// </summary>
    public bool ShowRewarded(string placement)
    {
        if (Supplier is not { IsReady: true } supplier)
        {
            Log.Info($"[AddManager] Rewarded ad not ready ({placement})");
            return false;
        }

        supplier.Show(isRewarded =>
        {
            EventManager.Trigger(Consts.EventNames.RewardedAdClosed);
            if (isRewarded) EventManager.Trigger(new RewardedAdSuccess(placement));
        });
        return true;
    }
}
