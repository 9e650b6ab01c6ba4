using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>The volume slider that a sound obeys.</summary>
public enum EMixerType
{
    SFX = 0,
    Music = 1,
}

/// <summary>One variant of one sound type.</summary>
public sealed class SoundSO : Asset
{
    /// <summary>The type this variant serves.</summary>
    [Authored] public ESoundType SoundType { get; init; }

    /// <summary>The volume slider it obeys.</summary>
    [Authored] public EMixerType MixerType { get; init; }

    /// <summary>Whose voice it is; read only for the attendant's lines.</summary>
    [Authored] public EPlayerGender VoiceGender { get; init; }

    /// <summary>The recording.</summary>
    [Authored] public SoundClip Clip { get; init; } = null!;

    /// <summary>Linear gain.</summary>
    [Authored(Min = 0, Max = 1)] public float Volume { get; init; } = 1;

    /// <summary>Speed of playback.</summary>
    [Authored(Min = -3, Max = 3)] public float Pitch { get; init; } = 1;

    /// <summary>Repeats until somebody stops it.</summary>
    [Authored] public bool Loop { get; init; }

    internal SoundSource CreateSource() => new(Clip)
    {
        Volume = Volume,
        Pitch = Pitch,
        Loop = Loop,
        IsSpeech = SoundType.IsVoiceLine(),
        HoldsItsGround = SoundType.IsExclusiveCrewVoice() || SoundType.IsPlace() || SoundType.IsWarning(),
        Group = MixerType == EMixerType.Music ? SoundGroup.Music : SoundGroup.Effects,
    };
}
