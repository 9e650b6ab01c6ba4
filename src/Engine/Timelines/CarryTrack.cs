namespace Engine.Timelines;

/// <summary>Passes a prop from hand to hand, or onto a body, without changing its parent.</summary>
public sealed class CarryTrack : Track
{
    /// <summary>Who has it, in the order of their times. The first holds from the start.</summary>
    public Hold[] Holds { get; set; } = [];

    internal override bool IsInOrder => Holds.Zip(Holds.Skip(1)).All(pair => pair.First.At < pair.Second.At);

    internal override IEnumerable<string> Needs => Holds.Select(hold => hold.By).Append(Target);

    public override void Apply(Director director, float before, float time)
    {
        var index = 0;
        while (index + 1 < Holds.Length && Holds[index + 1].At <= time) index++;
        var (from, to) = (Holds[Math.Max(0, index - 1)], Holds[index]);
        var share = to.Over > 0 ? Maths.SmoothStep(Maths.Clamp01((time - to.At) / to.Over)) : 1;

        var (prop, start, end) = (director.Find(Target), from.Pose(director), to.Pose(director));
        prop.SetPose(Vector3.Lerp(start.Place, end.Place, share), Quaternion.Slerp(start.Turn, end.Turn, share));
        prop.LocalScale = Vector3.Lerp(from.Scale, to.Scale, share);
    }

    /// <summary>A holder, and the second from which it has the prop.</summary>
    [Authored]
    public sealed class Hold
    {
        public float At { get; init; }

        /// <summary>Seconds that the prop takes to get there.</summary>
        public float Over { get; init; } = 0.2f;

        /// <summary>The name of the holder.</summary>
        public string By { get; init; } = "";

        /// <summary>
        /// Whether the prop turns with its holder. If not, it keeps to the axes of the holder's parent, and so faces
        /// the audience however a wrist is turned.
        /// </summary>
        public bool Worn { get; init; }

        /// <summary>Metres from the holder.</summary>
        public Vector3 Position { get; init; }

        public Quaternion Rotation { get; init; } = Quaternion.Identity;

        public Vector3 Scale { get; init; } = Vector3.One;

        internal (Vector3 Place, Quaternion Turn) Pose(Director director)
        {
            var holder = director.Find(By);
            var axes = Worn ? holder : holder.Parent ?? holder;
            return (holder.Position + axes.ToWorld(Position) - axes.Position, axes.Rotation * Rotation);
        }
    }
}
