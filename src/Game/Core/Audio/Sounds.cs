using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// The kinds of sound types, and the short way to play one. All of it is safe without a sound manager.
/// </summary>
public static class Sounds
{
    // Where the blocks of ESoundType begin. A block reaches to the next, so a new line in it is of its kind.
    const int AttendantOverSpeakers = 20, CaptainOverSpeakers = 40, Interface = 50, FaceToFace = 140, Gate = 150;

    /// <summary>Spoken by the player's character, so it exists once per gender.</summary>
    public static bool IsHostessVoice(this ESoundType type) =>
        (int)type is >= AttendantOverSpeakers and < CaptainOverSpeakers or >= FaceToFace and < Gate;

    /// <summary>Spoken over the loudspeakers, one at a time.</summary>
    public static bool IsExclusiveCrewVoice(this ESoundType type) =>
        (int)type is >= AttendantOverSpeakers and < Interface;

    /// <summary>What is heard wherever one stands in a place, all the time.</summary>
    public static bool IsPlace(this ESoundType type) =>
        type is ESoundType.AirportPublicAmbience or ESoundType.AirplaneInteriorAmbience or ESoundType.CabinMurmur;

    /// <summary>What nobody may miss, whoever is speaking.</summary>
    public static bool IsWarning(this ESoundType type) =>
        type is ESoundType.Turbulence or ESoundType.CabinAlert or ESoundType.SmokeAlarm;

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
