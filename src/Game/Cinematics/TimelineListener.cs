using Engine.Sound;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>
/// Gives take-off and landing their sound and, at their end, stands the player up in the cabin again.
/// </summary>
public sealed class TimelineListener : CutsceneListener
{
    const float StartFadeDuration = 0.2f;

    /// <summary>The landing, not the take-off.</summary>
    [Authored] bool isLanding;

    /// <summary>Seconds of the fade to black at the end, and of the fade back into the cabin.</summary>
    [Authored(Min = 0)] float endFadeDuration = 0.2f;

    /// <summary>Seconds in which the sound dies away.</summary>
    [Authored(Min = 0)] float cinematicAudioFadeOut = 0.25f;

    SoundSource? cinematicAudio;

    protected override void OnStart()
    {
        IPlayerDisplay.Current?.FadeFromBlack(StartFadeDuration);
        Director.Stopped.Listen(WhileAlive, OnTimelineFinished);
        cinematicAudio = (isLanding ? ESoundType.CinematicLanding : ESoundType.CinematicTakeoff).Play();
    }

    protected override void OnDisable() => StopCinematicAudio();

    protected override void Finish(bool wasSkipped)
    {
        StopCinematicAudio();
        if (IPlayerDisplay.Current is not { } hud)
        {
            FinishCutsceneReturn();
            return;
        }

        // Timed here and not by the fade: another fade would replace that one, and the flight would wait for ever.
        hud.FadeToBlack(endFadeDuration);
        After(endFadeDuration, FinishCutsceneReturn).Unscaled();
    }

    void FinishCutsceneReturn()
    {
        CutsceneTask.GiveThePlayerBack(endFadeDuration);
        CutsceneTask.CompleteTask();
        SceneLoadManager.Instance.UnloadCutsceneScene(isLanding);
    }

    void StopCinematicAudio()
    {
        cinematicAudio?.FadeOutSound(cinematicAudioFadeOut);
        cinematicAudio = null;
    }
}
