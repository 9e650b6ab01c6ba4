namespace Sunmerra.Cabin;

/// <summary>How far the hands are stretched out to somebody who reaches for what they hold.</summary>
public struct Offering
{
    /// <summary>How fast they go out and come back, and how fast they sink.</summary>
    const float Speed = 16, SinkingSpeed = 28;

    /// <summary>Metres up from the resting place at which they have left the picture, and to which they sink.</summary>
    const float OutOfSight = -0.28f, Below = -0.6f;

    Vector3? wanted;
    bool isSinking;

    /// <summary>Metres off the resting place.</summary>
    public Vector3 Stretched { get; private set; }

    /// <summary>What they hold is offered at this place, seen from the eyes; it counts for one frame.</summary>
    public void At(Vector3 place) => wanted = place;

    /// <summary>They leave the picture, and come up again where they are wanted.</summary>
    public void Sink() => isSinking = true;

    /// <summary>Metres off the resting place after a moment more.</summary>
    public Vector3 After(float seconds, Vector3 restingPlace)
    {
        var way = wanted - restingPlace ?? Vector3.Zero;
        wanted = null;
        if (isSinking && Stretched.Y < OutOfSight) (isSinking, Stretched) = (false, way with { Y = Stretched.Y });
        return Stretched = isSinking
            ? Vector3.Lerp(Stretched with { Y = Below }, Stretched, MathF.Exp(-SinkingSpeed * seconds))
            : Vector3.Lerp(way, Stretched, MathF.Exp(-Speed * seconds));
    }
}
