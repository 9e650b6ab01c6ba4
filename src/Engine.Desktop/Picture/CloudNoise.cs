using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>
/// A picture that repeats without seams. Red is soft noise; green is the height of a land of heaped balls, the tops of
/// clouds; blue and alpha are that land's slopes.
/// </summary>
static class CloudNoise
{
    const int Size = 512, SoftOctaves = 5;
    const float SlopeScale = 14;

    static readonly (int Cells, float Weight)[] Heaps = [(7, 0.34f), (17, 0.16f), (41, 0.06f), (97, 0.02f)];
    static readonly Lazy<Texture> Painted = new(Paint);

    public static Texture Texture => Painted.Value;

    static Texture Paint()
    {
        var (soft, height) = (new float[Size * Size], new float[Size * Size]);
        Parallel.For(0, Size * Size, i =>
        {
            var place = new Vector2(i % Size, i / Size) / Size;
            soft[i] = SoftAt(place);
            height[i] = 0.2f + Wave(place * 3, 3) * 0.4f;
            foreach (var (cells, weight) in Heaps) height[i] += Ball(place * cells, cells) * weight;
        });
        return Texture.Painted(Size, Size, place =>
        {
            var (x, y) = ((int)(place.X * Size), (int)(place.Y * Size));
            var slope =
                new Vector2(Height(x + 1, y) - Height(x - 1, y), Height(x, y + 1) - Height(x, y - 1)) * SlopeScale;
            return new Vector4(soft[y * Size + x], Height(x, y), 0.5f + slope.X / 2, 0.5f + slope.Y / 2);
        });

        float Height(int x, int y) => height[(y & Size - 1) * Size + (x & Size - 1)];
    }

    static float SoftAt(Vector2 place)
    {
        var sum = 0.5f;
        for (var octave = 0; octave < SoftOctaves; octave++)
            sum += Wave(place * (4 << octave), 4 << octave) * 0.62f / (1 << octave);
        return sum;
    }

    /// <summary>Blends the slopes of the four corners of a cell; from about -0.7 to 0.7.</summary>
    static float Wave(Vector2 place, int cells)
    {
        var inside = place - Vector2.Truncate(place);
        var share = inside * inside * (new Vector2(3) - 2 * inside);
        return float.Lerp(
            float.Lerp(Slope(0, 0), Slope(1, 0), share.X), float.Lerp(Slope(0, 1), Slope(1, 1), share.X), share.Y);

        float Slope(int x, int y) => Vector2.Dot(
            Vector2.Normalize(Scatter((int)place.X + x, (int)place.Y + y, cells) - new Vector2(0.5001f)),
            inside - new Vector2(x, y));
    }

    /// <summary>1 on top of the nearest of the balls that lie one to a cell, 0 a cell away from it.</summary>
    static float Ball(Vector2 place, int cells)
    {
        var nearest = 1f;
        for (var y = (int)place.Y - 1; y <= (int)place.Y + 1; y++)
            for (var x = (int)place.X - 1; x <= (int)place.X + 1; x++)
                nearest = MathF.Min(nearest, Vector2.DistanceSquared(new Vector2(x, y) + Scatter(x, y, cells), place));
        return 1 - nearest;
    }

    /// <summary>A point in the unit square that is always the same for a cell.</summary>
    static Vector2 Scatter(int x, int y, int cells)
    {
        var mixed = (uint)((x + cells) % cells) * 374761393u + (uint)((y + cells) % cells) * 668265263u + (uint)cells;
        mixed = (mixed ^ mixed >> 13) * 1274126177u;
        mixed ^= mixed >> 16;
        return new Vector2(mixed & 0xFFFF, mixed >> 16) / 65536;
    }
}
