namespace Sunmerra.Cabin;

/// <summary>How something is seen to come from a pose of the world to where it has just been put.</summary>
/// <param name="thing">What is in its place already.</param>
/// <param name="from">Where it was seen last.</param>
/// <param name="seconds">How long it takes.</param>
public sealed class Transit(SceneObject thing, (Vector3 Position, Quaternion Rotation) from, float seconds)
{
    /// <summary>
    /// Shares of the time, for a thing that is lifted: it goes across from the first to the second, has been lifted at
    /// the third, and sinks from the fourth on.
    /// </summary>
    const float SetsOff = 0.3f, Arrives = 0.7f, Lifted = 0.4f, Sinks = 0.6f;

    (Vector3 Position, Quaternion Rotation) held;
    (SceneObject? Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale)? place;
    float start;

    /// <summary>Metres by which it is arched.</summary>
    public float Rise { get; init; }

    /// <summary>Whether it leads straight ahead before it turns to where it ends: past the faces between.</summary>
    public bool IsAhead { get; init; }

    /// <summary>Metres by which the thing is lifted before it goes anywhere, out of something with walls.</summary>
    public float Lift { get; init; }

    /// <summary>Seconds in which the thing stays where it was.</summary>
    public float Delay { get; init; }

    /// <summary>Who had it, if they may be moving on.</summary>
    public SceneObject? Carrier { get; init; }

    /// <summary>Where it is seen to arrive, if it is still moving there by itself.</summary>
    public Vector3? To { get; init; }

    /// <summary>Seconds for which it waits where it arrives.</summary>
    public float Wait { get; init; }

    /// <summary>How large it was seen at first, against what it is now.</summary>
    public float Size { get; init; } = 1;

    /// <summary>Whether it stays as it was turned, however the carrier turns.</summary>
    public bool KeepsRotation { get; init; }

    /// <summary>How it gets faster and slower.</summary>
    public Ease Pace { get; init; } = Ease.InOutQuad;

    internal SceneObject Thing => thing;

    internal bool IsOver => !thing.IsAlive() || Clock.Time >= start + seconds + Wait;

    float Time => (Clock.Time - start) / seconds;

    /// <summary>How far it has got.</summary>
    float Share => Lift > 0 ? Eased(Time, SetsOff, Arrives) : Eased(Time, 0, 1);

    internal void Begin()
    {
        start = Clock.Time + Delay;
        held = Carrier is null
            ? from
            : (Carrier.ToLocal(from.Position), Quaternion.Conjugate(Carrier.Rotation) * from.Rotation);
    }

    /// <summary>A point of a way that is bent towards a corner.</summary>
    static Vector3 Bend(Vector3 from, Vector3 corner, Vector3 to, float share) =>
        Vector3.Lerp(Vector3.Lerp(from, corner, share), Vector3.Lerp(corner, to, share), share);

    /// <summary>Puts it where it is seen now.</summary>
    internal void Displace()
    {
        if (!thing.IsAlive()) return;
        place = (thing.Parent, thing.LocalPosition, thing.LocalRotation, thing.LocalScale);
        var (position, rotation) = SeenAt();
        thing.SetPose(position, rotation);
        if (Size != 1) thing.LocalScale *= float.Lerp(Size, 1, Share);
    }

    /// <summary>Where it is seen now, while the thing itself is in its place.</summary>
    internal (Vector3 Position, Quaternion Rotation) SeenAt()
    {
        float share = Share;
        var (position, rotation) =
            Carrier.IsAlive() ? (Carrier.ToWorld(held.Position), Carrier.Rotation * held.Rotation) : held;
        if (KeepsRotation) rotation = from.Rotation;
        var end = To ?? thing.Position;
        var corner = IsAhead ? Ahead(end) : Vector3.Lerp(position, end, 0.5f) + Vector3.UnitY * Rise * 2;
        var seenAt = Bend(position, corner, end, share);
        if (Lift > 0)
            seenAt.Y = float.Lerp(position.Y + Lift * Eased(Time, 0, Lifted), end.Y, Eased(Time, Sinks, 1));
        return (seenAt, Quaternion.Slerp(rotation, thing.Rotation, share));
    }

    /// <summary>Puts it back in its place. Whoever has taken it elsewhere since then has also placed it.</summary>
    internal void PutBack()
    {
        if (thing.IsAlive() && place is var (parent, position, rotation, scale) && thing.Parent == parent)
            (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (position, rotation, scale);
        place = null;
    }

    /// <summary>How far a part of the way has got that begins and ends at two shares of its time.</summary>
    float Eased(float time, float begin, float end) =>
        Pace.At(Math.Clamp((time - begin) / (end - begin), 0, 1));

    /// <summary>Where the carrier sees what was held, but as far off as the end.</summary>
    Vector3 Ahead(Vector3 end) =>
        Carrier!.ToWorld(held.Position * (Carrier.ToLocal(end).Length() / held.Position.Length()));
}
