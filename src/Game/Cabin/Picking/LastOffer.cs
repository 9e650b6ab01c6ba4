namespace Sunmerra.Cabin;

/// <summary>
/// What a prompt last said that its key would do. Somebody may sway into the crosshair between prompt and key: a press
/// that comes to nothing there still does what the player has read, if that is still possible.
/// </summary>
/// <param name="isOffered">Whether the key would do something to the target.</param>
sealed class LastOffer(Func<bool> isOffered)
{
    /// <summary>Seconds for which it holds.</summary>
    const float Lasting = 0.2f;

    (BaseObject? Target, float Time) last;

    /// <summary>Notes the offer in every frame, and goes back to it for a press that the target refuses.</summary>
    public void Follow(Key key)
    {
        var hands = Interactor.Instance;
        if (isOffered())
        {
            last = (hands.Current, Clock.UnscaledTime);
            return;
        }
        if (!Input.WasPressed(key) || InputLocks.IsLocked(Controls.Hands)) return;
        if (!last.Target.IsAlive() || Clock.UnscaledTime > last.Time + Lasting) return;

        var aimedAt = hands.Current;
        hands.SetTarget(last.Target);
        if (!isOffered()) hands.SetTarget(aimedAt);
    }
}
