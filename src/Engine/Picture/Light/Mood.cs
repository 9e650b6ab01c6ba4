namespace Engine.Picture;

/// <summary>The light in a room. All colours are amounts of red, green and blue light and can exceed 1.</summary>
public sealed class Mood : Asset
{
    /// <summary>What the windows give to surfaces with baked light.</summary>
    [Authored] public Vector3 WindowLight { get; set; } = new(1.32f, 1.21f, 1.10f);

    /// <summary>What the lamps give to surfaces with baked light.</summary>
    [Authored] public Vector3 CeilingLight { get; set; } = new(1.00f, 1.13f, 1.29f);

    /// <summary>How much of the soft sun falls on them. The rest is for people and loose things.</summary>
    [Authored(Min = 0, Max = 1)] public float SunOnWalls { get; set; } = 1;

    /// <summary>The sun that falls in pools through a <see cref="WindowRow"/>; all zero for none.</summary>
    [Authored] public Vector3 WindowSun { get; set; }

    /// <summary>Towards that sun. Low, it reaches across the room.</summary>
    [Authored] public Vector3 WindowSunDirection { get; set; } = new(-0.66f, 0.09f, 0.74f);

    /// <summary>The light on people and loose things, and the sun that falls in.</summary>
    [Authored] public Ambience Ambience { get; set; } = new();

    /// <summary>Multiplies what glows: strips, signs, bulbs.</summary>
    [Authored] public Vector3 Glow { get; set; } = Vector3.One;

    /// <summary>How much brighter all that is outdoors looks to eyes that are used to the room.</summary>
    [Authored(Min = 1)] public float Glare { get; set; } = 1;

    /// <summary>The same room with another light on people and loose things, and other pools of sun.</summary>
    public Mood With(Ambience ambience, Vector3 windowSun)
    {
        var other = (Mood)MemberwiseClone();
        (other.Name, other.Ambience, other.WindowSun) = ("", ambience, windowSun);
        return other;
    }
}

/// <summary>Light from all around and from one sun.</summary>
[Authored]
public sealed record Ambience
{
    /// <summary>Towards the sun.</summary>
    public Vector3 SunDirection { get; init; } = new(-0.80f, 0.055f, 0.46f);

    /// <summary>Direct sunlight; all zero for none, which also spares the shadows.</summary>
    public Vector3 Sun { get; init; } = new(7, 5.2f, 3.3f);

    /// <summary>Sunlight that many small windows have spread: it has a direction, but casts no shadows.</summary>
    public Vector3 SoftSun { get; init; }

    /// <summary>What surfaces that face the sun's side get from there, and those that face away lack.</summary>
    public Vector3 SunSide { get; init; }

    /// <summary>From rows of windows left and right of x = 0, on people and loose things.</summary>
    public Vector3 SideWindows { get; init; }

    /// <summary>From 0 to 1: how much of the light on people and things is lost on its way down to y = 0.</summary>
    public float FloorShade { get; init; }

    /// <summary>On what faces upwards.</summary>
    public Vector3 Above { get; init; } = new(1.3f, 1.2f, 1.1f);

    /// <summary>On what faces downwards.</summary>
    public Vector3 Below { get; init; } = new(0.34f);

    /// <summary>On what faces left or right.</summary>
    public Vector3 Sides { get; init; } = new(0.9f);

    /// <summary>On what faces +z.</summary>
    public Vector3 Front { get; init; } = new(0.9f);

    /// <summary>On what faces -z.</summary>
    public Vector3 Back { get; init; } = new(0.8f);

    /// <summary>The bright edge that lifts people and things off the background.</summary>
    public Vector3 Rim { get; init; } = new(0.5f, 0.48f, 0.45f);

    /// <summary>How much of all light reaches the picture.</summary>
    public float Exposure { get; init; } = 0.66f;
}
