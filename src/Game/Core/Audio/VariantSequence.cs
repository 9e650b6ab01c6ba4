using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>One running sequence of the <see cref="AtmosphereVariantSequencer"/>.</summary>
sealed class VariantSequence(SoundManager manager, ESoundType type, float cooldown, float startDelay)
{
    float secondsToNext = startDelay;

    /// <summary>The variant started last.</summary>
    public SoundSource? Source { get; private set; }

    /// <summary>Lets real time pass. False when the type has nothing to play.</summary>
    public bool Advance(float seconds)
    {
        secondsToNext -= seconds;
        if (secondsToNext > 0)
            return true;
        Source = manager.PlaySequential(type);
        secondsToNext = (Source?.Duration ?? 0) + Math.Max(cooldown, 0);
        return Source is not null;
    }
}
