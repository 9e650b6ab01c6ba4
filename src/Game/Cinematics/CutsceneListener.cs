using Engine.Timelines;

namespace Sunmerra.Cinematics;

/// <summary>
/// Ends a cinematic exactly once: when its time is up or when the player skips it, whichever comes first.
/// </summary>
public abstract class CutsceneListener : Component
{
    /// <summary>Plays the cinematic.</summary>
    [Child(".")] protected Director Director { get; private set; } = null!;

    bool isFinished;

    /// <summary>Stops the cinematic and goes on with the game.</summary>
    public void Skip()
    {
        if (isFinished) return;
        isFinished = true;
        Director.Stop();
        Finish(wasSkipped: true);
    }

    /// <summary>The cinematic has run its course.</summary>
    protected void OnTimelineFinished()
    {
        if (isFinished) return;
        isFinished = true;
        Finish(wasSkipped: false);
    }

    /// <summary>Hands control to whatever comes next.</summary>
    protected abstract void Finish(bool wasSkipped);

    protected override void OnEnable() => HoldToSkipUI.OnSkipRequested.Listen(WhileEnabled, Skip);
}
