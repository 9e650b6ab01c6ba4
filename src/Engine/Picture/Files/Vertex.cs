using System.Runtime.InteropServices;

namespace Engine.Picture;

/// <summary>One corner of a triangle, laid out as the shaders read it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct Vertex
{
    /// <summary>Metres, in the space of the mesh's node.</summary>
    public Vector3 Position;

    /// <summary>Away from the surface, of length one.</summary>
    public Vector3 Normal;

    /// <summary>Red, green, blue and openness to the surroundings (on clear things: opacity), a byte each.</summary>
    public uint Color;

    /// <summary>From 0, matt, to 1, polished.</summary>
    public float Gloss;

    /// <summary>The number of a <see cref="Picture.Finish"/>.</summary>
    public float Finish;

    /// <summary>The place in a light map, a picture or a cloth's pattern.</summary>
    public Vector2 Coordinates;

    /// <summary>Four bone numbers, a byte each.</summary>
    public uint Bones;

    /// <summary>The share of each of those bones, a byte each.</summary>
    public uint Weights;

    /// <summary>A white, matt corner without bones.</summary>
    public static Vertex Plain(Vector3 position, Vector3 normal, Vector2 coordinates) =>
        new() { Position = position, Normal = normal, Coordinates = coordinates, Color = uint.MaxValue, Gloss = 0.2f };

    /// <summary>Four numbers from 0 to 255 as four bytes, x lowest.</summary>
    public static uint Pack(Vector4 bytes)
    {
        var whole = Vector4.Clamp(bytes + new Vector4(0.5f), Vector4.Zero, new Vector4(255));
        return (uint)whole.X | (uint)whole.Y << 8 | (uint)whole.Z << 16 | (uint)whole.W << 24;
    }
}

/// <summary>How a surface answers to light. The numbers are those of the model workshop and of the shaders.</summary>
public enum Finish { Plain, Skin, Hair, Eye, Pattern, Glowing, Metal, Carpet, Clear, Sky, Mirror, Screen, Cloth }
