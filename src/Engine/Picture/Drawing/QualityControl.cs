namespace Engine.Picture;

/// <summary>
/// The quality of play: the one that was chosen or, without a choice, the best that keeps the game fluent.
/// </summary>
public sealed class QualityControl
{
    const string ChoiceKey = "PictureQuality";
    const float SlowShare = 1.3f, LongestCounted = 0.25f, Patience = 1.5f;

    Quality automatic = Quality.High;
    Quality? chosen = Enum.TryParse(Preferences.GetString(ChoiceKey), out Quality stored) ? stored : null;
    float slowSeconds;

    /// <summary>The world's one.</summary>
    public static QualityControl Instance => World.Local<QualityControl>();

    /// <summary>What the player has set, remembered between runs; none leaves it to the game.</summary>
    public Quality? Chosen
    {
        get => chosen;
        set
        {
            (chosen, automatic, slowSeconds) = (value, Quality.High, 0);
            Preferences.SetString(ChoiceKey, value?.ToString() ?? "");
        }
    }

    /// <summary>Goes before the choice for this run only: from the command line.</summary>
    public Quality? Forced { get; set; }

    /// <summary>What frames are drawn at.</summary>
    public Quality Current => Forced ?? chosen ?? automatic;

    /// <summary>
    /// Takes the real length of a frame. Steps down after a slow stretch, but not for a single hitch.
    /// </summary>
    public void Measure(float seconds)
    {
        if ((Forced ?? chosen) is not null || automatic == Quality.Lowest) return;

        // Frames that load a scene are long on any machine, and say nothing about the picture.
        if (World.Current.Scenes.IsLoading) return;

        var isSlow = seconds * Math.Min(World.Current.FrameRate, World.UsualFrameRate) > SlowShare;
        var change = isSlow ? MathF.Min(seconds, LongestCounted) : -2 * seconds;
        slowSeconds = MathF.Max(0, slowSeconds + change);
        if (slowSeconds < Patience) return;

        (automatic, slowSeconds) = (automatic - 1, 0);
        Log.Info($"Frames take {seconds * 1000:0} ms; the picture's quality steps down to {automatic}.");
    }
}
