namespace Sunmerra.Passengers;

/// <summary>Measures how far heads are in the way of what lies behind them.</summary>
static class HeadsBetween
{
    /// <summary>Metres: half a head, half a face with a hand beside it, half an arm, and half the shoulders.</summary>
    public const float HalfHead = 0.18f, HalfFace = 0.16f, HalfArm = 0.05f, HalfShoulders = 0.24f;

    /// <summary>Metres by which hair can stand up from a head.</summary>
    const float Hair = 0.07f;

    /// <summary>Metres from the middle of a face up to the hair, and down to the chin and the shoulders.</summary>
    const float ToCrown = 0.17f, ToChin = 0.1f, ToShoulders = 0.2f;

    /// <summary>Shares of the way to a face, between which others are in front of it.</summary>
    const float First = 0.1f, Last = 0.88f;

    /// <summary>Metres by which somebody's head is too close to a line, beside it.</summary>
    /// <param name="offset">From the line to the head.</param>
    public static float Missing(Vector3 head, Vector3 from, Vector3 to, float halfWidth, out Vector3 offset)
    {
        var way = to - from;
        float share = Vector3.Dot(head - from, way) / way.LengthSquared();
        offset = head - from - way * share;
        if (share is < First or > Last) return 0;
        float apart = HalfHead + halfWidth * share;
        float above = MathF.Max(0, MathF.Abs(offset.Y) - Hair);
        return MathF.Sqrt(MathF.Max(0, apart * apart - above * above)) - offset.Flat().Length();
    }

    /// <summary>Metres by which a face has to rise to be seen over somebody's head and shoulders.</summary>
    public static float ToLookOver(Vector3 head, Vector3 from, Vector3 face)
    {
        var way = face - from;
        float share = Vector3.Dot(head - from, way.Flat()) / way.Flat().LengthSquared();
        if (share is < First or > Last) return 0;
        // As large and as far aside as it looks at the face's distance.
        var offset = (head - from) / share - way;
        float aside = MathF.Abs(Vector3.Dot(offset, Vector3.Cross(way, Vector3.UnitY).Normalized()));
        float overHead = aside / (HalfHead / share + HalfFace);
        float missing = overHead >= 1 ? 0
            : offset.Y + (ToCrown / share + ToChin) * MathF.Sqrt(1 - overHead * overHead);
        return aside < HalfShoulders / share + HalfFace / 2
            ? MathF.Max(missing, offset.Y - ToShoulders / share + ToChin) : missing;
    }
}
