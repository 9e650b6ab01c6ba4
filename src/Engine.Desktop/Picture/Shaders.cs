namespace Engine.Desktop.Picture;

/// <summary>The defines of the shaders; each is written there in capitals.</summary>
[Flags]
enum Features
{
    None = 0,
    Skinned = 1 << 0,
    Patterned = 1 << 1,
    Baked = 1 << 2,
    Textured = 1 << 3,
    Clear = 1 << 4,
    Unlit = 1 << 5,
    Mirror = 1 << 6,
    Outdoors = 1 << 7,
    Lamps = 1 << 8,
    Sunlit = 1 << 9,
    Fast = 1 << 10,
    Flat = 1 << 11,
    Smooth = 1 << 12,
    Bloom = 1 << 13,
    Sea = 1 << 14,
    Sun = 1 << 15,
    Detailed = 1 << 16,
    Shade = 1 << 17,
    WindowSun = 1 << 18,
    Enlarged = 1 << 19,
    Focus = 1 << 20,
    Measured = 1 << 21,
}

/// <summary>Compiles each variant of a shader when it is first needed, or in the <see cref="Warmup"/>.</summary>
sealed class Shaders : IDisposable
{
    readonly Dictionary<(string Vertex, string Fragment, Features Features), ShaderProgram> programs = [];

    /// <summary>Set when a loading screen has gone, except while the warm-up follows a new choice of quality.</summary>
    public bool AreAllCompiled { get; set; }

    /// <summary>How many were compiled after that: each has held up a frame of play.</summary>
    public int Late { get; private set; }

    /// <summary>Starts to use one of the <see cref="SurfaceVariants"/>.</summary>
    public ShaderProgram UseForSurface(Features features) => Use("place.vert", "surface.frag", features);

    /// <summary>Starts to use the program for meshes that are to be outlined.</summary>
    public ShaderProgram UseForMask(Features features) => Use("place.vert", "mask.frag", features | Features.Flat);

    /// <summary>Starts to use the program for meshes of which only the depth counts.</summary>
    public ShaderProgram UseForDepth(Features features) => Use("place.vert", "plain.frag", features | Features.Flat);

    /// <summary>Starts to use the program for the shadows of a <see cref="Crowd"/>.</summary>
    public ShaderProgram UseForCrowd() => Use("crowd.vert", "plain.frag", Features.None);

    /// <summary>Starts to use a program for boxes, pictures and letters.</summary>
    public ShaderProgram UseForInterface(Features features) => Use("interface.vert", "interface.frag", features);

    /// <summary>Starts to use the program for the sky.</summary>
    public ShaderProgram UseForSky(Features features) => Use("sky.vert", "sky.frag", features);

    /// <summary>Starts to use a program that fills the whole target.</summary>
    public ShaderProgram UseForWholeTarget(string fragment, Features features = Features.None) =>
        Use("whole.vert", fragment, features);

    public void Dispose()
    {
        foreach (var program in programs.Values) program.Dispose();
    }

    static IEnumerable<string> Defines(Features features) =>
        Enum.GetValues<Features>().Where(one => (features & one) != 0).Select(one => one.ToString().ToUpperInvariant());

    ShaderProgram Use(string vertex, string fragment, Features features)
    {
        if (!programs.TryGetValue((vertex, fragment, features), out var program))
        {
            programs[(vertex, fragment, features)] = program = new ShaderProgram(vertex, fragment, Defines(features));
            if (AreAllCompiled) Late++;
        }
        program.Use();
        return program;
    }
}
