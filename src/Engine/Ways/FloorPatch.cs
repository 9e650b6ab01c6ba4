namespace Engine.Ways;

/// <summary>The geometry of one <see cref="WalkArea"/>.</summary>
sealed class FloorPatch
{
    /// <summary>Metres by which a place may miss the rectangle, so that ways along its edge count as inside.</summary>
    const float Slack = 0.001f;

    readonly Vector2 centre;
    readonly Vector2 right;
    readonly Vector2 half;

    public FloorPatch(Vector3 centre, Vector3 forward, Vector2 size, float pace, bool isSideways)
    {
        this.centre = Ground.Of(centre);
        Height = centre.Y;
        Forward = Vector2.Normalize(Ground.Of(forward));
        right = Ground.RightOf(Forward);
        half = size / 2;
        Pace = pace;
        IsSideways = isSideways;
    }

    public float Height { get; }

    public Vector2 Forward { get; }

    public float Pace { get; }

    public bool IsSideways { get; }

    public bool Contains(Vector2 place)
    {
        var local = Vector2.Abs(ToLocal(place));
        return local.X <= half.X + Slack && local.Y <= half.Y + Slack;
    }

    public Vector2 Nearest(Vector2 place) => ToWorld(Vector2.Clamp(ToLocal(place), -half, half));

    /// <summary>A corner, counted round the rectangle; 4 is 0 again.</summary>
    public Vector2 Corner(int index) => ToWorld((index % 4) switch
    {
        0 => -half,
        1 => new Vector2(half.X, -half.Y),
        2 => half,
        _ => new Vector2(-half.X, half.Y),
    });

    /// <summary>The part of a straight line that lies inside, as shares of its length.</summary>
    public bool Clip(Vector2 from, Vector2 to, out float enter, out float leave) =>
        Clip(from, to, Slack, out enter, out leave);

    /// <summary>The same against the exact edge.</summary>
    public bool ClipExactly(Vector2 from, Vector2 to, out float enter, out float leave) =>
        Clip(from, to, Slack / 10, out enter, out leave);

    bool Clip(Vector2 from, Vector2 to, float slack, out float enter, out float leave)
    {
        var start = ToLocal(from);
        var along = ToLocal(to) - start;
        (enter, leave) = (0, 1);
        return Narrow(start.X, along.X, half.X + slack, ref enter, ref leave)
            && Narrow(start.Y, along.Y, half.Y + slack, ref enter, ref leave);
    }

    static bool Narrow(float start, float along, float limit, ref float enter, ref float leave)
    {
        if (MathF.Abs(along) < 1e-6f)
            return MathF.Abs(start) <= limit;

        var (low, high) = ((-limit - start) / along, (limit - start) / along);
        enter = MathF.Max(enter, MathF.Min(low, high));
        leave = MathF.Min(leave, MathF.Max(low, high));
        return enter <= leave;
    }

    Vector2 ToLocal(Vector2 place) => new(Vector2.Dot(place - centre, right), Vector2.Dot(place - centre, Forward));

    Vector2 ToWorld(Vector2 local) => centre + right * local.X + Forward * local.Y;
}
