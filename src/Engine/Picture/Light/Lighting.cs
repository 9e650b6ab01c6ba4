namespace Engine.Picture;

/// <summary>The light and the sky of a scene. The sun casts shadows in a box around its object.</summary>
public sealed class Lighting : Component
{
    /// <summary>The light indoors. Without one, the whole scene lies under the open sky.</summary>
    [Authored] public Mood? Mood { get; set; }

    /// <summary>What lies behind everything.</summary>
    [Authored] public Sky Sky { get; set; } = new();

    /// <summary>Metres along each axis of the box with shadows. Indoors, no sun falls outside it.</summary>
    [Authored] public Vector3 ShadowBox { get; set; } = new(12, 6, 12);

    /// <summary>Whether a sea of clouds lies below the horizon.</summary>
    [Authored] public bool IsAboveClouds { get; set; }

    /// <summary>How fast the sky's clouds pass, along x and z.</summary>
    [Authored] public Vector2 CloudDrift { get; set; } = new(0.004f, 0.008f);

    /// <summary>The lighting of what the main camera shows.</summary>
    public static Lighting? Current => Camera.Main is { } camera
        ? World.Local<Stage>().LightingFor(camera)
        : World.Local<Stage>().Lightings.LastOrDefault();

    /// <summary>How far the clouds have come.</summary>
    public Vector2 CloudOffset { get; private set; }

    /// <summary>The light whose sun casts the shadows.</summary>
    public Ambience Ambience => Mood?.Ambience ?? Sky.Ambience;

    /// <summary>Whether it has such a sun. Without one no shadow map is drawn.</summary>
    public bool CastsShadows => Ambience.Sun != Vector3.Zero;

    /// <summary>
    /// From the world to the cube from -1 to 1, as the sun sees the shadow box; and that cube in metres.
    /// </summary>
    public (Matrix4x4 Matrix, Vector3 Size) SunView()
    {
        var forward = -Vector3.Normalize(Ambience.SunDirection);
        var up = MathF.Abs(forward.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY;
        var view = Matrix4x4.CreateLookToLeftHanded(Object.Position, forward, up);
        var half = new Bounds(-ShadowBox / 2, ShadowBox / 2).Transformed(view).Extents;
        return (view * Matrix4x4.CreateScale(Vector3.One / half), half * 2);
    }

    /// <summary>Swaps the sky and, if asked and the sky has one, the mood indoors with it.</summary>
    public void SetSky(Sky sky, bool withMood)
    {
        Sky = sky;
        if (withMood && Mood is not null) Mood = sky.Mood ?? Mood;
    }

    protected override void OnEnable() => World.Local<Stage>().Lightings.Add(this);

    protected override void OnDisable() => World.Local<Stage>().Lightings.Remove(this);

    protected override void Step() => CloudOffset += CloudDrift * Clock.Delta;
}
