namespace Engine.Picture;

/// <summary>A surface as a model's file gives it. Files are shared, so a <see cref="Material"/> changes it.</summary>
/// <param name="Name">What a model's <c>materials</c> call it.</param>
/// <param name="Color">Linear light; multiplies the colours of the vertices.</param>
public sealed record Paint(string Name, Vector3 Color)
{
    /// <summary>Keeps the colours of the vertices.</summary>
    public static Paint Plain { get; } = new("", Vector3.One);

    /// <summary>Baked light: openness, share of the windows, share of the lamps.</summary>
    public Texture? LightMap { get; init; }

    /// <summary>A picture on the surface.</summary>
    public Texture? Texture { get; init; }

    /// <summary>How it is laid over what lies behind it.</summary>
    public Blend Blend { get; init; }

    /// <summary>Whether it shows its own colours, whatever the light.</summary>
    public bool IsUnlit { get; init; }
}

/// <summary>How a surface is laid over what lies behind it.</summary>
public enum Blend
{
    /// <summary>Hides it.</summary>
    Solid,

    /// <summary>Lets it through by its opacity.</summary>
    Clear,

    /// <summary>Adds light to it.</summary>
    Additive,
}
