namespace Platform.Pages;

/// <summary>Strews its sprites over its area, where they drift and twinkle: stars, rain, bubbles.</summary>
public sealed class SpotScatter : SpotParticles
{
    const float Margin = 80, TwinkleRate = 4;

    /// <summary>Units a second. What leaves on one side comes in on the other.</summary>
    [Authored] Vector2 drift;

    /// <summary>The share of its size that each loses and regains.</summary>
    [Authored(Min = 0, Max = 1)] float twinkle;

    /// <summary>Degrees by which they may lean either way.</summary>
    [Authored] float lean;

    protected override (Vector2 Place, float Degrees, float Scale) PoseOf(int index, float time)
    {
        var room = Area.Grown(Margin);
        var free = new Vector2(Lot(index, 0), Lot(index, 1)) * room.Size + drift * time * (0.6f + Lot(index, 2));
        return (room.Min + new Vector2(Maths.Repeat(free.X, room.Size.X), Maths.Repeat(free.Y, room.Size.Y)),
            lean * MathF.Sin(index * 2.4f),
            1 - twinkle * (0.5f + 0.5f * MathF.Sin(TwinkleRate * time + index)));
    }
}
