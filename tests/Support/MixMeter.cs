using Engine.Sound;
using Sunmerra.Core;

namespace Tests;

/// <summary>Weighs each spoken line, while it has the floor, against everything else that plays.</summary>
public sealed class MixMeter : WorldSystem
{
    // Words are told apart by what lies between these frequencies; a rumble below them masks little.
    const float LowestHertz = 300, HighestHertz = 4000;
    const float WindowSeconds = 0.05f;

    const string Attendant = "Attendant, loudspeakers";

    /// <summary>Of a line that nobody talked over, give or take a frame.</summary>
    const float WholeShare = 0.95f;

    readonly Dictionary<SoundClip, float[]> powers = [];
    readonly Dictionary<SoundSource, Line> lines = [];
    readonly HashSet<SoundSource> known = [];
    readonly Dictionary<string, float> secondsOfPairs = [];
    float secondsOfSpeech;

    public override Phase Phase => Phase.Sound;

    /// <summary>Every line spoken so far, in order.</summary>
    public IReadOnlyCollection<Line> Lines => lines.Values;

    /// <summary>Everything that was played so far, with the second at which it began.</summary>
    public List<(SoundSource Source, float Second)> Starts { get; } = [];

    /// <summary>The share of all speaking in which two voices are heard at once.</summary>
    public float ShareOfTwoAtOnce => secondsOfPairs.Values.Sum() / secondsOfSpeech;

    /// <summary>How often the plain touch was heard, which tells nothing of what was touched.</summary>
    public int PlainNotes => Starts.Count(static start =>
        start.Source.Clip.Name.StartsWith(nameof(ESoundType.Interact)) && start.Source.Volume > 0);

    /// <summary>What the attendant said over the loudspeakers.</summary>
    public IEnumerable<Line> Calls => Lines.Where(line => line.Speaker == Attendant);

    /// <summary>Those that began when she had hung up, because somebody else was speaking.</summary>
    public IEnumerable<Line> CallsAfterHangingUp => Calls.Where(call => Starts
        .Last(start => start.Second < call.Second && start.Source.Clip.Name.StartsWith("Phone"))
        .Source.Clip.Name.StartsWith(nameof(ESoundType.PhoneRelease)));

    /// <summary>Who talked over whom, and how far each kind of speaker stands over the hum.</summary>
    public IEnumerable<string> Figures =>
    [
        $"Two voices at once: {ShareOfTwoAtOnce:P1} of {secondsOfSpeech:0} s of speech",
        .. secondsOfPairs.OrderByDescending(pair => pair.Value).Select(pair => $"  {pair.Value:0.0} s  {pair.Key}"),
        .. Lines.Where(line => line.Share > WholeShare).GroupBy(line => line.Speaker).Select(group =>
            $"{group.Key}: {group.Min(line => line.OverHum):0.0} to {group.Max(line => line.OverHum):0.0} dB over the "
            + $"hum, {group.Average(line => line.OverHum):0.0} on average of {group.Count()}"),
        $"The plain note: {PlainNotes}",
        $"Calls of the attendant: {Calls.Count()}",
        .. CallsAfterHangingUp.Select(call => $"  after hanging up: {call}"),
    ];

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
        var voices = playing.Where(source => source is { IsSpeech: true, Gain: > 0 }).ToList();
        if (voices.Count > 1)
        {
            var pair = string.Join(" under ", voices.Select(source => source.Clip.Name));
            secondsOfPairs[pair] = secondsOfPairs.GetValueOrDefault(pair) + Clock.UnscaledDelta;
        }
        line.Power += PowerOf(voice);
        line.SecondsOnTheFloor += Clock.UnscaledDelta;
        foreach (var other in playing.Where(other => other != voice))
            line.Rivals[other.Clip.Name] = line.Rivals.GetValueOrDefault(other.Clip.Name) + PowerOf(other);
        line.HumPower += playing.Where(IsHum).Sum(hum => PowersOf(hum.Clip).Average() * hum.Gain * hum.Gain);
    }

    static bool IsHum(SoundSource source) =>
        source.Clip.Name is nameof(ESoundType.AirportPublicAmbience) or nameof(ESoundType.AirplaneInteriorAmbience);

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

    float[] PowersOf(SoundClip clip) =>
        powers.TryGetValue(clip, out var windows) ? windows : powers[clip] = MeasureSpeechBand(clip);

    float PowerOf(SoundSource source)
    {
        var windows = PowersOf(source.Clip);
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

        /// <summary>Decibels by which it stands over the steady hum of the place.</summary>
        public float OverHum => 10 * MathF.Log10(Power / HumPower);

        /// <summary>The power that the hum has on average, as loud as it is during the line.</summary>
        public float HumPower { get; set; }

        /// <summary>What kind of person says it.</summary>
        public string Speaker => Name.Split('/', '_') switch
        {
            ["Npc", ..] => "Guests",
            [var kind, ..] when Enum.TryParse(kind, out ESoundType type) && type.IsExclusiveCrewVoice() =>
                type.IsHostessVoice() ? Attendant : "Captain",
            _ => "Attendant, face to face",
        };

        public bool WasCutOff => !source.IsPlaying && source.Time < source.Clip.Length - 0.1f;

        public override string ToString() =>
            $"{second,6:0.0} s  {Name,-28}{Share,6:P0}{Margin,5:0.0} dB over {string.Join(", ", LoudestRivals)}"
            + (WasCutOff ? ", cut off" : "");

        IEnumerable<string> LoudestRivals =>
            Rivals.OrderByDescending(rival => rival.Value).Take(2).Select(rival => rival.Key);
    }
}
