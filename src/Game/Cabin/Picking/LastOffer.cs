namespace Sunmerra.Cabin;

/// <summary>
/// What a prompt's key would do to the target, and did just now. Somebody may sway into the crosshair between prompt and
/// key: a press that comes to nothing there still does what the player has read, if that is still possible.
/// </summary>
/// <param name="find">What the key would do.</param>
/// <param name="works">Whether that is anything.</param>
sealed class LastOffer<T>(Func<T> find, Func<T, bool> works)
{
    /// <summary>Seconds for which it holds.</summary>
    const float Lasting = 0.2f;

    (BaseObject? Target, float Time) last;

    /// <summary>To be asked in every frame. For a press that the target refuses, it goes back to the last one.</summary>
    public T Find(Key key)
    {
        var (hands, now) = (Interactor.Instance, find());
        if (works(now)) last = (hands.Current, Clock.UnscaledTime);
        else if (Input.WasPressed(key) && !InputLocks.IsLocked(Controls.Hands)
            && last.Target.IsAlive() && Clock.UnscaledTime <= last.Time + Lasting)
        {
            var aimedAt = hands.Current;
            hands.SetTarget(last.Target);
            if (find() is var former && works(former)) return former;
            hands.SetTarget(aimedAt);
        }
        return now;
    }
}
