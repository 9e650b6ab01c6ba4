using Platform.Pages;
using Sunmerra.Core;

namespace Tests;

/// <summary>Ads as a player meets them: through the real framework, on the real page.</summary>
public static class AdBreak
{
    /// <summary>Announces the reward of a placement, whether or not an ad was shown for it.</summary>
    public static void Reward(string placement) => EventManager.Trigger(new RewardedAdSuccess(placement));

    extension(TestHost game)
    {
        /// <summary>Lets time pass until a video could be shown.</summary>
        public void AwaitVideo() => game.RunUntil(() => AddManager.Instance.IsRewardedReady);

        /// <summary>Does something while the services are down, so that nobody has a video to show.</summary>
        public void WithoutVideos(Action deed)
        {
            Tervani.Core.Deinitialize();
            game.RunUntil(() => !AddManager.Instance.IsRewardedReady && !Tervani.Core.IsDeinitializing);
            deed();
            Tervani.Core.Initialize();
        }

        /// <summary>Sits through the ad that was just asked for, up to the frame in which it pays.</summary>
        public void WatchAd() => game.SeeAdOut(() => { });

        /// <summary>Leaves the ad that was just asked for by Escape, and waits until another is ready.</summary>
        public void CloseAdEarly()
        {
            game.SeeAdOut(() => game.Tap(Key.Escape));
            game.AwaitVideo();
        }

        void SeeAdOut(Action meanwhile)
        {
            using var scope = new Scope();
            var isClosed = false;
            EventManager.Subscribe(Consts.EventNames.RewardedAdClosed, () => isClosed = true, scope);
            EventManager.Subscribe(Consts.EventNames.InterstitialClosed, () => isClosed = true, scope);
            game.RunUntil(() => AdPage.IsOpen, seconds: 3);
            game.Run(0.5f);
            meanwhile();
            game.RunUntil(() => isClosed);
        }
    }
}
