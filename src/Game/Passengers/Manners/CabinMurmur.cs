using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// What company sounds like: a murmur that grows with everybody who sits down, and now and then a cough.
/// </summary>
public sealed class CabinMurmur : Component
{
    const float GrowthPerSecond = 0.1f, FadeSeconds = 0.5f;

    /// <summary>How many seated passengers make it as loud as it gets.</summary>
    [Authored(Min = 1)] int loudestFrom = 32;

    /// <summary>The least and the most seconds from one cough to the next.</summary>
    [Authored] Vector2 secondsToCough = new(20, 40);

    SoundSource? murmur;
    float loudness;

    protected override void OnEnable()
    {
        murmur = ESoundType.CabinMurmur.Play();
        murmur?.Volume = 0;
        WhileEnabled.Add(() => murmur.FadeOutSound(FadeSeconds));
        Run(Listen());
        Run(Cough());
    }

    protected override void Step() =>
        murmur?.Volume = Maths.MoveTowards(murmur.Volume, loudness, GrowthPerSecond * Clock.Delta);

    static int CountSeated() =>
        NpcSpawner.InstanceIfExists?.Aboard.Count(passenger => passenger is { IsActive: true, IsSitting: true }) ?? 0;

    IEnumerator<Wait> Listen()
    {
        while (true)
        {
            loudness = MathF.Min(1, (float)CountSeated() / loudestFrom);
            yield return Wait.Seconds(1);
        }
    }

    IEnumerator<Wait> Cough()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(secondsToCough.X, secondsToCough.Y));
            if (CountSeated() > 0) ESoundType.Cough.Play();
        }
    }
}
