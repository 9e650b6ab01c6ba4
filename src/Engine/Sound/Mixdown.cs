namespace Engine.Sound;

/// <summary>
/// Adds up what plays into one stereo signal. A sound device calls <see cref="Render"/> from its own thread, so a
/// slow frame never tears a sound; a test calls it after each step and gets the very samples a player would hear.
/// </summary>
/// <param name="waitsForClips">Decode clips on the spot, so that equal runs sound equal.</param>
public sealed class Mixdown(bool waitsForClips = false)
{
    public const int SampleRate = 44100;

    /// <summary>Half volume, where every slider starts, would be too soft beside other programs.</summary>
    public const float Boost = 1.41f;

    internal const int GroupCount = 2;

    const float Ceiling = 0.98f;
    const float RecoveryPerFrame = 1 / (0.4f * SampleRate);

    readonly Lock guard = new();
    readonly List<Playback> playbacks = [];
    readonly float[] groupGains = new float[GroupCount];
    bool isPaused;
    float limiterGain = 1;

    /// <summary>Fills <paramref name="stereo"/>, left and right in turn, with what is heard next.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        lock (guard)
        {
            foreach (var playback in playbacks)
                if (!isPaused || playback.Source.IgnoresPause)
                    playback.AddTo(stereo, groupGains[(int)playback.Source.Group]);
            playbacks.RemoveAll(static playback => playback.IsOver);
        }
        Limit(stereo);
    }

    internal Playback Add(SoundSource source)
    {
        if (waitsForClips)
            source.Clip.Decode();
        else
            source.Clip.DecodeInBackground();

        var playback = new Playback(source);
        lock (guard)
            playbacks.Add(playback);
        return playback;
    }

    internal void Configure(ReadOnlySpan<float> levels, bool paused)
    {
        lock (guard)
        {
            isPaused = paused;
            for (var group = 0; group < GroupCount; group++)
                groupGains[group] = Boost * Mixer.ToVolume(levels[group]);
        }
    }

    /// <summary>Turns the whole down for a moment when loud sounds coincide, which is kinder than clipping.</summary>
    void Limit(Span<float> stereo)
    {
        for (var at = 0; at < stereo.Length; at += 2)
        {
            var peak = Math.Max(Math.Abs(stereo[at]), Math.Abs(stereo[at + 1]));
            limiterGain = Math.Min(limiterGain + RecoveryPerFrame, peak > Ceiling ? Ceiling / peak : 1);
            stereo[at] *= limiterGain;
            stereo[at + 1] *= limiterGain;
        }
    }
}
