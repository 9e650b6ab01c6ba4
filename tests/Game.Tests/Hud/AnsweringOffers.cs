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

    /// <summary>Raised with each answer that it gives.</summary>
    public event Action<Answer>? Answered;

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
        var answer = Always ?? Cheapest;
        Desk.Tap(Player.KeyOf($"{answer}/KeyName")!.Value);
        Answered?.Invoke(answer);
        Game.Run(0.3f);
    }
}
