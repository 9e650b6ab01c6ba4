using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>The graphics card's copies of textures: smooth, repeating and with smaller versions for afar.</summary>
public sealed class GpuTextures : Uploads<Texture, (Texture2D Copy, int Version)>
{
    /// <summary>The copy of a texture as it is now.</summary>
    public static Texture2D Of(Texture texture)
    {
        var textures = World.Local<GpuTextures>();
        if (textures.CopyOf(texture).Version != texture.Version) textures.Drop(texture);
        return textures.CopyOf(texture).Copy;
    }

    /// <inheritdoc/>
    protected override unsafe (Texture2D, int) Upload(Texture source)
    {
        fixed (byte* pixels = source.Pixels)
        {
            var copy = Raylib.LoadTextureFromImage(new Image
            {
                Data = pixels, Width = source.Width, Height = source.Height, Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
            if (source.HasSmallerVersions) Raylib.GenTextureMipmaps(ref copy);
            Raylib.SetTextureFilter(copy, copy.Mipmaps > 1 ? TextureFilter.Trilinear : TextureFilter.Bilinear);
            return (copy, source.Version);
        }
    }

    /// <inheritdoc/>
    protected override void Unload((Texture2D Copy, int Version) copy) => Raylib.UnloadTexture(copy.Copy);
}
