namespace Engine.Ways;

/// <summary>How far a <see cref="Way"/> gets.</summary>
public enum WayStatus
{
    /// <summary>There is no way: an end is too far from every walkable area.</summary>
    None,

    /// <summary>It ends as near to the goal as the floor allows.</summary>
    Partial,

    /// <summary>It reaches the walkable point nearest to the goal.</summary>
    Complete,
}

/// <summary>A way over the floor as straight lines between corners. One object can be filled again and again.</summary>
public sealed class Way
{
    readonly List<Vector3> corners = [];

    /// <summary>Start, bends and end; empty when there is no way.</summary>
    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>Whether the goal is reached.</summary>
    public WayStatus Status { get; private set; }

    /// <summary>The place that was asked for, which may lie beside the walkable floor.</summary>
    public Vector3 Goal { get; private set; }

    /// <summary>Metres from the first corner to the last.</summary>
    public float Length { get; private set; }

    /// <summary>The place so many metres from the start, or the end. There must be a way.</summary>
    public Vector3 At(float metres)
    {
        for (var index = 1; index < corners.Count; index++)
        {
            var length = Ground.Distance(corners[index - 1], corners[index]);
            if (metres < length)
                return Vector3.Lerp(corners[index - 1], corners[index], metres / length);
            metres -= length;
        }
        return corners[^1];
    }

    internal void Begin(Vector3 goal, WayStatus status)
    {
        corners.Clear();
        (Goal, Status, Length) = (goal, status, 0);
    }

    internal void Append(Vector3 corner)
    {
        if (corners.Count > 0)
            Length += Ground.Distance(corners[^1], corner);
        corners.Add(corner);
    }
}
