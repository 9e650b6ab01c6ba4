namespace Sunmerra.Cabin;

/// <summary>How far the hands are stretched out to somebody who reaches for what they hold.</summary>
public struct Offering
{
    /// <summary>How fast they go out and come back.</summary>
    const float Speed = 24;

    Vector3? wanted;

    /// <summary>Metres off the resting place.</summary>
    public Vector3 Stretched { get; private set; }

    /// <summary>What they hold is offered at this place, seen from the eyes; it counts for one frame.</summary>
    public void At(Vector3 place) => wanted = place;

    /// <summary>Metres off the resting place after a moment more.</summary>
    public Vector3 After(float seconds, Vector3 restingPlace)
    {
        var way = wanted - restingPlace ?? Vector3.Zero;
        wanted = null;
        return Stretched = Vector3.Lerp(way, Stretched, MathF.Exp(-Speed * seconds));
    }
}
