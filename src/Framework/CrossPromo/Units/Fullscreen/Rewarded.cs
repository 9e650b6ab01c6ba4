namespace Tervani.CrossPromo;

/// <summary>A full-screen page that says, as it closes, whether a reward was earned.</summary>
public sealed class Rewarded : FullscreenAd
{
    internal Rewarded(RewardedController controller, Content content, DisplayedAdInfo info)
        : base(controller, content, info) { }

    /// <summary>Raised just before <see cref="Ad.Hidden"/>, with <see cref="GrantReward"/>.</summary>
    public event Action<bool>? HiddenWithResult;

    public bool GrantReward { get; set; }

    private protected override void OnClosed(bool grantReward)
    {
        GrantReward = grantReward;
        HiddenWithResult?.Invoke(grantReward);
    }
}
