namespace Engine.Picture;

/// <summary>A surface that content or code chooses, in place of the paint that a mesh brings.</summary>
public sealed class Material : Asset
{
    /// <summary>Multiplies the colours of vertices and picture; its alpha is the opacity.</summary>
    [Authored] public Color Color { get; set; } = Color.White;

    /// <summary>A picture on the surface.</summary>
    [Authored] public Texture? Texture { get; set; }

    /// <summary>How often the picture fits across and down.</summary>
    [Authored] public Vector2 Tiling { get; set; } = Vector2.One;

    /// <summary>How far the picture is pushed along, in pictures.</summary>
    [Authored] public Vector2 Offset { get; set; }

    /// <summary>How much of its own colour it gives off as light.</summary>
    [Authored(Min = 0)] public float Glow { get; set; }

    /// <summary>How much more it shines than what its mesh is made of.</summary>
    [Authored(Min = 0, Max = 1)] public float Gloss { get; set; }

    /// <summary>Whether it shows its own colours, whatever the light.</summary>
    [Authored] public bool Unlit { get; set; }

    /// <summary>
    /// How it is laid over what lies behind it. A solid one turns clear while its opacity is below 1.
    /// </summary>
    [Authored] public Blend Blend { get; set; }

    /// <summary>A second colour that takes over across the picture; none for one colour.</summary>
    [Authored] public ColorRamp? Gradient { get; set; }

    /// <summary>Takes over another's values; all that wear this material change with it.</summary>
    public void CopyFrom(Material other)
    {
        Color = other.Color;
        Texture = other.Texture;
        Tiling = other.Tiling;
        Offset = other.Offset;
        Glow = other.Glow;
        Gloss = other.Gloss;
        Unlit = other.Unlit;
        Blend = other.Blend;
        Gradient = other.Gradient;
    }

    /// <summary>A private twin.</summary>
    public Material Copy()
    {
        var copy = new Material();
        copy.CopyFrom(this);
        return copy;
    }
}

/// <summary>A change from a material's colour to a second one, across its picture.</summary>
[Authored]
public sealed record ColorRamp
{
    /// <summary>The colour at the far end.</summary>
    public Color Color { get; init; } = Color.White;

    /// <summary>Degrees; at 0 it runs from left to right, at 90 upwards.</summary>
    public float Rotation { get; init; }

    /// <summary>Where along the way, from 0 to 1, the change begins and ends.</summary>
    public Vector2 Range { get; init; } = new(0, 1);

    /// <summary>Multiplies the second colour's share.</summary>
    public float Strength { get; init; } = 1;
}
