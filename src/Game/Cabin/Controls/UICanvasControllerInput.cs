using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>Hands the on-screen controls to the player, and switches between them and the captured mouse.</summary>
public sealed class UICanvasControllerInput : Component
{
    /// <summary>From one side of the sticks' corner to the other, where there is room for the keys.</summary>
    static readonly Vector2 BesideSticks = new(390, 0);

    /// <summary>What the player wants.</summary>
    [Authored] FirstPersonInputs firstPersonInputs = null!;

    /// <summary>The keys for the hands, in the corner where a stick is.</summary>
    [Authored] Element prompts = null!;

    /// <summary>Holds all that shows only while the sticks are on.</summary>
    [Child] SceneObject sticks = null!;

    [Child] UIVirtualJoystick moveStick = null!;
    [Child] UIVirtualJoystick lookStick = null!;
    [Child] UIVirtualButton sprint = null!;
    [Child] UIVirtualTouchZone touchZone = null!;

    public void VirtualMoveInput(Vector2 move)
    {
        firstPersonInputs.MoveInput(move);
        if (move == Vector2.Zero) VirtualSprintInput(false);
    }

    public void VirtualLookInput(Vector2 look) => firstPersonInputs.LookInput(look);

    public void VirtualSprintInput(bool isDown)
    {
        firstPersonInputs.SprintInput(isDown);
        sprint.Object.Require<Button>().SetClass("go", isDown);
    }

    /// <summary>Whether a press there works a stick or the running figure.</summary>
    public bool IsAt(Vector2 pixel) =>
        sticks.Children.Any(part => part.IsActive && part.Require<Element>().ScreenRect.Contains(pixel));

    protected override void OnCreate()
    {
        moveStick.Output += VirtualMoveInput;
        lookStick.Output += firstPersonInputs.StickLookInput;
        touchZone.Output += VirtualLookInput;
        // The pointer can't hold it and the stick: a tap hurries until that is let go.
        sprint.StateChanged += isDown => { if (isDown) VirtualSprintInput(!firstPersonInputs.Sprint); };
        EventManager.Subscribe<JoystickEnabledEvent>(setting => SetJoystick(setting.Enabled), WhileAlive);
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileAlive);
    }

    protected override void OnStart()
    {
        SetJoystick(SaveGameBridge.Data?.JoystickEnabled == 1);
        if (TutorialManager.InstanceIfExists is not { } tutorials) return;

        tutorials.BlockingTutorialStepShown += OnTutorialStepShown;
        tutorials.BlockingTutorialCompleted += OnTutorialCompleted;
        WhileAlive.Add(() => tutorials.BlockingTutorialStepShown -= OnTutorialStepShown);
        WhileAlive.Add(() => tutorials.BlockingTutorialCompleted -= OnTutorialCompleted);
    }

    // The lesson on walking shows a knob of its own. A touch of the stick brings this one back.
    void OnTutorialStepShown(TutorialDefinition tutorial, TutorialStepDefinition step, int index, int count) =>
        moveStick.ShowHandle(step.StepType != TutorialStepType.MoveInput);

    void OnTutorialCompleted(TutorialDefinition tutorial) => moveStick.ShowHandle(true);

    // At the gate the player stays behind the desk.
    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        var walks = loaded.SceneType != ESceneType.Airport;
        moveStick.Object.SetActive(walks);
        sprint.Object.SetActive(walks);
    }

    void SetJoystick(bool enabled)
    {
        touchZone.Object.SetActive(!enabled);
        if (enabled != sticks.IsActiveSelf) prompts.Position += enabled ? BesideSticks : -BesideSticks;
        sticks.SetActive(enabled);
        firstPersonInputs.SetCursorState(!enabled);
    }

    // Nothing here calls what follows.

    public void VirtualJumpInput(bool jump) => firstPersonInputs.JumpInput(jump);

    /// <summary>Shows the sticks and frees the pointer to work them.</summary>
    public void EnableJoystickZone() => SetJoystick(true);

    /// <summary>Looks with the captured mouse, or by dragging whenever it is free.</summary>
    public void EnableTouchZone() => SetJoystick(false);
}

/// <summary>An on-screen button that tells whether it is down.</summary>
public sealed class UIVirtualButton : Component
{
    /// <summary>Raised with true when it goes down and with false when it comes up.</summary>
    public event Action<bool>? StateChanged;

    /// <summary>Raised when a press ends on it.</summary>
    [Authored] public Signal Clicked { get; } = new();

    protected override void OnCreate()
    {
        var button = Object.Require<Button>();
        button.Pressed += _ => StateChanged?.Invoke(true);
        button.Released += _ => StateChanged?.Invoke(false);
        button.Clicked.Add(Clicked.Raise);
    }
}
