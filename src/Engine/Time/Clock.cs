namespace Engine;

/// <summary>The clocks of the current world, in seconds.</summary>
public static class Clock
{
    /// <summary>Game time: it follows <see cref="Scale"/> and stands still while the world is suspended.</summary>
    public static float Time => (float)Now.Game;

    /// <summary>The game time of this frame.</summary>
    public static float Delta => Now.Delta;

    /// <summary>The sum of all frame times, whatever the scale.</summary>
    public static float UnscaledTime => (float)Now.Unscaled;

    public static float UnscaledDelta => Now.UnscaledDelta;

    /// <summary>Time since the start; unlike the others it also counts what a very long frame cuts off.</summary>
    public static float RealTime => (float)Now.Real;

    public static DateTime UtcNow => World.Current.Options.StartsAt?.AddSeconds(Now.Real) ?? DateTime.UtcNow;

    /// <summary>How fast game time runs, from the next frame on. At 0, steps go on with a delta of 0.</summary>
    public static float Scale
    {
        get => Now.Scale;
        set => Now.Scale = Math.Max(0, value);
    }

    public static int Frame => Now.Frame;

    static Clocks Now => World.Current.Clocks;
}

/// <summary>The state behind <see cref="Clock"/>. Sums are doubles, or an hour of frames would drift.</summary>
sealed class Clocks
{
    /// <summary>After a hitch the game is late rather than letting anybody leap through a wall.</summary>
    const float LongestFrame = 1f / 3;

    /// <summary>For the same reason, fast time on a slow machine is not as fast as was asked for.</summary>
    const float LongestHurriedStep = 0.1f;

    public double Game, Unscaled, Real;
    public float Delta, UnscaledDelta, Scale = 1;
    public int Frame;

    public void Advance(float seconds, bool isSuspended)
    {
        Frame++;
        UnscaledDelta = Math.Min(seconds, LongestFrame);
        Delta = isSuspended ? 0 : Math.Min(UnscaledDelta * Scale, Math.Max(UnscaledDelta, LongestHurriedStep));
        Real += seconds;
        Unscaled += UnscaledDelta;
        Game += Delta;
    }
}
