namespace Sunmerra.Passengers;

/// <summary>What something in the player's hands takes of the picture, in metres for each metre ahead.</summary>
interface IHeldOutline
{
    /// <summary>How far something round reaches behind it.</summary>
    /// <param name="other">Its middle, seen from the eyes.</param>
    /// <param name="half">Half its width.</param>
    float Before(Vector3 other, float half);
}

/// <summary>What a thing takes.</summary>
readonly struct ThingOutline : IHeldOutline
{
    readonly Vector2 low, high;

    /// <param name="place">Where the thing is held.</param>
    /// <param name="size">What holds all of it, seen from there.</param>
    public ThingOutline(Vector3 place, in Bounds size) =>
        (low, high) = (Seen(place + size.Min with { Z = 0 }), Seen(place + size.Max with { Z = 0 }));

    /// <summary>Where a place is in the picture.</summary>
    public static Vector2 Seen(Vector3 place) => new Vector2(place.X, place.Y) / place.Z;

    /// <summary>How far it is from a place in the picture.</summary>
    public float DistanceTo(Vector2 seen) => Vector2.Distance(seen, Vector2.Clamp(seen, low, high));

    /// <summary>How far it reaches out of the picture.</summary>
    /// <param name="edge">The picture's upper right corner.</param>
    public float Beyond(Vector2 edge) =>
        Vector2.Max(Vector2.Zero, Vector2.Max(high - edge, -edge - low)).Length();

    public float Before(Vector3 other, float half) => MathF.Max(0, half / other.Z - DistanceTo(Seen(other)));
}

/// <summary>What the arm takes that holds it.</summary>
readonly struct ArmOutline : IHeldOutline
{
    /// <summary>Metres of forearm, of upper arm as far as it is seen, and half the width of a sleeve.</summary>
    const float ForeArm = 0.27f, UpperArm = 0.3f, HalfSleeve = 0.06f;

    /// <summary>Metres from the wrist to the last ring of the cuff.</summary>
    const float Cuff = 0.16f;

    /// <summary>How far that has to be out of the picture for nothing of the cuff to be seen.</summary>
    const float HiddenCuff = 0.08f;

    /// <summary>From most small things to the wrist of the right hand that holds them, and from that hand.</summary>
    public static readonly Vector3 UsualWrist = new(0.05f, -0.05f, -0.08f), HandToWrist = new(0.04f, -0.012f, -0.084f);

    /// <summary>What the arm's parts lead to: the same as for the player's right hand.</summary>
    static readonly Vector3 Elbow = new(0.6f, -0.5f, 0.12f), Shoulder = new(0.5f, -0.6f, 0.05f);

    readonly Vector2 hand, cuff, elbow, end;
    readonly float halfSleeve;

    /// <param name="place">Where the thing is held.</param>
    /// <param name="toWrist">From there to the wrist, in the right hand.</param>
    /// <param name="isLeft">Whether in the left hand.</param>
    public ArmOutline(Vector3 place, Vector3 toWrist, bool isLeft)
    {
        var side = new Vector3(isLeft ? -1 : 1, 1, 1);
        var wrist = place + toWrist * side;
        var bend = Along(wrist, Elbow * side, ForeArm);
        var shoulder = Along(bend, Shoulder * side, UpperArm);
        (hand, elbow, end) = (ThingOutline.Seen(place), ThingOutline.Seen(bend), ThingOutline.Seen(shoulder));
        cuff = ThingOutline.Seen(Vector3.Lerp(wrist, bend, Cuff / ForeArm));
        halfSleeve = HalfSleeve / bend.Z;
    }

    /// <summary>How far the cuff is out of the picture; no more counts than what hides it.</summary>
    /// <param name="edge">The picture's upper right corner.</param>
    public float CuffBeyond(Vector2 edge) =>
        MathF.Min(HiddenCuff, Vector2.Max(Vector2.Zero, Vector2.Abs(cuff) - edge).Length());

    public float Before(Vector3 other, float half)
    {
        var seen = ThingOutline.Seen(other);
        float apart = MathF.Min(DistanceToLine(seen, hand, elbow), DistanceToLine(seen, elbow, end));
        return MathF.Max(0, halfSleeve + half / other.Z - apart);
    }

    static Vector3 Along(Vector3 from, Vector3 way, float length) =>
        from + Vector3.Normalize(way - new Vector3(from.X, 0, from.Z)) * length;

    static float DistanceToLine(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        float share = Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * share);
    }
}
