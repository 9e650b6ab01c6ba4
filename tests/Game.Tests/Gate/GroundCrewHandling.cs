using Sunmerra.Cabin;
using Sunmerra.Gate;
using Tests.Flights;

namespace Tests.Gate;

/// <summary>Stops a step before somebody of the ground crew, looks at them, and stays for their goodbye.</summary>
sealed class GroundCrewHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is GroundCrewNpc;

    public override bool IsAtHand(BaseObject thing) =>
        Body.DistanceTo(thing) < 1.8f && !Partitions.LieBetween(Body.Eyes.Position, AimPoint(thing));

    public override Vector3 AimPoint(BaseObject thing) => thing.Object.Position + Vector3.UnitY * 1.45f;

    public override void Use(BaseObject thing)
    {
        base.Use(thing);
        Player.LingerOnce($"{thing.Object.Name} says goodbye", AimPoint(thing), seconds: 0.3f);
    }
}
