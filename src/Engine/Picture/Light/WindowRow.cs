namespace Engine.Picture;

/// <summary>
/// Equal windows along both sides of a room, through which the sun of <see cref="Mood.WindowSun"/> falls. Their
/// <see cref="Blind"/>s are found below its object.
/// </summary>
public sealed class WindowRow : Component
{
    /// <summary>As many windows on a side as the shaders can take.</summary>
    public const int Most = 18;

    /// <summary>Metres by which pools of sun lie too high.</summary>
    public const float Lift = 0.1f;

    /// <summary>The height of their middles.</summary>
    [Authored] float height = 1;

    /// <summary>The distance of either wall from x = 0.</summary>
    [Authored(Min = 0.1f)] float wall = 1;

    /// <summary>The middle of the first window along z; the others follow towards -z.</summary>
    [Authored] float first;

    readonly float[] openings = new float[Most];
    Blind[] blinds = [];

    /// <summary>Metres from one window's middle to the next one's.</summary>
    [Authored(Min = 0.1f)] public float Spacing { get; private set; } = 1;

    /// <summary>Metres along z and y.</summary>
    [Authored] public Vector2 Size { get; private set; } = Vector2.One;

    /// <summary>How many windows each side has.</summary>
    [Authored(Min = 1, Max = Most)] public int Count { get; private set; } = 1;

    /// <summary>
    /// What to multiply a place and 1 by, to learn where a sun's ray to it came in: the number of the window, whose
    /// middle is at a half, and the height from -1 at its sill to 1 at its top. The pools lie a little higher than they
    /// would, on shoulders and not on laps, and lean, so that nobody takes them for a plastic's shine.
    /// </summary>
    public (Vector4 Number, Vector3 Height) RayFrom(Vector3 sun)
    {
        const float Lean = 0.32f;
        var (rise, run, side) = (sun.Y / sun.X, sun.Z / sun.X, MathF.CopySign(wall, sun.X));
        var up = new Vector3(-rise, 1, rise * side - height - Lift);
        var number = new Vector4(run, 0, -1, first - run * side) + new Vector4(up.X, up.Y, 0, up.Z) * Lean;
        return (number / Spacing + Vector4.UnitW / 2, up / (Size.Y / 2));
    }

    /// <summary>How high the light of each window reaches on the side of a sun, as <see cref="RayFrom"/> has it.</summary>
    public ReadOnlySpan<float> OpeningsTowards(Vector3 sun)
    {
        const float Open = 1.2f;
        Array.Fill(openings, Open);
        foreach (var blind in blinds)
        {
            var place = blind.Object.Position;
            var number = (int)MathF.Round((first - place.Z) / Spacing);
            if (place.X * sun.X > 0 && number >= 0 && number < Count)
                openings[number] = MathF.Min((place.Y - height) / Size.Y * 2 - 1, Open);
        }
        return openings;
    }

    /// <summary>The share of one side's light that its openings let in.</summary>
    public float ShareOpen(ReadOnlySpan<float> openings)
    {
        var sum = 0f;
        foreach (var opening in openings[..Count]) sum += Math.Clamp((opening + 1) / 2, 0, 1);
        return sum / Count;
    }

    /// <summary>
    /// How much higher the horizon should stand abeam for an eye that looks down at the windows, so that it sees sky in
    /// them. Beyond the row, it is where it is.
    /// </summary>
    public float LiftOfHorizon(Vector3 eye)
    {
        var beyond = MathF.Abs(eye.Z - Math.Clamp(eye.Z, first - (Count - 1) * Spacing, first));
        return MathF.Max(eye.Y - height + Size.Y, 0) / wall * MathF.Max(1 - beyond, 0);
    }

    protected override void OnEnable() => Roster<WindowRow>.Join(this, WhileEnabled);

    protected override void OnStart() => blinds = [.. Object.AllInChildren<Blind>()];
}

/// <summary>Covers a window of a <see cref="WindowRow"/> when its object lies on the window's middle.</summary>
public sealed class Blind : Component;
