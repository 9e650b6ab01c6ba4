using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Sees to it that one press is answered by one sound. Of those that begin together, a plain touch or click is silent
/// beside anything else, a thing in the hand beside a voice, and the second of two alike beside the first.
/// </summary>
sealed class PressAnswers
{
    const float TogetherSeconds = 0.05f;

    readonly List<(SoundSource Source, ESoundType Type, float Second)> recent = [];

    /// <summary>Takes note of a sound that begins now; None stands for a passenger's voice.</summary>
    public void Hear(SoundSource source, ESoundType type)
    {
        if (source.Loop) return;
        float now = Clock.UnscaledTime;
        recent.RemoveAll(answer => now - answer.Second >= TogetherSeconds);
        foreach (var other in recent)
        {
            if (GivesWay(type, other.Type)) source.Volume = 0;
            else if (GivesWay(other.Type, type)) other.Source.Volume = 0;
        }
        recent.Add((source, type, now));
    }

    static bool GivesWay(ESoundType type, ESoundType other) =>
        IsPlain(type) ? !IsPlain(other) || type == other : IsOfHands(type) && (IsVoice(other) || type == other);

    static bool IsPlain(ESoundType type) => type is ESoundType.Interact or ESoundType.UIButtonClick;

    static bool IsOfHands(ESoundType type) => type is > ESoundType.Interact and <= ESoundType.AddSomethingHere;

    static bool IsVoice(ESoundType type) => type == ESoundType.None || type.IsVoiceLine();
}
