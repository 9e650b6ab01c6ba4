using Engine.Interface;

namespace Engine.Timelines;

/// <summary>Fades a <see cref="Group"/> in and out: a caption, or the black between two scenes.</summary>
public sealed class FadeTrack : Track
{
    /// <summary>Keys of [seconds, opacity].</summary>
    public Vector2[] Alpha { get; set; } = [];

    Vector4[] WideKeys => field ??= [.. Alpha.Select(key => new Vector4(key, 0, 0))];

    internal override bool IsInOrder => Keys.AreInOrder(WideKeys);

    public override void Apply(Director director, float before, float time) =>
        director.Find(Target).Require<Group>().Alpha = Keys.At(WideKeys, time).X;
}
