namespace Sunmerra.Cabin;

/// <summary>How far the hands are stretched out to somebody who reaches for what they hold.</summary>
public struct Offering
{
    /// <summary>How fast they go out and come back.</summary>
    const float Speed = 9;

    /// <summary>Metres by which they are lower for each that is left of the way aside: below the faces there.</summary>
    const float Dip = 0.8f;

    Vector3? wanted;
    Vector3 stretched;

    /// <summary>What they hold is offered at this place, seen from the eyes; it counts for one frame.</summary>
    public void At(Vector3 place) => wanted = place;

    /// <summary>Metres off the resting place after a moment more.</summary>
    public Vector3 After(float seconds, Vector3 restingPlace)
    {
        var way = wanted - restingPlace ?? Vector3.Zero;
        wanted = null;
        way.Y -= MathF.Abs(way.X - stretched.X) * Dip;
        stretched = Vector3.Lerp(way, stretched, MathF.Exp(-Speed * seconds));
        return stretched;
    }
}
