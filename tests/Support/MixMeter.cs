using Engine.Sound;
using Sunmerra.Core;

namespace Tests;

/// <summary>Weighs each spoken line, while it has the floor, against everything else that plays.</summary>
public sealed class MixMeter : WorldSystem
{
    // Words are told apart by what lies between these frequencies; a rumble below them masks little.
    const float LowestHertz = 300, HighestHertz = 4000;
    const float WindowSeconds = 0.05f;

    readonly Dictionary<SoundClip, float[]> powers = [];
    readonly Dictionary<SoundSource, Line> lines = [];
    readonly HashSet<SoundSource> known = [];
    float secondsOfSpeech, secondsOfTwo;

    public override Phase Phase => Phase.Sound;

    /// <summary>Every line spoken so far, in order.</summary>
    public IReadOnlyCollection<Line> Lines => lines.Values;

    /// <summary>Everything that was played so far, with the second at which it began.</summary>
    public List<(SoundSource Source, float Second)> Starts { get; } = [];

    /// <summary>The share of all speaking in which two voices are heard at once.</summary>
    public float ShareOfTwoAtOnce => secondsOfTwo / secondsOfSpeech;

    /// <summary>How often a sound was played, whichever variant.</summary>
    public int CountOf(ESoundType type) => Starts.Count(start => start.Source.Clip.Name.Split('_')[0] == type.ToString());

    /// <summary>Starts measuring the current world.</summary>
    public static MixMeter Start() => World.Local<MixMeter>();

    public override void Step()
    {
        var playing = Mixer.Playing.Where(source => source.Time >= 0).ToList();
        Starts.AddRange(playing.Where(known.Add).Select(source => (source, Clock.UnscaledTime)));
        if (Mixer.Speaker is not { } voice)
            return;
        if (!lines.TryGetValue(voice, out var line))
            lines[voice] = line = new Line(voice, Clock.UnscaledTime);
        secondsOfSpeech += Clock.UnscaledDelta;
        if (playing.Count(source => source is { IsSpeech: true, Gain: > 0 }) > 1)
            secondsOfTwo += Clock.UnscaledDelta;
        line.Power += PowerOf(voice);
        line.SecondsOnTheFloor += Clock.UnscaledDelta;
        foreach (var other in playing.Where(other => other != voice))
            line.Rivals[other.Clip.Name] = line.Rivals.GetValueOrDefault(other.Clip.Name) + PowerOf(other);
    }

    static float[] MeasureSpeechBand(SoundClip clip)
    {
        clip.Decode();
        var (channels, rate, frames) = clip.Format;
        var window = (int)(WindowSeconds * rate);
        var filter = new BandPass(LowestHertz, HighestHertz, rate);
        var windows = new float[frames / window + 1];
        for (var frame = 0; frame < frames; frame++)
        {
            var band = filter.Next(clip.Samples[frame * channels]);
            windows[frame / window] += band * band;
        }
        return windows;
    }

    float PowerOf(SoundSource source)
    {
        if (!powers.TryGetValue(source.Clip, out var windows))
            powers[source.Clip] = windows = MeasureSpeechBand(source.Clip);
        var window = Math.Min((int)(source.Time / WindowSeconds), windows.Length - 1);
        return windows[window] * source.Gain * source.Gain;
    }

    /// <summary>One spoken line.</summary>
    public sealed class Line(SoundSource source, float second)
    {
        public string Name => source.Clip.Name;

        public float Power { get; set; }

        public float SecondsOnTheFloor { get; set; }

        /// <summary>When it began.</summary>
        public float Second => second;

        /// <summary>The share of it that nobody talked over.</summary>
        public float Share => SecondsOnTheFloor / source.Duration;

        /// <summary>The power of everything else during it, by clip.</summary>
        public Dictionary<string, float> Rivals { get; } = [];

        /// <summary>Decibels by which it stands over everything else.</summary>
        public float Margin => 10 * MathF.Log10(Power / Rivals.Values.Sum());

        public bool WasCutOff => !source.IsPlaying && source.Time < source.Clip.Length - 0.1f;

        public override string ToString() =>
            $"{second,6:0.0} s  {Name,-28}{Share,6:P0}{Margin,5:0.0} dB over {string.Join(", ", LoudestRivals)}"
            + (WasCutOff ? ", cut off" : "");

        IEnumerable<string> LoudestRivals =>
            Rivals.OrderByDescending(rival => rival.Value).Take(2).Select(rival => rival.Key);
    }
}
