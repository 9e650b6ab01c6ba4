using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Explains the screen at the mirror. Leaving early brings it back from its first step.</summary>
public sealed class CharacterPanelTutorialController : RoomTour
{
    /// <summary>The tour.</summary>
    [Authored] CharacterPanelTutorialConfigSO tutorialConfig = null!;

    [Child(".")] CharacterPanelController host = null!;

    protected override IEnumerable<TutorialStep> AuthoredSteps => tutorialConfig.Steps;

    protected override void OnEnable()
    {
        base.OnEnable();
        host.Opened.Listen(WhileEnabled, TryStartTutorial);
        host.BackPressed.Listen(WhileEnabled, () => NotifyStepConditionMet(TourKeys.MirrorReturn));
        host.Closed.Listen(WhileEnabled, Stop);
    }

    // These steps are not among those that the analytics count.
    protected override void OnStepEnded(TutorialStep step) { }

    void TryStartTutorial()
    {
        var isDue = tutorialConfig.Steps.Count > 0 && !SaveGameBridge.IsTutorialCompleted(tutorialConfig.TutorialId);
        if (isDue && Panel.Tour is null && !HasSeenEnough) Begin(tutorialConfig.TutorialId, tutorialConfig.Steps);
    }
}

/// <summary>The tour of the mirror.</summary>
public sealed class CharacterPanelTutorialConfigSO : Asset
{
    /// <summary>Stored when it is over.</summary>
    [Authored] public string TutorialId { get; init; } = Consts.PlayerPrefKeys.Tutorials.CharacterRoomMirrorCustomize;

    /// <summary>What the guide says.</summary>
    [Authored] public List<TutorialStep> Steps { get; init; } = [];
}
