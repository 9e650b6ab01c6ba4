/*
 * Puts textures on the card and keeps them up to date. Of is the way in: it takes the copy from
 * the local world's store, then sends the rectangle that TakeChanges reports, if any. Upload sends
 * a whole picture, Update just that rectangle.
 */
using System.Buffers;
using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>The graphics card's copies of textures: smooth, repeating and with smaller versions for afar.</summary>
public sealed class GpuTextures : Uploads<Texture, Texture2D>
{
    /// <summary>The copy of a texture as it is now.</summary>
    public static Texture2D Of(Texture texture)
    {
        var copy = World.Local<GpuTextures>().CopyOf(texture);
        if (texture.TakeChanges() is { } changed) Update(copy, texture, changed);
        return copy;
    }

    protected override unsafe Texture2D Upload(Texture source)
    {
        // The whole picture goes up now, so changes noted before are dropped; Of would otherwise
        // send them again.
        source.TakeChanges();
        fixed (byte* pixels = source.Pixels)
        {
            var copy = Raylib.LoadTextureFromImage(new Image
            {
                Data = pixels, Width = source.Width, Height = source.Height, Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
            if (source.HasSmallerVersions) Raylib.GenTextureMipmaps(ref copy);
            // Chosen after the smaller versions are made, because making them raises the count in
            // copy.
            Raylib.SetTextureFilter(copy, copy.Mipmaps > 1 ? TextureFilter.Trilinear : TextureFilter.Bilinear);
            return copy;
        }
    }

    protected override void Unload(Texture2D copy) => Raylib.UnloadTexture(copy);

    static void Update(Texture2D copy, Texture source, PixelRect area)
    {
        int rowBytes = area.Width * 4;
        // The library expects the rows packed without gaps. The rented array may be longer than
        // asked; the rectangle decides how much is read.
        var rows = ArrayPool<byte>.Shared.Rent(rowBytes * area.Height);
        for (int row = 0; row < area.Height; row++)
        {
            // At left 10 and top 2 of a picture 256 wide, the first row starts at byte (2 * 256 +
            // 10) * 4 = 2088.
            int start = ((area.Top + row) * source.Width + area.Left) * 4;
            Array.Copy(source.Pixels, start, rows, row * rowBytes, rowBytes);
        }
        Raylib.UpdateTextureRec(copy, new Rectangle(area.Left, area.Top, area.Width, area.Height), rows);
        ArrayPool<byte>.Shared.Return(rows);
        // The smaller versions would otherwise still show the old pixels.
        if (source.HasSmallerVersions) Raylib.GenTextureMipmaps(ref copy);
    }
}
