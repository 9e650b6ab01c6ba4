using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Decides whether a passenger speaks, and with which clip. All passengers share one channel: a line that finds it
/// busy is dropped. Every operation answers whether a line was started.
/// </summary>
public sealed class NpcSoundManager : PersistentSingleton<NpcSoundManager>
{
    const string SharedClipsFolder = "sounds/Npc";
    const float LowestPitch = 0.01f;

    /// <summary>Chance that a passenger remarks on the attendant walking by.</summary>
    [Authored(Min = 0, Max = 1)] public float ProximityChance { get; set; } = 0.05f;

    /// <summary>Chance that a passenger without a voice profile says thanks for something small.</summary>
    [Authored(Min = 0, Max = 1)] float interactionChance = 0.25f;

    readonly Dictionary<ENpcSoundType, int> turns = [];
    Dictionary<(ENpcSoundType, ENpcVoiceGender), NpcSoundSo[]> sharedClips = [];
    float busyUntil;

    /// <summary>Whether a passenger is speaking, or the time is kept free for another voice.</summary>
    public bool IsChannelBusy => Clock.Time < busyUntil;

    /// <summary>Now and then, a remark from a passenger of the other gender as the attendant walks by.</summary>
    public bool TryPlayProximitySound(IHasVoice passenger) =>
        Mouthed(passenger, TryRemark(passenger.VoiceGender, passenger.VoiceProfile));

    /// <inheritdoc cref="TryPlayProximitySound(IHasVoice)"/>
    public bool TryPlayProximitySound(ENpcVoiceGender gender) => TryRemark(gender, null);

    /// <summary>A passenger's answer to what the attendant did.</summary>
    public bool TryPlayInteractionSound(ENpcSoundType type, IHasVoice passenger) =>
        Mouthed(passenger, TryReply(type, passenger.VoiceGender, passenger.VoiceProfile));

    /// <inheritdoc cref="TryPlayInteractionSound(ENpcSoundType, IHasVoice)"/>
    public bool TryPlayInteractionSound(ENpcSoundType type, ENpcVoiceGender gender) => TryReply(type, gender, null);

    /// <summary>Keeps the passengers quiet for that long, while the attendant speaks.</summary>
    public void ReserveVoiceChannel(float seconds) => busyUntil = Math.Max(busyUntil, Clock.Time + seconds);

    protected override void OnCreate()
    {
        base.OnCreate();
        if (IsInstance)
            sharedClips = Content.AssetsIn<NpcSoundSo>(SharedClipsFolder)
                .GroupBy(sound => (sound.NpcSoundType, sound.VoiceGender))
                .ToDictionary(group => group.Key, group => group.ToArray());
    }

    static bool IsAlwaysSpoken(ENpcSoundType type) =>
        type is ENpcSoundType.Coffee or ENpcSoundType.Greeting or ENpcSoundType.Farewell or >= ENpcSoundType.LostPhone;

    /// <summary>What goes under in an announcement: all but greetings, coffee and a cry for something lost.</summary>
    static bool IsSmallTalk(ENpcSoundType type) => type is not (ENpcSoundType.Greeting or ENpcSoundType.Coffee
        or ENpcSoundType.LostPhone or ENpcSoundType.LostPassport or ENpcSoundType.LostWallet);

    bool Mouthed(IHasVoice speaker, bool hasSpoken)
    {
        if (hasSpoken)
            speaker.MoveLips(busyUntil - Clock.Time);
        return hasSpoken;
    }

    bool TryRemark(ENpcVoiceGender gender, NpcVoiceProfileSO? profile)
    {
        var isOpposite = (gender == ENpcVoiceGender.Female) == (SoundManager.PlayerGender == EPlayerGender.Male);
        return isOpposite && !IsChannelBusy && Chance.Value <= ProximityChance
            && TrySpeak(ENpcSoundType.PassBy, gender, profile);
    }

    bool TryReply(ENpcSoundType type, ENpcVoiceGender gender, NpcVoiceProfileSO? profile)
    {
        if (type is ENpcSoundType.None or ENpcSoundType.PassBy || (IsChannelBusy && type != ENpcSoundType.Coffee))
            return false;
        return (profile is not null || IsAlwaysSpoken(type) || Chance.Value <= interactionChance)
            && TrySpeak(type, gender, profile);
    }

    bool TrySpeak(ENpcSoundType type, ENpcVoiceGender gender, NpcVoiceProfileSO? profile)
    {
        float share = SoundManager.Instance.IsAnnouncing && IsSmallTalk(type) ? 0 : 1;
        if (profile is not null)
            return profile.GetEntry(type) is { Clip: { } clip } entry && Speak(clip, share * entry.Volume, entry.Pitch);
        if (!sharedClips.TryGetValue((type, gender), out var clips))
            return false;

        var turn = turns.GetValueOrDefault(type);
        turns[type] = turn + 1;
        var sound = clips[turn % clips.Length];
        return Speak(sound.Clip, share * sound.Volume, sound.Pitch);
    }

    bool Speak(SoundClip clip, float volume, float pitch)
    {
        if (SoundManager.Instance.PlayClip(clip, volume, pitch, isVoice: true) is not null)
            ReserveVoiceChannel(clip.Length / Math.Max(pitch, LowestPitch));
        return true;
    }
}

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
