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

    /// <summary>Plays one, or says that none is there.</summary>
    public static void Play(string placement)
    {
        if (!AddManager.Instance.ShowRewarded(placement))
            ToastManager.Show("No video ready");
    }
}
