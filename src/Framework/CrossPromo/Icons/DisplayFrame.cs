using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>One picture of an icon, ready to be shown.</summary>
public readonly record struct DisplayFrame(Texture Texture, int DelayInMilliseconds)
{
    /// <summary>The pictures of a file, as far as it can be read: one, unless it is a GIF. For a worker.</summary>
    public static List<DisplayFrame> ReadAll(string path)
    {
        List<DisplayFrame> frames = [];
        try
        {
            var file = File.ReadAllBytes(path);
            if (!path.EndsWith(".gif", StringComparison.Ordinal)) return [new(Texture.Decode(file), 0)];
            for (var decoder = new GifDecoder(file); decoder.NextImage() is { } image;)
                frames.Add(new(image.CreateTexture(), image.DelayInMilliseconds));
        }
        catch (Exception failure) { Log.Warning($"[CP] The picture {path} is broken: {failure.Message}"); }
        return frames;
    }
}
