namespace Engine.Picture;

/// <summary>
/// The quality of play: the one that was chosen or, without a choice, the best that keeps the game fluent. Both are
/// remembered between runs.
/// </summary>
public sealed class QualityControl
{
    const string ChoiceKey = "PictureQuality", FoundKey = "FoundPictureQuality";
    const float SlowShare = 1.3f, LongestCounted = 0.25f, Patience = 1.5f;

    /// <summary>Seconds of fluent play after which the next better step is tried.</summary>
    const float Probation = 300;

    Quality automatic = Stored(FoundKey) ?? Quality.High;
    Quality? chosen = Stored(ChoiceKey);
    float slowSeconds, fluentSeconds;
    bool mayStepUp = true;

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
            Settle(Quality.High);
        }
    }

    /// <summary>Goes before the choice for this run only: from the command line.</summary>
    public Quality? Forced { get; set; }

    /// <summary>What frames are drawn at.</summary>
    public Quality Current => Forced ?? chosen ?? automatic;

    /// <summary>What frames may come to be drawn at, unless the player chooses otherwise.</summary>
    public (Quality Least, Quality Best) Possible => (Forced ?? chosen) is { } only
        ? (only, only)
        : (Quality.Lowest, mayStepUp && automatic < Quality.High ? automatic + 1 : automatic);

    /// <summary>
    /// Takes the real length of a frame. Steps down after a slow stretch, but not for a single hitch. Steps up after a
    /// long fluent one, in case an earlier run was slow by accident, once, and only in a run that never was slow.
    /// </summary>
    public void Measure(float seconds)
    {
        // Frames that load a scene are long on any machine, and say nothing about the picture.
        if ((Forced ?? chosen) is not null || World.Current.Scenes.IsLoading) return;

        var isSlow = seconds * Math.Min(World.Current.FrameRate, World.UsualFrameRate) > SlowShare;
        slowSeconds = MathF.Max(0, slowSeconds + (isSlow ? MathF.Min(seconds, LongestCounted) : -2 * seconds));
        fluentSeconds += isSlow ? 0 : seconds;
        if (slowSeconds >= Patience)
        {
            mayStepUp = false;
            if (automatic == Quality.Lowest) return;
            Settle(automatic - 1);
            Log.Info($"Frames take {seconds * 1000:0} ms; the picture's quality steps down to {automatic}.");
        }
        else if (fluentSeconds >= Probation && mayStepUp && automatic < Quality.High)
        {
            mayStepUp = false;
            Settle(automatic + 1);
            Log.Info($"Play is fluent; the picture's quality steps up to {automatic}.");
        }
    }

    static Quality? Stored(string key) =>
        Enum.TryParse(Preferences.GetString(key), out Quality stored) && Enum.IsDefined(stored) ? stored : null;

    void Settle(Quality found)
    {
        (automatic, slowSeconds, fluentSeconds) = (found, 0, 0);
        Preferences.SetString(FoundKey, found.ToString());
    }
}
