using Sunmerra.Core;
using Tests.Flights;

namespace Tests.Hud;

/// <summary>Answers the offer of an ad or gems for a supply that is not on board.</summary>
sealed class AnsweringOffers : Skill
{
    /// <summary>The panel's buttons, by their names.</summary>
    public enum Answer { WatchAd, PayGems, NoThanks }

    /// <summary>Without one it takes the ad if there is one, else pays if it can, else declines.</summary>
    public Answer? Always { get; set; }

    public override Occasion Occasion => Occasion.Work;

    public override bool Applies => Screen.IsShown("AdSkip/Offer") && !InputLocks.IsLocked(Controls.Hands);

    Answer Cheapest => AddManager.Instance.IsRewardedReady ? Answer.WatchAd
        : Game.Data.CurrentGem >= int.Parse(Screen.Read("PayGems/Words")) ? Answer.PayGems
        : Answer.NoThanks;

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.5f);
        if (!Applies) return;
        Player.PictureOnce($"offer {TestPlayer.Task}");
        Desk.Tap(Player.KeyOf($"{Always ?? Cheapest}/KeyName")!.Value);
        Game.Run(0.3f);
    }
}
