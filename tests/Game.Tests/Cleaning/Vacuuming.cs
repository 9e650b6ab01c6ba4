using Sunmerra.Cleaning;
using Sunmerra.Core;
using Tests.Flights;

namespace Tests.Cleaning;

/// <summary>Goes up the left of the dirt and backs down its right, until the machine is taken off its hands.</summary>
sealed class Vacuuming : Skill
{
    /// <summary>Where along the cabin the nozzle has passed the dirt, at the front and at the rear.</summary>
    const float PastTheFront = -3.5f, PastTheRear = -9.4f;

    bool isGoingBack;

    public override Occasion Occasion => Occasion.Work;

    public override bool Applies => Hands.Pushing is VacuumCleanerPushable;

    /// <summary>Whether it has strayed into an entry, where a wall is in the way back.</summary>
    static bool IsBesideTheAisle => Body.Eyes.Position is { Z: > 0.1f or < -10.8f, X: > 0.15f or < -0.15f };

    public override void Act()
    {
        float along = Hands.Pushing!.Object.Position.Z;
        if (along > PastTheFront) isGoingBack = true;
        else if (along < PastTheRear && !Player.Reads("Drop Vacuum Cleaner")) isGoingBack = false;

        Desk.Look(new(isGoingBack ? 20 : -20, 20));
        // In a doorway there is no room to either side, so it backs out as well.
        var here = Body.Eyes.Position;
        if (IsBesideTheAisle) Body.WalkTowards(new(0, 0, here.Z - Body.ZoneOf(here) * 0.3f));
        else Desk.Hold(isGoingBack ? GameKeys.Back : GameKeys.Forward);
        Game.Step();
        if (!Applies) Body.Stand();
    }
}
