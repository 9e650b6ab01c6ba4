namespace Engine.Picture;

/// <summary>
/// Equal windows along both sides of a room, through which the sun of <see cref="Mood.WindowSun"/> falls. Their
/// <see cref="Blind"/>s are found below its object.
/// </summary>
public sealed class WindowRow : Component
{
    /// <summary>As many windows on a side as the shaders can take.</summary>
    public const int Most = 18;

    /// <summary>How many windows each side has.</summary>
    [Authored(Min = 1, Max = Most)] int count = 1;

    /// <summary>The height of their middles.</summary>
    [Authored] float height = 1;

    readonly float[] openings = new float[Most];
    Blind[] blinds = [];

    /// <summary>The distance of either wall from x = 0.</summary>
    [Authored(Min = 0.1f)] public float Wall { get; private set; } = 1;

    /// <summary>The middle of the first window along z; the others follow towards -z.</summary>
    [Authored] public float First { get; private set; }

    /// <summary>Metres from one window's middle to the next one's.</summary>
    [Authored(Min = 0.1f)] public float Spacing { get; private set; } = 1;

    /// <summary>Metres along z and y.</summary>
    [Authored] public Vector2 Size { get; private set; } = Vector2.One;

    /// <summary>The height of their lower edges.</summary>
    public float Sill => height - Size.Y / 2;

    /// <summary>How high the light of each window reaches on the side of a sun, in metres above the sills.</summary>
    public ReadOnlySpan<float> OpeningsTowards(Vector3 sun)
    {
        Array.Clear(openings);
        openings.AsSpan(0, count).Fill(Size.Y);
        foreach (var blind in blinds)
        {
            var place = blind.Object.Position;
            var number = (int)MathF.Round((First - place.Z) / Spacing);
            if (place.X * sun.X > 0 && number >= 0 && number < count)
                openings[number] = Math.Clamp(place.Y - height, 0, Size.Y);
        }
        return openings;
    }

    /// <inheritdoc/>
    protected override void OnEnable() => Roster<WindowRow>.Join(this, WhileEnabled);

    /// <inheritdoc/>
    protected override void OnStart() => blinds = [.. Object.AllInChildren<Blind>()];
}

/// <summary>Covers a window of a <see cref="WindowRow"/> when its object lies on the window's middle.</summary>
public sealed class Blind : Component;
