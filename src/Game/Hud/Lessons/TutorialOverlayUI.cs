using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>
/// The popup that teaches walking and looking. It also ends the select steps of every tutorial, on any press.
/// </summary>
[Order(-99)] // Before the hands, which take the key presses that they act on.
public sealed class TutorialOverlayUI : Component, ILessonPopup
{
    /// <summary>Real seconds in which nobody has read a step yet, so that no press ends it.</summary>
    public const float UnreadSeconds = 1;

    static readonly Vector2 LeftSideAnchor = new(0, 0.5f), RightSideAnchor = new(1, 0.5f);
    static readonly Vector2 LeftSidePosition = new(50, 32), RightSidePosition = new(0, 32), RoomForSticks = new(0, 64);

    /// <summary>The popup. Nothing on it is touchable, so presses reach what lies beneath.</summary>
    [Child] Element tutorialBg = null!;

    [Child] Label tutorialNameText = null!;
    [Child] Label tutorialDescriptionText = null!;
    [Child] SceneObject stepDots = null!;
    [Child] Element handHint = null!;

    /// <summary>Its children are the demonstrations, by name; one is active at a time.</summary>
    [Child] SceneObject demonstrations = null!;

    /// <summary>The demonstration of a move step.</summary>
    [Authored] string moveStateName = "MoveJoystick";

    /// <summary>The demonstration of a look step.</summary>
    [Authored] string lookStateName = "LookDrag";

    /// <summary>The same two for a player who has the on-screen sticks on.</summary>
    [Authored] string moveStickStateName = "MoveStick", lookStickStateName = "LookStick";

    /// <summary>The demonstration of a select step.</summary>
    [Authored] string selectStateName = "SelectTap";

    /// <summary>Shown when nothing is demonstrated.</summary>
    [Authored] string idleStateName = "Empty";

    TutorialManager? tutorials;
    TutorialStepDefinition? shownStep;

    /// <summary>From when a press ends the latest select step.</summary>
    float? awaitsSelectFrom;

    /// <summary>The latest frame in which a panel was open.</summary>
    int? lastCovered;

    static bool UsesSticks => SaveGameBridge.Data?.JoystickEnabled == 1;

    /// <summary>The keys that act in the cabin or on screens count as a press too.</summary>
    static bool WasSelectPressed =>
        Input.Pointer.Phase == PointerPhase.Began
            && World.First<UICanvasControllerInput>()?.IsAt(Input.Pointer.Position) != true
        || Input.WasPressed(GameKeys.Take) || Input.WasPressed(GameKeys.Give)
        || Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space);

    /// <summary>A step's words, for the controls that the player has chosen.</summary>
    public static string DescriptionOf(TutorialStepDefinition? step) =>
        UsesSticks && step?.StickDescription is [_, ..] forSticks ? forSticks : step?.Description ?? "";

    public void Bind(TutorialManager manager)
    {
        if (tutorials == manager) return;
        Unbind();
        tutorials = manager;
        manager.BlockingTutorialStarted += OnStarted;
        manager.BlockingTutorialStepShown += OnStepShown;
        manager.InlineTutorialStepShown += AwaitSelect;
    }

    public void ShowTutorialPopup()
    {
        tutorialBg.Object.SetActive(true);
        StopCurrentStepAnimation();
    }

    public void PrepareForBlockingTutorial() => ShowTutorialPopup();

    public void HideTutorialPopup()
    {
        shownStep = null;
        StopCurrentStepAnimation();
        ApplyPopupSide(isLookAround: false);
        tutorialBg.Object.SetActive(false);
    }

    /// <summary>Ends the demonstration; the step's words stay.</summary>
    public void StopCurrentStepAnimation() => Demonstrate(idleStateName);

    public void ShowHandHint(TutorialHandAnimationType animationType, Vector2 anchoredPosition)
    {
        handHint.Position = anchoredPosition;
        handHint.Object.SetActive(animationType == TutorialHandAnimationType.SelectTap);
    }

    public void HideHandHintImmediate() => handHint.Object.SetActive(false);

    public override void Check(Problems problems)
    {
        string[] names =
            [moveStateName, lookStateName, moveStickStateName, lookStickStateName, selectStateName, idleStateName];
        foreach (var name in names)
            problems.Require(demonstrations.Find(name) is not null, nameof(demonstrations), $"has no child '{name}'");
    }

    protected override void OnStart()
    {
        TutorialManager.Instance.GetOverlayUI();
        EventManager.Subscribe<JoystickEnabledEvent>(_ => Teach(), WhileAlive);
    }

    protected override void OnDisable() => Unbind();

    protected override void Step()
    {
        // Neither the press that finished the last task nor one meant for an open panel may dismiss a lesson.
        if (Screens.TopModal is not null) lastCovered = Clock.Frame;
        if (Clock.Frame <= lastCovered + 1) return;
        if (!(Clock.RealTime >= awaitsSelectFrom) || !WasSelectPressed) return;
        awaitsSelectFrom = null;
        tutorials?.ReportStepCompleted(TutorialStepType.SelectInput);
    }

    void Unbind()
    {
        if (tutorials is null) return;
        tutorials.BlockingTutorialStarted -= OnStarted;
        tutorials.BlockingTutorialStepShown -= OnStepShown;
        tutorials.InlineTutorialStepShown -= AwaitSelect;
        tutorials = null;
    }

    void OnStarted(TutorialDefinition definition)
    {
        if (definition.IsIngamePopupTutorial) ShowTutorialPopup();
    }

    void OnStepShown(TutorialDefinition definition, TutorialStepDefinition step, int index, int count)
    {
        AwaitSelect(definition, step);
        if (!definition.IsIngamePopupTutorial) return;

        ShowTutorialPopup();
        shownStep = step;
        ShowDots(index, count);
        Teach();
    }

    /// <summary>Shows the step's words and its demonstration, for the controls that the player has chosen.</summary>
    void Teach()
    {
        if (shownStep is not { } step) return;
        ApplyPopupSide(step.StepType == TutorialStepType.LookInput);
        tutorialNameText.Text = step.Title;
        tutorialDescriptionText.Text = DescriptionOf(step);
        Demonstrate(step.StepType switch
        {
            TutorialStepType.MoveInput => UsesSticks ? moveStickStateName : moveStateName,
            TutorialStepType.LookInput => UsesSticks ? lookStickStateName : lookStateName,
            TutorialStepType.SelectInput => selectStateName,
            _ => idleStateName,
        });
    }

    void AwaitSelect(TutorialDefinition definition, TutorialStepDefinition step)
    {
        if (step.StepType == TutorialStepType.SelectInput) awaitsSelectFrom = Clock.RealTime + UnreadSeconds;
    }

    void ApplyPopupSide(bool isLookAround)
    {
        tutorialBg.Anchor = tutorialBg.Pivot = isLookAround ? LeftSideAnchor : RightSideAnchor;
        tutorialBg.Position = (isLookAround ? LeftSidePosition : RightSidePosition)
            - (UsesSticks ? RoomForSticks : Vector2.Zero);
    }

    void ShowDots(int current, int count)
    {
        while (stepDots.Children.Count < count) stepDots.Children[0].Clone(stepDots);
        foreach (var (index, dot) in stepDots.Children.Index())
        {
            dot.SetActive(index < count);
            dot.Require<Element>().SetClass("current-dot", index == current);
        }
    }

    void Demonstrate(string name)
    {
        foreach (var demonstration in demonstrations.Children) demonstration.SetActive(demonstration.Name == name);
    }
}
