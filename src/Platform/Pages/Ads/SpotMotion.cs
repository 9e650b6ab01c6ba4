using Engine.Interface;
using Engine.Timelines;

namespace Platform.Pages;

/// <summary>How a part of a spot makes its entrance.</summary>
public enum Entrance
{
    None,

    /// <summary>It grows out of nothing, a little too far.</summary>
    Pop,

    /// <summary>It is there at once and shakes like jelly: for a picture that takes another's place.</summary>
    Wobble,
}

/// <summary>When one part of a <see cref="Spot"/> is there, and how it moves. Keys count from its entrance.</summary>
public sealed class SpotMotion : Component
{
    const float PopSeconds = 0.35f, WobbleDepth = 0.2f, WobbleRate = 20, WobbleDecay = 5.5f;

    /// <summary>The second of the spot at which it appears.</summary>
    [Authored(Min = 0)] float from;

    /// <summary>The second at which it goes; 0 for never.</summary>
    [Authored(Min = 0)] float until;

    /// <summary>Seconds after which its keys begin again; 0 for never.</summary>
    [Authored(Min = 0)] float every;

    [Authored] Entrance entrance;

    /// <summary>Keys of [second, x, y, degrees clockwise], away from its own place.</summary>
    [Authored] Vector4[] way = [];

    /// <summary>Keys of [second, share of its width, share of its height, opacity].</summary>
    [Authored] Vector4[] shape = [];

    /// <summary>[x, y, degrees, seconds] of a swing to and fro that is added to the way.</summary>
    [Authored] Vector4 sway;

    public override void Check(Problems problems)
    {
        problems.Require(Keys.AreInOrder(way), nameof(way), "each key must come after the one before");
        problems.Require(Keys.AreInOrder(shape), nameof(shape), "each key must come after the one before");
    }

    internal void Pose(float spotTime)
    {
        var isThere = spotTime >= from && (until == 0 || spotTime < until);
        Object.SetActive(isThere);
        if (!isThere) return;

        var age = spotTime - from;
        var keyTime = every > 0 ? age % every : age;
        var place = Keys.At(way, keyTime) + Swing(age);
        var form = shape.Length > 0 ? Keys.At(shape, keyTime) : Vector3.One;
        Object.LocalPosition = place with { Z = 0 };
        Object.LocalEuler = new Vector3(0, 0, place.Z);
        Object.LocalScale = (form with { Z = 1 }) * EntranceScale(age);
        if (shape.Length > 0 && Object.Get<Element>() is { } element) element.Tint = element.Tint with { A = form.Z };
    }

    /// <summary>The turn runs a quarter ahead of the shift, as a boat's does.</summary>
    Vector3 Swing(float age)
    {
        if (sway.W <= 0) return Vector3.Zero;
        var (sine, cosine) = MathF.SinCos(MathF.Tau * age / sway.W);
        return new Vector3(sway.X * sine, sway.Y * sine, sway.Z * cosine);
    }

    Vector3 EntranceScale(float age)
    {
        if (entrance == Entrance.Pop) return new Vector3(Math.Max(0.01f, Ease.OutBack.At(age / PopSeconds)));
        if (entrance == Entrance.None) return Vector3.One;
        var squash = WobbleDepth * MathF.Cos(WobbleRate * age) * MathF.Exp(-WobbleDecay * age);
        return new Vector3(1 + squash, 1 - squash, 1);
    }
}
