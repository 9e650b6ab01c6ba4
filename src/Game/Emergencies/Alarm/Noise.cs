namespace Sunmerra.Emergencies;

/// <summary>Smooth wandering that leaves the game's dice alone.</summary>
static class Noise
{
    /// <summary>Gradient noise along a line, from -1 to 1.</summary>
    public static float Perlin(float place)
    {
        int cell = (int)MathF.Floor(place);
        float within = place - cell;
        return 2 * float.Lerp(SlopeAt(cell) * within, SlopeAt(cell + 1) * (within - 1), Maths.SmoothStep(within));
    }

    static float SlopeAt(int cell)
    {
        uint bits = unchecked((uint)cell * 0x9E3779B1);
        bits = unchecked((bits ^ bits >> 15) * 0x85EBCA6B);
        return (bits >> 16) / 32767.5f - 1;
    }
}
