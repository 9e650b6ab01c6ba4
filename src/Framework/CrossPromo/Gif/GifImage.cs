using System.Runtime.InteropServices;
using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>One whole picture of an animation.</summary>
public sealed class GifImage
{
    public int Width { get; set; }

    public int Height { get; set; }

    public int DelayInMilliseconds { get; set; }

    /// <summary>Red, green, blue and opacity from the lowest byte up; rows from the bottom.</summary>
    public uint[]? RawImage { get; set; }

    public GifImage Clone() => new()
    {
        Width = Width, Height = Height, DelayInMilliseconds = DelayInMilliseconds, RawImage = RawImage?.ToArray(),
    };

    public Texture CreateTexture()
    {
        var texture = new Texture(Width, Height, new byte[Width * Height * 4]) { HasSmallerVersions = false };
        CopyTo(texture);
        return texture;
    }

    /// <summary>Fills a texture, stretched if that has another size.</summary>
    public void CopyTo(Texture texture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(texture.Pixels.AsSpan());
        for (var y = 0; y < texture.Height; y++)
        {
            var from = RawImage.AsSpan((Height - 1 - y * Height / texture.Height) * Width, Width);
            var to = pixels.Slice(y * texture.Width, texture.Width);
            if (from.Length == to.Length) from.CopyTo(to);
            else for (var x = 0; x < to.Length; x++) to[x] = from[x * Width / to.Length];
        }
        texture.Changed();
    }
}
