using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Tours;
using Tests.Briefing;
using Tests.Flights;

namespace Tests.Tours;

/// <summary>Does what the guide asks: clicks on where she invites that, and else presses what is lit.</summary>
sealed class FollowingTours : Skill
{
    public override int Urgency => 10;

    public override bool Applies =>
        World.First<TutorialStepPanel>() is { Tour: not null } && Screen.IsShown("Tour/Layer");

    /// <summary>What the finger points at, or else the first thing that the spotlight lets through.</summary>
    Control? Lit => World.First<TutorialHand>()?.Target is { } pointedAt && Screen.CanPress(pointedAt)
        && !IsTooFine(pointedAt)
        ? pointedAt
        : Screen.All<Control>().FirstOrDefault(Screen.CanPress);

    public override void Act()
    {
        Body.Stand();
        Game.Run(0.6f);
        if (!Applies || Lit is not { } control) return;
        Player.PictureOnce($"tour {Screen.Read("Tour/HeaderText")}");
        Player.Press(control);

        // Some tours end by opening a screen from its tile, and leave the player to look round there.
        if (!Applies && control.Object.Parent?.Name == "Tiles") Desk.Tap(Key.Escape);
    }

    /// <summary>Where the guide leaves a choice of supplies, the player keeps to its stars.</summary>
    bool IsTooFine(Control card) => Content.AssetsIn<ContentSubCategorySo>().Any(item =>
        item.Name == card.Object.Name && item.StarRating > Player.Repertoire.Get<OrderingSupplies>().Stars);
}

sealed class ReadingWhatIsNew : Skill
{
    public override int Urgency => 10;

    public override bool Applies => World.First<NewFeaturePanelController>() is not null
        && Screen.IsShown("NewFeature/OkayButton");

    public override void Act()
    {
        Body.Stand();
        Game.Run(1);
        if (!Screen.CanPress("NewFeature/OkayButton")) return;
        Player.PictureOnce($"new {Screen.Read("UnlockHeader")}");
        Player.Press(Screen.Find<Button>("NewFeature/OkayButton"));
    }
}
