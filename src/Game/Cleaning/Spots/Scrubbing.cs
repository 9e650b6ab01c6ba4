namespace Sunmerra.Cleaning;

/// <summary>Moves a cloth round and round over a stain.</summary>
public sealed class Scrubbing : Component
{
    /// <summary>Metres from the middle, across and along.</summary>
    [Authored] Vector2 reach = new(0.07f, 0.05f);

    /// <summary>Rounds in a second.</summary>
    [Authored] float speed = 3.5f;

    /// <summary>Degrees by which the cloth turns with the wrist.</summary>
    [Authored] float twist = 14;

    protected override void Step()
    {
        var (sine, cosine) = MathF.SinCos(Clock.Time * speed * MathF.Tau);
        Object.LocalPosition = new(cosine * reach.X, Object.LocalPosition.Y, sine * reach.Y);
        Object.LocalEuler = new(0, cosine * twist, 0);
    }
}
