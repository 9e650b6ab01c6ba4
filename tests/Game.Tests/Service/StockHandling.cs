using Engine.Bodies;
using Sunmerra.Cabin;
using Sunmerra.Service;
using Tests.Flights;

namespace Tests.Service;

/// <summary>The stock on the trolley rolls along with whoever pushes it.</summary>
sealed class StockHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is ICartServiceStock;

    /// <summary>
    /// Whoever strays into the galley with it has a wall before the eyes, and beside the aisle's end a curtain.
    /// </summary>
    public override bool IsAtHand(BaseObject thing) =>
        Hands.IsPushing && !Partitions.LieBetween(Body.Eyes.Position, thing.Object.Position)
        && (Body.ZoneOf(thing.Object.Position) != 0 || MathF.Abs(Body.Eyes.Position.X) < 0.2f);

    /// <summary>Who serves keeps an eye on the guests.</summary>
    public override bool IsTakenAtAGlance => Hands.IsPushing;

    /// <summary>The upper edge on the far side: the eyes go no further down than they have to.</summary>
    public override Vector3 AimPoint(BaseObject thing)
    {
        var bounds = thing.Object.GetInChildren<Shape>()!.Bounds;
        var away = (bounds.Center - Body.Eyes.Position).FlatDirection();
        return bounds.Center + (Vector3.UnitY + away) * bounds.Size / 2 * 0.9f;
    }

    public override void Use(BaseObject thing) => Player.ObeyThePrompt(moment: TestPlayer.Task, looksOn: true);
}
