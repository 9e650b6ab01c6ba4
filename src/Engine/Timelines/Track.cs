using Engine.Picture;

namespace Engine.Timelines;

/// <summary>One thing that a timeline does to one object.</summary>
[Authored]
public abstract class Track
{
    /// <summary>The name of an object below the director, or a name that the director binds.</summary>
    public string Target { get; set; } = "";

    /// <summary>Whether its keys follow each other in time.</summary>
    internal virtual bool IsInOrder => true;

    /// <summary>The names of all objects that it needs.</summary>
    internal virtual IEnumerable<string> Needs => [Target];

    /// <summary>Puts the target into its state at a time, having been at another before.</summary>
    public abstract void Apply(Director director, float before, float time);
}

/// <summary>Moves and turns an object, relative to its parent, smoothly through keys of [seconds, x, y, z].</summary>
public sealed class MoveTrack : Track
{
    /// <summary>Metres.</summary>
    public Vector4[] Position { get; set; } = [];

    /// <summary>Degrees, as plain numbers: 720 is two turns.</summary>
    public Vector4[] Rotation { get; set; } = [];

    internal override bool IsInOrder => Keys.AreInOrder(Position) && Keys.AreInOrder(Rotation);

    public override void Apply(Director director, float before, float time)
    {
        var target = director.Find(Target);
        if (Position.Length > 0) target.LocalPosition = Keys.At(Position, time);
        if (Rotation.Length > 0) target.LocalEuler = Keys.At(Rotation, time);
    }
}

/// <summary>Keeps an object active from one time up to another, and inactive otherwise.</summary>
public class ActiveTrack : Track
{
    /// <summary>Seconds.</summary>
    public float From { get; set; }

    /// <summary>Seconds; without one it stays to the end.</summary>
    public float To { get; set; } = float.MaxValue;

    public override void Apply(Director director, float before, float time) =>
        director.Find(Target).SetActive(time >= From && time < To);
}

/// <summary>One shot: a camera that is active for a while, travels, keeps something in view and trembles.</summary>
public sealed class ShotTrack : ActiveTrack
{
    /// <summary>Keys of [seconds, x, y, z]: in the world, or counted from what it follows.</summary>
    public Vector4[] Position { get; set; } = [];

    /// <summary>An object that it travels with, without turning with it.</summary>
    public string? Follows { get; set; }

    /// <summary>Keys of the place it looks at: in the world, or in the space of what it watches.</summary>
    public Vector4[] Aim { get; set; } = [];

    /// <summary>An object that it keeps in view.</summary>
    public string? Watches { get; set; }

    /// <summary>Keys of [seconds, field of view, degrees of trembling, degrees of roll].</summary>
    public Vector4[] Lens { get; set; } = [];

    internal override bool IsInOrder => Keys.AreInOrder(Position) && Keys.AreInOrder(Aim) && Keys.AreInOrder(Lens);

    internal override IEnumerable<string> Needs => new[] { Target, Follows, Watches }.OfType<string>();

    public override void Apply(Director director, float before, float time)
    {
        base.Apply(director, before, time);
        var camera = director.Find(Target);
        if (!camera.IsActiveSelf) return;

        camera.Position = Keys.At(Position, time) + (Follows is null ? default : director.Find(Follows).Position);
        var aim = Watches is null ? Keys.At(Aim, time) : director.Find(Watches).ToWorld(Keys.At(Aim, time));
        var (way, lens) = (Vector3.Normalize(aim - camera.Position), Keys.At(Lens, time));
        var tremble = Tremble(time) * float.DegreesToRadians(lens.Y);
        camera.Rotation = Quaternion.CreateFromYawPitchRoll(
            MathF.Atan2(way.X, way.Z) + tremble.X * 0.5f,
            -MathF.Asin(way.Y) + tremble.Y,
            float.DegreesToRadians(lens.Z) + tremble.Z * 0.7f);
        if (Lens.Length > 0) camera.Require<Camera>().FieldOfView = lens.X;
    }

    /// <summary>
    /// Waves whose lengths share no beat: never the same twice, yet the same whenever a time is shown.
    /// </summary>
    static Vector3 Tremble(float time) =>
        Vector3.Sin(new Vector3(5.3f, 7.9f, 3.7f) * time) * 0.6f
        + Vector3.Sin(new Vector3(23.1f, 31.7f, 19.3f) * time) * 0.4f;
}
