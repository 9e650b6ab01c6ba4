namespace Engine.Picture;

/// <summary>What the graphics card says about itself. A window fills it in; without one there are no texts.</summary>
public sealed class GraphicsFacts
{
    static readonly string[] SoftwareDrivers = ["llvmpipe", "softpipe", "swiftshader", "software", "basic render"];

    public static GraphicsFacts Current => World.Local<GraphicsFacts>();

    public string? DeviceName
    {
        get;
        set
        {
            field = value;
            IsSoftware = SoftwareDrivers.Any(name => value?.Contains(name, StringComparison.OrdinalIgnoreCase) == true);
        }
    }

    /// <summary>Whether the processor draws, for want of a card.</summary>
    public bool IsSoftware { get; private set; }

    public string? Api { get; set; }

    /// <summary>The driver's own words for its version.</summary>
    public string? ApiDetails { get; set; }

    /// <summary>0 where the driver does not tell.</summary>
    public int MemoryMegabytes { get; set; }

    /// <summary>The version of the shading language, such as 330.</summary>
    public int ShaderLevel { get; set; }

    public bool HasComputeShaders { get; set; }

    /// <summary>The longest side of a texture, in pixels.</summary>
    public int LargestTexture { get; set; }
}
