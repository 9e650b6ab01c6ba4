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

    /// <summary>The distance of either wall from x = 0.</summary>
    [Authored(Min = 0.1f)] float wall = 1;

    /// <summary>The middle of the first window along z; the others follow towards -z.</summary>
    [Authored] float first;

    readonly float[] openings = new float[Most + 2];
    Blind[] blinds = [];

    /// <summary>Metres from one window's middle to the next one's.</summary>
    [Authored(Min = 0.1f)] public float Spacing { get; private set; } = 1;

    /// <summary>Metres along z and y.</summary>
    [Authored] public Vector2 Size { get; private set; } = Vector2.One;

    /// <summary>
    /// From a place to where the sun's ray to it came in: the number of the window, metres above the sills, and metres
    /// from there.
    /// </summary>
    public Matrix4x4 ViewFrom(Vector3 sun)
    {
        var (rise, run, side) = (sun.Y / sun.X, sun.Z / sun.X, MathF.CopySign(wall, sun.X));
        return new Matrix4x4(
            run / Spacing, -rise, -1 / sun.X, 0,
            0, 1, 0, 0,
            -1 / Spacing, 0, 0, 0,
            (first - run * side) / Spacing, rise * side - height + Size.Y / 2, side / sun.X, 1);
    }

    /// <summary>
    /// How high the light of each window reaches on the side of a sun, in metres above the sills: less than 0 for none,
    /// as before the first window and behind the last.
    /// </summary>
    public ReadOnlySpan<float> OpeningsTowards(Vector3 sun)
    {
        const float None = -1, Slit = 0.02f;
        Array.Fill(openings, None);
        openings.AsSpan(1, count).Fill(Size.Y);
        foreach (var blind in blinds)
        {
            var place = blind.Object.Position;
            var number = (int)MathF.Round((first - place.Z) / Spacing);
            if (place.X * sun.X > 0 && number >= 0 && number < count)
                openings[number + 1] = place.Y - height is > Slit and var open ? MathF.Min(open, Size.Y) : None;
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
