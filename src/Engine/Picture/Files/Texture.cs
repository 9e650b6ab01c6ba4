using StbImageSharp;
using StbImageWriteSharp;

namespace Engine.Picture;

/// <summary>A picture: four bytes to the pixel (red, green, blue, opacity), rows from the top.</summary>
public sealed class Texture : IContentFile<Texture>
{
    const StbImageWriteSharp.ColorComponents Written = StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha;

    readonly Lazy<byte[]> pixels;
    PixelRect? changes;

    /// <summary>Takes the pixels over without copying them.</summary>
    public Texture(int width, int height, byte[] pixels) : this(width, height, new Lazy<byte[]>(pixels)) =>
        ArgumentOutOfRangeException.ThrowIfNotEqual(pixels.Length, width * height * 4);

    Texture(int width, int height, Lazy<byte[]> pixels) => (Width, Height, this.pixels) = (width, height, pixels);

    public static string Folder => "images";

    public static string Extension => ".png";

    /// <summary>As content names it; empty for one that was made in play.</summary>
    public string Name { get; private init; } = "";

    /// <summary>Whether it comes from no file.</summary>
    public bool IsMadeInPlay => Name == "";

    /// <summary>Pixels in a row.</summary>
    public int Width { get; }

    /// <summary>Rows.</summary>
    public int Height { get; }

    /// <summary>The bytes. Call <see cref="Changed"/> after writing to them.</summary>
    public byte[] Pixels => pixels.Value;

    /// <summary>Whether it is shown from smaller versions at a distance. Without, reading it is quicker.</summary>
    public bool HasSmallerVersions { get; set; } = true;

    public static Texture Read(string name, string path) => Read(File.ReadAllBytes(path), name);

    /// <summary>
    /// Reads a picture that belongs to the content. Where nobody sees it, that is its size alone, until somebody asks
    /// for its pixels.
    /// </summary>
    internal static Texture Read(byte[] file, string name)
    {
        if (World.CurrentOrNone is not { Options.IsSeen: false }) return Decode(file, name);
        using var start = new MemoryStream(file);
        return ImageInfo.FromStream(start) is { } info
            ? new Texture(info.Width, info.Height, new Lazy<byte[]>(() => Decode(file, name).Pixels)) { Name = name }
            : throw Incomplete(name);
    }

    /// <summary>Reads the bytes of a PNG or JPG file.</summary>
    public static Texture Decode(byte[] file, string name = "")
    {
        try
        {
            var image = ImageResult.FromMemory(file, StbImageSharp.ColorComponents.RedGreenBlueAlpha);
            return new Texture(image.Width, image.Height, image.Data) { Name = name };
        }
        catch (InvalidOperationException)
        {
            throw Incomplete(name);
        }
    }

    /// <summary>A picture from a function of the place, which runs from (0, 0), top left, to (1, 1).</summary>
    public static Texture Painted(int width, int height, Func<Vector2, Vector4> colorAt)
    {
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            var place = new Vector2((i % width + 0.5f) / width, (i / width + 0.5f) / height);
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), Vertex.Pack(colorAt(place) * 255));
        }
        return new Texture(width, height, pixels);
    }

    /// <summary>Has the pixels shown anew.</summary>
    public void Changed() => Changed(new PixelRect(0, 0, Width, Height));

    /// <summary>Has some of them shown anew.</summary>
    public void Changed(PixelRect area) => changes = changes?.With(area) ?? area;

    /// <summary>What has changed since the last call, for the one copy that is kept up to date.</summary>
    public PixelRect? TakeChanges()
    {
        var taken = changes;
        changes = null;
        return taken;
    }

    /// <summary>The bytes of a PNG file.</summary>
    public byte[] ToPng()
    {
        using var file = new MemoryStream();
        new ImageWriter().WritePng(Pixels, Width, Height, Written, file);
        return file.ToArray();
    }

    /// <summary>The bytes of a JPG file, at a quality from 1 to 100.</summary>
    public byte[] ToJpg(int quality = 90)
    {
        using var file = new MemoryStream();
        new ImageWriter().WriteJpg(Pixels, Width, Height, Written, file, quality);
        return file.ToArray();
    }

    /// <summary>Without the decoder's own reason, which may be the very bytes that it stumbled over.</summary>
    static InvalidDataException Incomplete(string name) =>
        new($"The picture '{name}' is not a complete PNG or JPG file.");
}
