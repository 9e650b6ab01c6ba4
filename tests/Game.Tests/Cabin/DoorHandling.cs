using Engine.Bodies;
using Sunmerra.Cabin;
using Tests.Flights;

namespace Tests.Cabin;

/// <summary>The front door is aimed at in the middle of its opening, wherever its leaf is.</summary>
sealed class DoorHandling : Handling
{
    const float Opening = 0.62f;

    public override bool Covers(BaseObject thing) => thing is DoorObject;

    public override Vector3 AimPoint(BaseObject thing) =>
        thing.Object.Require<Shape>().Bounds.Center with { Z = Opening };
}
