using Engine.Picture;

namespace Sunmerra.Cleaning;

/// <summary>A private copy of a picture of dirt, whose opacity bytes are what is left of it.</summary>
public sealed class DirtMask
{
    /// <summary>The opacity above which a pixel counts as dirty.</summary>
    const byte Threshold = 40;

    /// <summary>Pixels over which the edge of a clean stripe fades.</summary>
    const float SoftEdge = 3;

    public DirtMask(Texture dirt)
    {
        Picture = new Texture(dirt.Width, dirt.Height, [.. dirt.Pixels]);
        for (int opacity = 3; opacity < dirt.Pixels.Length; opacity += 4)
            if (dirt.Pixels[opacity] > Threshold)
                Remaining++;
    }

    /// <summary>The dirt as it is now.</summary>
    public Texture Picture { get; }

    /// <summary>How many pixels are still dirty.</summary>
    public int Remaining { get; private set; }

    /// <summary>Whether there is dirt at a place, in pixels. Outside the picture there is none.</summary>
    public bool IsDirtyAt(Vector2 place) =>
        place.X >= 0 && place.X < Picture.Width && place.Y >= 0 && place.Y < Picture.Height
        && OpacityAt((int)place.X, (int)place.Y) > Threshold;

    /// <summary>Cleans a rectangle, in pixels, and answers how many dirty ones it held.</summary>
    public int Erase(Vector2 middle, Vector2 half)
    {
        var least = Vector2.Max(middle - half, Vector2.Zero);
        var most = Vector2.Min(middle + half + Vector2.One, new(Picture.Width, Picture.Height));
        var area = new PixelRect((int)least.X, (int)least.Y, (int)most.X, (int)most.Y);
        var (before, hasChanged) = (Remaining, false);
        for (int y = area.Top; y < area.Bottom; y++)
            for (int x = area.Left; x < area.Right; x++)
            {
                var inward = half - Vector2.Abs(new Vector2(x + 0.5f, y + 0.5f) - middle);
                float kept = 1 - Math.Clamp(MathF.Min(inward.X, inward.Y) / SoftEdge, 0, 1);
                hasChanged |= Lower(ref OpacityAt(x, y), (byte)(kept * byte.MaxValue));
            }
        if (hasChanged) Picture.Changed(area);
        return before - Remaining;
    }

    ref byte OpacityAt(int x, int y) => ref Picture.Pixels[(y * Picture.Width + x) * 4 + 3];

    bool Lower(ref byte opacity, byte limit)
    {
        if (opacity <= limit) return false;
        if (opacity > Threshold && limit <= Threshold) Remaining--;
        opacity = limit;
        return true;
    }
}
