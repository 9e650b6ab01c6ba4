namespace Engine.Sound;

/// <summary>
/// Keeps the time of all playing sources, the levels of the groups and the global pause, and turns everything down
/// for whoever began to speak last.
/// </summary>
public sealed class Mixer : WorldSystem
{
    /// <summary>The level, in decibels, at which a group is silent.</summary>
    public const float Silence = -80;

    const float GainUnderSpeech = 0.45f, GainOfInterruptedSpeech = 0.5f;

    // Quick enough for the first syllable; slow enough that an ambience does not pump between two lines.
    const float DuckingPerSecond = 10, RecoveryPerSecond = 0.5f, SpeechRecoveryPerSecond = 5;

    readonly List<SoundSource> playing = [];
    readonly float[] levels = new float[Mixdown.GroupCount];
    Mixdown? output;
    bool isPaused;
    int holds;

    public override Phase Phase => Phase.Sound;

    /// <summary>While set or held, sources keep their position and are not heard, but those that ignore it.</summary>
    public static bool Paused
    {
        get => Current.IsStill;
        set => Current.isPaused = value;
    }

    /// <summary>The sources that play now, oldest first.</summary>
    public static IEnumerable<SoundSource> Playing => Current.playing.Where(source => source.IsPlaying);

    /// <summary>The source to which all others give way, if anybody speaks.</summary>
    public static SoundSource? Speaker => Current.LatestSpeech;

    SoundSource? LatestSpeech =>
        playing.FindLast(static source => source is { IsSpeech: true, IsPlaying: true, Time: >= 0, Volume: > 0 });

    bool IsStill => isPaused || holds > 0;

    static Mixer Current => World.Local<Mixer>();

    /// <summary>Pauses until the result is disposed, whoever sets or clears <see cref="Paused"/> meanwhile.</summary>
    public static IDisposable Hold()
    {
        var mixer = Current;
        mixer.holds++;
        return new Scope().Add(() => mixer.holds--);
    }

    /// <summary>The level of a group in decibels.</summary>
    public static float GetLevel(SoundGroup group) => Current.levels[(int)group];

    /// <summary>Sets the level of a group in decibels; it is heard at once.</summary>
    public static void SetLevel(SoundGroup group, float decibels)
    {
        Current.levels[(int)group] = decibels;
        Current.Publish();
    }

    /// <summary>The level of a linear volume: 1 is 0 dB, 0 is <see cref="Silence"/>.</summary>
    public static float ToDecibels(float volume) => volume <= 0 ? Silence : 20 * MathF.Log10(volume);

    /// <summary>The linear volume of a level.</summary>
    public static float ToVolume(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);

    /// <summary>Has a clip decoded ahead of its use. False when it is under way already or nobody listens.</summary>
    public static bool Preload(SoundClip clip) => Current.output is not null && clip.DecodeInBackground();

    /// <summary>Makes what plays from now on audible through <paramref name="mixdown"/>.</summary>
    public static void Listen(Mixdown mixdown)
    {
        Current.output = mixdown;
        Current.Publish();
    }

    public override void Step()
    {
        Publish();
        Advance(Clock.UnscaledDelta);
        playing.RemoveAll(static source => !source.IsPlaying);
    }

    internal void Begin(SoundSource source)
    {
        if (!playing.Contains(source))
            playing.Add(source);
        source.Ducking = DuckingOf(source, LatestSpeech);
        source.Playback = output?.Add(source);
    }

    static float DuckingOf(SoundSource source, SoundSource? speaker) =>
        speaker is null || speaker == source || source.HoldsItsGround || source.IgnoresPause ? 1
        : source.IsSpeech ? GainOfInterruptedSpeech
        : GainUnderSpeech;

    void Advance(float seconds)
    {
        var speaker = LatestSpeech;
        foreach (var source in playing)
        {
            if (!source.IsPlaying || (IsStill && !source.IgnoresPause))
                continue;
            var target = DuckingOf(source, speaker);
            var recovery = source.IsSpeech ? SpeechRecoveryPerSecond : RecoveryPerSecond;
            var pace = target < source.Ducking ? DuckingPerSecond : recovery;
            source.Ducking = Maths.MoveTowards(source.Ducking, target, pace * seconds);
            source.Advance(seconds);
        }
    }

    void Publish() => output?.Configure(levels, IsStill);
}
