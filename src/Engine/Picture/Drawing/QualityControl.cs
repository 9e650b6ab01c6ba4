namespace Engine.Picture;

/// <summary>
/// The quality of play: the one that was chosen or, without a choice, the best that keeps the game fluent. Both are
/// remembered between runs.
/// </summary>
public sealed class QualityControl
{
    const string ChoiceKey = "PictureQuality", FoundKey = "FoundPictureQuality";
    const float SlowShare = 1.3f, LongestCounted = 0.25f, Patience = 1.5f;

    /// <summary>The lowest step is blurred, so it waits for frames that are twice as long as they should be.</summary>
    const float BearableShare = 2;

    /// <summary>The share of a frame's time that a first start may fill: flights get fuller.</summary>
    const float FirstShare = 0.7f;

    /// <summary>Frames of a step that a first start times.</summary>
    const int FramesTimed = 8;

    Quality? found = Stored(FoundKey), chosen = Stored(ChoiceKey), tried;
    float slowSeconds, fluentSeconds;

    /// <summary>
    /// Seconds of fluent play after which the next better step is tried. They double with each try that fails, so a
    /// machine that was busy for a while soon plays as before, and a weak one is not disturbed all evening.
    /// </summary>
    float probation = 60;

    /// <summary>The world's one.</summary>
    public static QualityControl Instance => World.Local<QualityControl>();

    /// <summary>What the player has set; none leaves it to the game, which then searches anew from the best.</summary>
    public Quality? Chosen
    {
        get => chosen;
        set
        {
            chosen = value;
            Preferences.SetString(ChoiceKey, value?.ToString() ?? "");
            Settle(null);
        }
    }

    /// <summary>Goes before the choice for this run only: from the command line.</summary>
    public Quality? Forced { get; set; }

    /// <summary>What frames are drawn at.</summary>
    public Quality Current => Forced ?? chosen ?? Automatic;

    /// <summary>What frames may come to be drawn at, unless the player chooses otherwise.</summary>
    public (Quality Least, Quality Best) Possible =>
        (Forced ?? chosen) is { } only ? (only, only) : (Quality.Lowest, Ceiling);

    /// <summary>Without a graphics card, better steps only stutter, after a long wait for their shaders.</summary>
    static Quality Ceiling => GraphicsFacts.Current.IsSoftware ? Quality.Low : Quality.High;

    Quality Automatic => found ?? Ceiling;

    /// <summary>
    /// On a machine's first start, begins at the best step that keeps sixty frames a second. Go through it behind a
    /// loading screen, with what times a frame: after each it pauses, for some cards take long. The lowest step is never
    /// begun with, and without a graphics card nothing is gained by trying.
    /// </summary>
    public IEnumerable<Quality> Begin(Func<Quality, TimeSpan> timeOfFrame)
    {
        if ((Forced ?? chosen ?? found) is not null || GraphicsFacts.Current.IsSoftware) yield break;

        var (step, times) = (Ceiling, new TimeSpan[FramesTimed]);
        for (; step > Quality.Low; step--)
        {
            for (var frame = 0; frame < FramesTimed; frame++)
            {
                times[frame] = timeOfFrame(step);
                yield return step;
            }
            if (UsualOf(times).TotalSeconds * World.UsualFrameRate <= FirstShare) break;
        }
        Settle(step);
        EngineLog.Info($"The picture's quality begins at {step}.");
    }

    /// <summary>
    /// Takes the real length of a frame. Steps down after a slow stretch, but not for a single hitch, and up again after
    /// a longer fluent one.
    /// </summary>
    public void Measure(float seconds)
    {
        // Frames that load a scene are long on any machine, and say nothing about the picture.
        if ((Forced ?? chosen) is not null || World.Current.Scenes.IsLoading) return;

        var share = seconds * Math.Min(World.Current.FrameRate, World.UsualFrameRate);
        var isSlow = share > (Automatic == Quality.Low ? BearableShare : SlowShare);
        slowSeconds = MathF.Max(0, slowSeconds + (isSlow ? MathF.Min(seconds, LongestCounted) : -2 * seconds));
        fluentSeconds += share > SlowShare ? 0 : seconds;
        if (slowSeconds >= Patience)
        {
            if (Automatic == tried) probation *= 2;
            var lower = Automatic == Quality.Lowest ? Quality.Lowest : Automatic - 1;
            if (lower != Automatic)
                EngineLog.Info($"Frames take {seconds * 1000:0} ms; the picture's quality steps down to {lower}.");
            Settle(lower);
        }
        else if (fluentSeconds >= probation && Automatic < Ceiling)
        {
            Settle(tried = Automatic + 1);
            EngineLog.Info($"Play is fluent; the picture's quality steps up to {Automatic}.");
        }
    }

    /// <summary>The middle one, without the first: uploads and sleepy cards would spoil it.</summary>
    static TimeSpan UsualOf(TimeSpan[] times) => times.Skip(1).Order().ElementAt(times.Length / 2 - 1);

    static Quality? Stored(string key) =>
        Enum.TryParse(Preferences.GetString(key), out Quality stored) && Enum.IsDefined(stored) ? stored : null;

    void Settle(Quality? step)
    {
        (found, slowSeconds, fluentSeconds) = (step, 0, 0);
        Preferences.SetString(FoundKey, step?.ToString() ?? "");
    }
}
