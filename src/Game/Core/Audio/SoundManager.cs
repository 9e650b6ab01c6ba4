using Engine.Interface;
using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>
/// Plays all music, ambience, effects and voices by their type. Keep the source to stop a loop later.
/// </summary>
public sealed class SoundManager : PersistentSingleton<SoundManager>
{
    const float TrailOffSeconds = 0.3f, BreakOffSeconds = 0.08f;

    /// <summary>The content folder whose assets are the variants.</summary>
    [Authored] string folder = "sounds";

    readonly ActiveSounds active = new();
    readonly PressAnswers answers = new();
    SoundCatalogue catalogue = null!;
    CrewVoiceQueue announcements = null!;
    Backdrop backdrop = null!;
    SoundSource? attendantLine;

    /// <summary>How many sources are lent out: the loops, and whatever is heard just now.</summary>
    public int ActiveSourceCount => active.Count;

    /// <summary>Whether somebody speaks over the loudspeakers.</summary>
    public bool IsAnnouncing => announcements.Speaking is { IsPlaying: true };

    /// <summary>The gender that the attendant's voice has.</summary>
    internal static EPlayerGender PlayerGender => IPlayerRecord.Current?.Gender ?? EPlayerGender.Female;

    internal Dictionary<ESoundType, VariantSequence> Sequences { get; } = [];

    /// <summary>
    /// Plays a random variant, never the same twice in a row. An announcement waits for its turn; the result is then
    /// the one that speaks now.
    /// </summary>
    public SoundSource? PlaySound(ESoundType type)
    {
        if (!type.IsExclusiveCrewVoice())
            return PlaySoundDelayed(type, 0);
        return TryAnnounce(type, null) ? announcements.Speaking : null;
    }

    /// <summary>Plays a random variant after <paramref name="delay"/> seconds.</summary>
    public SoundSource? PlaySoundDelayed(ESoundType type, float delay) => Start(type, catalogue.Pick(type), delay);

    /// <summary>Plays the variants in the order of their names, one per call.</summary>
    public SoundSource? PlaySequential(ESoundType type) => Start(type, catalogue.NextInTurn(type), 0);

    /// <summary>Plays a bare clip once, as an effect.</summary>
    public SoundSource PlayClip(SoundClip clip, float volume = 1, float pitch = 1, bool isVoice = false)
    {
        var source = active.Start(new SoundSource(clip) { Volume = volume, Pitch = pitch, IsSpeech = isVoice });
        if (isVoice && volume > 0) answers.Hear(source, ESoundType.None);
        return source;
    }

    /// <summary>Plays a type and, if asked to, ends when it has been heard.</summary>
    public Task PlaySoundWithOptionalWaitAsync(ESoundType type, bool waitForClipToFinish)
    {
        if (!waitForClipToFinish)
        {
            PlaySound(type);
            return Task.CompletedTask;
        }
        return type.IsExclusiveCrewVoice() ? AnnounceAndWait(type) : PlayAndWait(type);
    }

    /// <summary>Seconds of the variant that a play might pick now; 0 when the type has none.</summary>
    public float GetClipLength(ESoundType type) => catalogue.Peek(type)?.Clip.Length ?? 0;

    /// <summary>Ends a sound at once. One that has ended already is ignored.</summary>
    public void StopSound(SoundSource? source) => active.Return(source);

    /// <summary>Fades a sound out from its present volume, then ends it.</summary>
    public void FadeOutAndReturnAudioSource(SoundSource? source, float duration) =>
        active.Fade(source, 0, duration, thenReturn: true);

    /// <summary>Stops the music and makes sure that an ambience plays.</summary>
    public void StartAmbience() => backdrop.StartAmbience();

    /// <summary>Stops the ambience and makes sure that the menu music plays.</summary>
    public void StartMainMenuMusic() => backdrop.StartMusic();

    /// <summary>Stops the music, and starts nothing in its place.</summary>
    public void StopMainMenuMusic() => backdrop.StopMusic();

    /// <summary>Blends from the present ambience to that of another place.</summary>
    public void CrossFadeAmbience(ESoundType type, float duration) => backdrop.CrossFade(type, duration);

    /// <summary>Sets the music's linear volume, 0 to 1.</summary>
    public void SetMusicVolume(float volume) => Mixer.SetLevel(SoundGroup.Music, Mixer.ToDecibels(volume));

    /// <summary>Sets the linear volume of everything but the music, 0 to 1.</summary>
    public void SetSfxVolume(float volume) => Mixer.SetLevel(SoundGroup.Effects, Mixer.ToDecibels(volume));

    /// <summary>Ends what must not follow the player out of a flight: announcements, sequences and the pause.</summary>
    public void LeaveFlight()
    {
        Mixer.Paused = false;
        announcements.Clear(TrailOffSeconds);
        foreach (var type in Sequences.Keys.ToArray())
            AtmosphereVariantSequencer.Stop(type, immediate: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;
        catalogue = new SoundCatalogue(Content.AssetsIn<SoundSO>(folder), () => PlayerGender);
        announcements = new CrewVoiceQueue(catalogue, active);
        backdrop = new Backdrop(catalogue, active, PlaySound);
        Screens.Clicked += PlayClick;
        WhileAlive.Add(() => Screens.Clicked -= PlayClick);
        PreloadAnnouncements().Forget();
    }

    protected override void Step()
    {
        if (Mixer.Paused)
            return;
        active.Advance(Clock.Delta);
        announcements.GiveWay(attendantLine is { IsPlaying: true });
        foreach (var (type, sequence) in Sequences)
            if (!sequence.Advance(Clock.UnscaledDelta))
                Sequences.Remove(type);
    }

    static void WarnOfMissing(ESoundType type) =>
        Log.Warning($"Sound of type {type} not found or has no clip assigned.");

    void PlayClick(Control control) => PlaySound(ESoundType.UIButtonClick);

    SoundSource? Start(ESoundType type, SoundSO? variant, float delay)
    {
        if (variant is null)
        {
            if (type != ESoundType.None)
                WarnOfMissing(type);
            return null;
        }

        var source = active.Start(variant.CreateSource(), delay);
        if (delay <= 0) answers.Hear(source, type);
        if (type.IsHostessVoice())
        {
            // The attendant has one mouth, however quickly the player turns to the next passenger.
            active.Fade(attendantLine, 0, BreakOffSeconds, thenReturn: true);
            attendantLine = source;
        }
        return source;
    }

    bool TryAnnounce(ESoundType type, Promise? ended)
    {
        if (!catalogue.Has(type))
        {
            WarnOfMissing(type);
            return false;
        }
        announcements.Request(type, ended);
        return true;
    }

    async Task AnnounceAndWait(ESoundType type)
    {
        var ended = new Promise();
        if (TryAnnounce(type, ended))
            await ended.Wait(Lifetime);
    }

    async Task PlayAndWait(ESoundType type)
    {
        if (PlaySound(type) is { } source)
            await Wait.Seconds(source.Duration, Lifetime);
    }

    async Task PreloadAnnouncements()
    {
        await Wait.NextFrame(Lifetime);
        foreach (var sound in catalogue.Announcements)
            if (Mixer.Preload(sound.Clip))
                await Wait.NextFrame(Lifetime);
    }

    // Nothing here calls what follows.

    /// <inheritdoc cref="StopSound"/>
    public void ReturnAudioSource(SoundSource? source) => active.Return(source);

    /// <summary>Turns every voice that speaks now down to nothing; they still take their time.</summary>
    public void SilenceActiveVoices() => active.SilenceVoices();
}
