using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>A line that any passenger of one gender without a voice profile may speak.</summary>
public sealed class NpcSoundSo : Asset
{
    /// <summary>What is said.</summary>
    [Authored] public ENpcSoundType NpcSoundType { get; init; }

    /// <summary>Who can say it.</summary>
    [Authored] public ENpcVoiceGender VoiceGender { get; init; }

    /// <summary>The recording.</summary>
    [Authored] public SoundClip Clip { get; init; } = null!;

    /// <summary>Linear gain.</summary>
    [Authored(Min = 0, Max = 1)] public float Volume { get; init; } = 1;

    /// <summary>Speed of playback.</summary>
    [Authored(Min = -3, Max = 3)] public float Pitch { get; init; } = 1;
}
