/*
 * Keeps one source across repeated calls, so only its pitch changes until playing stops.
 */
using Engine.Sound;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>A sound that runs for as long as something moves.</summary>
sealed class SoundLoop(ESoundType sound)
{
    const float FadeSeconds = 0.08f;

    SoundSource? source;

    public void Set(bool playing, float pitch = 1)
    {
        if (playing)
        {
            source ??= sound.Play();
            source?.Pitch = pitch;
        }
        else if (source is not null)
        {
            source.FadeOutSound(FadeSeconds);
            // Forgetting the fading source makes the next playing call start a new one.
            source = null;
        }
    }
}
