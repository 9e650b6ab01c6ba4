namespace Sunmerra.Core;

/// <summary>What the screens' offers of a video have in common.</summary>
static class VideoOffer
{
    /// <summary>Has a video loaded, and calls a listener when one of this placement pays within the scope.</summary>
    public static void Await(string placement, Scope scope, Action onRewarded)
    {
        AddManager.Instance.RewardedPrepare();
        EventManager.Subscribe<RewardedAdSuccess>(ad =>
        {
            if (ad.RewardedName == placement)
                onRewarded();
        }, scope);
    }
}
