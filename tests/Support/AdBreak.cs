using Sunmerra.Core;

namespace Tests;

/// <summary>A supplier of ads that is always ready, and whose ad runs until the test ends it.</summary>
public sealed class AdBreak : IAdSupplier
{
    Action<bool>? onClosed;

    public bool IsReady => onClosed is null;

    /// <summary>Puts one behind the running game's door to ads.</summary>
    public static AdBreak Install()
    {
        var ads = new AdBreak();
        AddManager.Instance.Supplier = ads;
        return ads;
    }

    /// <summary>Announces the reward of a placement, whether or not an ad was shown for it.</summary>
    public static void Reward(string placement) =>
        EventManager.Trigger(Consts.EventNames.RewardedAdSuccess, new RewardedAdSuccess(placement));

    public void Prepare() { }

    public void Show(Action<bool> onClosed) => this.onClosed = onClosed;

    /// <summary>Ends the ad that is running; there must be one.</summary>
    public void End(bool isRewarded)
    {
        var close = onClosed ?? throw new InvalidOperationException("No ad is running.");
        onClosed = null;
        close(isRewarded);
    }
}
