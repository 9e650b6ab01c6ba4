using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Sees to it that one press is answered by one sound: a plain touch or click is silent beside whatever says more.
/// </summary>
sealed class PressAnswers
{
    const float TogetherSeconds = 0.05f;

    SoundSource? plain;
    float plainAt, tellingAt = float.NegativeInfinity;

    public void Hear(SoundSource answer, bool isPlain = false)
    {
        float now = Clock.UnscaledTime;
        if (isPlain)
        {
            (plain, plainAt) = (answer, now);
            if (now - tellingAt < TogetherSeconds) answer.Volume = 0;
        }
        else if (!answer.Loop)
        {
            tellingAt = now;
            if (now - plainAt < TogetherSeconds) plain?.Volume = 0;
        }
    }
}
