using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.SafetyBriefing;

/// <summary>The player's part in a briefing: one target after another, slowed down, taught once and scored.</summary>
public sealed class BriefingTargets : Component
{
    const string Lesson = Consts.PlayerPrefKeys.Tutorials.SafetyBriefingQteHand;

    /// <summary>Units.</summary>
    [Authored] Vector2 qteDotSize = new(90, 90);

    /// <summary>Real seconds in which a target can be hit.</summary>
    [Authored(Min = 0.1)] float qteInputWindowDuration = 1.5f;

    /// <summary>The game's speed meanwhile.</summary>
    [Authored(Min = 0.01, Max = 1)] float qteSlowMoTimeScale = 0.5f;

    /// <summary>Real seconds of slowing down.</summary>
    [Authored(Min = 0)] float qteTimeScaleTweenDuration = 0.12f;

    /// <summary>What each target scores.</summary>
    [Authored] SatisfactionType qteSatisfactionType = SatisfactionType.SafetyBriefingQte;

    /// <summary>Whether the player's first briefing explains itself.</summary>
    [Authored] bool showHandTutorialOnFirstSequence = true;

    /// <summary>The explanation, shown from that briefing's first target to its end.</summary>
    [Authored] SceneObject? qteSequenceTutorialPanel;

    /// <summary>What the hand beside its targets does.</summary>
    [Authored] TutorialHandAnimationType handAnimationType;

    /// <summary>Units from the target to that hand.</summary>
    [Authored] Vector2 handTutorialOffset = new(10, 10);

    IReadOnlyList<SceneObject> steps = [];
    int nextStep;
    bool isTeaching, hasWarnedOfLesson;

    /// <summary>Starts on a briefing's steps. Disposing the answer takes the explanation away.</summary>
    public Scope Begin(IReadOnlyList<SceneObject> qteSteps)
    {
        (steps, nextStep) = (qteSteps, 0);
        isTeaching =
            showHandTutorialOnFirstSequence && !SaveGameBridge.IsTutorialCompleted(Lesson);
        if (isTeaching && TutorialManager.Instance.GetOverlayUI() is null)
            WarnOnce("Safety Briefing hand tutorial is enabled but TutorialOverlayUI was not found in scene.");
        var briefing = new Scope();
        briefing.Add(() => qteSequenceTutorialPanel.IfAlive()?.SetActive(false));
        return briefing;
    }

    /// <summary>Shows the next target, and scores it once it is hit or gone.</summary>
    public async Task RunNext(CancellationToken token)
    {
        if (nextStep >= steps.Count)
        {
            Log.Warning("HostessBriefingQteStart event received but no more QTE steps are configured.");
            return;
        }
        var (isFirst, step) = (nextStep == 0, steps[nextStep++]);
        if (World.First<IBriefingDisplay>()?.HostessQteUI is not { } panel)
        {
            Log.Warning("HostessBriefingSequenceController could not find HostessQteUI. QTE step skipped.");
            await Wait.RealSeconds(qteInputWindowDuration, token);
            return;
        }

        await GameSpeed.EaseTo(qteSlowMoTimeScale, qteTimeScaleTweenDuration, this, token);
        if (ViewportPositionOf(step) is not { } viewport)
        {
            Log.Error("HostessBriefingSequenceController could not resolve QTE target viewport position.");
            Clock.Scale = 1;
            return;
        }

        using var hint = new Scope();
        if (isTeaching) Teach(panel.PlaceOf(viewport), hint);
        bool isHit = await panel.RunQteAsync(
            viewport, qteDotSize, qteInputWindowDuration, qteSlowMoTimeScale, isTeaching && isFirst, token);
        Score(isHit, panel);
    }

    /// <summary>The explanation has been seen to its end, and never comes again.</summary>
    public void MarkHandTutorialCompleted()
    {
        if (isTeaching) SaveGameBridge.MarkTutorialCompleted(Lesson);
    }

    static Vector2? ViewportPositionOf(SceneObject step) => Camera.Main?.ToScreen(step.Position) is { Z: > 0 } pixel
        ? Vector2.Clamp(pixel.AsVector2() / Screens.Size, Vector2.Zero, Vector2.One)
        : null;

    void Teach(Vector2 place, Scope hint)
    {
        if (qteSequenceTutorialPanel is null)
            WarnOnce("Safety Briefing QTE tutorial panel is enabled but qteSequenceTutorialPanel is not assigned.");
        qteSequenceTutorialPanel?.SetActive(true);
        var overlay = TutorialManager.Instance.GetOverlayUI();
        if (overlay is null)
            WarnOnce("Safety Briefing hand tutorial could not show because TutorialOverlayUI is null.");
        overlay?.ShowHandHint(handAnimationType, place + handTutorialOffset);
        hint.Add(() => overlay?.HideHandHintImmediate());
    }

    void WarnOnce(string message)
    {
        if (!hasWarnedOfLesson) Log.Warning(message);
        hasWarnedOfLesson = true;
    }

    void Score(bool isHit, HostessQteUI panel)
    {
        if (isHit) ESoundType.SafetyBriefingSuccess.Play();
        if (panel.TryGetLastSuccessScreenPosition(out var hit)) IPointsDisplay.Current?.SetNextStartScreenPosition(hit);

        var points = SatisfactionManager.Instance;
        int worth = Math.Abs(points.GetSatisfactionValue(qteSatisfactionType));
        if (worth == 0)
            Log.Warning($"Satisfaction value for {qteSatisfactionType} is 0. Configure it in SatisfactionSettings.");
        else
            FlightScore.Current.AddAmount(
                isHit ? worth : -points.GetMissPenaltyMagnitude(qteSatisfactionType), qteSatisfactionType);
    }
}
