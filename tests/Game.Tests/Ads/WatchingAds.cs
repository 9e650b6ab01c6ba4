using Engine.Interface;
using Platform.Pages;
using Tests.Flights;

namespace Tests.Ads;

/// <summary>Sits through an ad, or leaves it early.</summary>
sealed class WatchingAds : Skill
{
    public bool LeavesEarly { get; set; }

    public override int Urgency => 1000;

    public override bool Applies => AdPage.IsOpen;

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.5f);
        if (LeavesEarly && Applies) Desk.Tap(Key.Escape);
    }
}

/// <summary>Backs out of the store, where a stray click on a house ad leads.</summary>
sealed class LeavingTheStore : Skill
{
    public override int Urgency => 1100;

    public override bool Applies => World.First<StorePage>() is not null;

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.5f);
        if (Applies) Desk.Tap(Key.Escape);
    }
}

/// <summary>Gets past what the ad manager has to say: the pre-roll, and that no video is ready.</summary>
sealed class HeedingTheAdManager : Skill
{
    static readonly string[] Buttons = ["ContinuePanel/ContinueButton", "NotReadyOk"];

    public override int Urgency => 900;

    public override bool Applies => Screen.IsShown("CountdownPanel") || Buttons.Any(Screen.IsShown);

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.6f);
        if (Array.Find(Buttons, Screen.CanPress) is not { } button) return;
        Player.PictureOnce(button.Split('/')[0]);
        Player.Press(Screen.Find<Button>(button));
    }
}
