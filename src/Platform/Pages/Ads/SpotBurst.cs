namespace Platform.Pages;

/// <summary>Throws its sprites out from its middle, once.</summary>
public sealed class SpotBurst : SpotParticles
{
    const float Drag = 2.2f, GrowSeconds = 0.12f, ShrinkSeconds = 0.3f;

    /// <summary>The second of the spot.</summary>
    [Authored(Min = 0)] float at = 2;

    /// <summary>Seconds until they have gone.</summary>
    [Authored(Min = 0)] float lasts = 1;

    /// <summary>Units that the quickest flies.</summary>
    [Authored] float reach = 500;

    /// <summary>Units that they fall in the first second.</summary>
    [Authored] float fall = 60;

    protected override (Vector2 Place, float Degrees, float Scale) PoseOf(int index, float time)
    {
        var age = time - at;
        var (sine, cosine) = MathF.SinCos(MathF.Tau * Lot(index, 0));
        var flown = reach * float.Lerp(0.4f, 1, Lot(index, 1)) * (1 - MathF.Exp(-2 * Drag * Math.Max(age, 0)));
        return (Area.Center + new Vector2(cosine, sine) * flown + new Vector2(0, fall * age * age),
            360 * Lot(index, 1) + 240 * cosine * age,
            Math.Min(1, Math.Min(age / GrowSeconds, (lasts - age) / ShrinkSeconds)));
    }
}
