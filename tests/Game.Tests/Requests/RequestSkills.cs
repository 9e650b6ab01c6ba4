using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Requests;
using Tests.Flights;
using Tests.Passengers;
using Tests.Service;

namespace Tests.Requests;

/// <summary>A special request needs nothing to be fetched: a press on the guest serves it.</summary>
sealed class WishHandling : OrderHandling
{
    public override bool Covers(BaseObject thing) =>
        thing is NPCInteractable guest && guest.GetServingArea() is SpecialRequestRelease;

    public override BaseObject? FirstStop(BaseObject thing) => thing;

    public override void Use(BaseObject thing)
    {
        var wish = $"wish for {((NPCInteractable)thing).GetServingArea()!.GetOrderType()}";
        Player.ObeyThePrompt(moment: wish);
        Player.Game.RunUntil(() => !InputLocks.IsLocked(Controls.Hands));
        Player.LingerOnce($"{wish} granted", AimPoint(thing), seconds: 2);
    }
}

/// <summary>Stays to see the first guest enjoy what is handed out.</summary>
sealed class HandOutHandling : GuestHandling
{
    public override bool Covers(BaseObject thing) =>
        thing is NPCInteractable guest && guest.HasOrderType(OrderType.SleepKit | OrderType.ScratchCard);

    public override void Use(BaseObject thing)
    {
        base.Use(thing);
        Player.LingerOnce($"{TestPlayer.Task} taken", AimPoint(thing), seconds: 4);
    }
}

/// <summary>Turns to a pilot once the hands hold what the bubble shows.</summary>
sealed class PilotHandling : Handling
{
    public override bool IsSomebody => true;

    public override bool Covers(BaseObject thing) => thing is PilotInteractable;

    public override bool CallsForAttention(BaseObject thing) => IsDue(thing);

    /// <summary>Whether the hands hold what the pilot needs, or an offer waits there in its place.</summary>
    public static bool IsDue(BaseObject pilot) =>
        pilot.IsInteractable() && (pilot.GetHint() is null || InteractionAvailability.OffersAdPath(pilot));

    public override Vector3 AimPoint(BaseObject thing) => thing.Object.FindDeep("head")!.Position;

    public override void Use(BaseObject thing)
    {
        base.Use(thing);
        Player.LingerOnce("the pilot enjoys it", AimPoint(thing), seconds: 3);
    }
}

/// <summary>Walks round the open door and in between the pilots' seats, when it has what one of them needs.</summary>
sealed class EnteringTheCockpit : Skill
{
    const float BetweenTheSeats = 2.72f, Entry = 1.2f;

    public override Occasion Occasion => Occasion.Work;

    public override bool Applies =>
        Body.Eyes.Position.Z < BetweenTheSeats && Cockpit.Pilots.Exists(PilotHandling.IsDue);

    public override void Act()
    {
        // The pilots open it, but the player may have shut it again.
        if (Hands.Current is AlwaysDoorObject { IsOpen: false }) Player.ObeyThePrompt("the cockpit's door");

        var stop = MathF.Abs(Body.Eyes.Position.X) > 0.12f && Body.Eyes.Position.Z < 2
            ? Body.NextStop(new(0, 0, Entry))
            : new(0, 0, 4);
        Body.WalkTowards(stop);
        Body.TurnTowards(new(0, 1.2f, 4));
        Game.Step();
        if (Body.Eyes.Position.Z > Entry + 0.6f) Player.PictureOnce("entering the cockpit");
    }
}
