using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// The kinds of sound types, and the short way to play one. All of it is safe without a sound manager.
/// </summary>
public static class Sounds
{
    /// <summary>Spoken by the player's character, so it exists once per gender.</summary>
    public static bool IsHostessVoice(this ESoundType type) =>
        type is >= ESoundType.Preboarding and <= ESoundType.EndFlight
            or >= ESoundType.Greeting and <= ESoundType.GiveScratchCard;

    /// <summary>Spoken over the loudspeakers, one at a time.</summary>
    public static bool IsExclusiveCrewVoice(this ESoundType type) =>
        type is >= ESoundType.Preboarding and <= ESoundType.PilotFlightEnd;

    /// <summary>Spoken by anybody of the crew.</summary>
    public static bool IsVoiceLine(this ESoundType type) => type.IsHostessVoice() || type.IsExclusiveCrewVoice();

    /// <inheritdoc cref="SoundManager.PlaySound"/>
    public static SoundSource? Play(this ESoundType type) => SoundManager.InstanceIfExists?.PlaySound(type);

    /// <inheritdoc cref="SoundManager.GetClipLength"/>
    public static float ClipLength(this ESoundType type) => SoundManager.InstanceIfExists?.GetClipLength(type) ?? 0;

    /// <inheritdoc cref="SoundManager.StopSound"/>
    public static void StopSound(this SoundSource? source) => SoundManager.InstanceIfExists?.StopSound(source);

    /// <inheritdoc cref="SoundManager.FadeOutAndReturnAudioSource"/>
    public static void FadeOutSound(this SoundSource? source, float seconds) =>
        SoundManager.InstanceIfExists?.FadeOutAndReturnAudioSource(source, seconds);
}
