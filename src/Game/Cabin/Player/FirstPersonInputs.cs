using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>What the player wants of feet and eyes, from keys and mouse or from the on-screen controls.</summary>
[Order(-60)]
public sealed class FirstPersonInputs : Component
{
    /// <summary>Degrees that a pixel of the mouse turns the view, as a share of what a dragging finger does.</summary>
    [Authored(Min = 0)] float mouseShare = 0.5f;

    readonly LookSensitivity sensitivity = new();
    Vector2 keys;
    bool haveKeysChangedInLock;

    /// <summary>Whether the walking speed follows how far the stick is pushed.</summary>
    [Authored] public bool AnalogMovement { get; set; }

    /// <summary>Sideways and forwards.</summary>
    public Vector2 Move { get; private set; }

    /// <summary>Degrees to turn in this frame, right and down.</summary>
    public Vector2 Look => VirtualLook + StickLook * Clock.UnscaledDelta * PlayerWalk.UsualFrameRate
        + Input.Look * sensitivity.Speed * mouseShare;

    public bool Jump { get; private set; }

    public bool Sprint { get; private set; }

    Vector2 VirtualLook { get; set; }

    Vector2 StickLook { get; set; }

    public void MoveInput(Vector2 move) => Move = move;

    /// <summary>Sets degrees to turn in every frame until the next call, on top of the mouse.</summary>
    public void LookInput(Vector2 look) => (VirtualLook, StickLook) = (look, Vector2.Zero);

    /// <summary>The same for a stick that is held still: it turns as far in a second at any frame rate.</summary>
    public void StickLookInput(Vector2 look) => StickLook = look;

    public void JumpInput(bool jump) => Jump = jump;

    public void SprintInput(bool sprint) => Sprint = sprint;

    /// <summary>Captures the mouse for looking, or frees it.</summary>
    public void SetCursorState(bool locked) => Input.WantsCapture = locked;

    /// <summary>Drops what was held since before the feet were locked; keys pressed meanwhile are meant.</summary>
    public void AwaitFreshMove()
    {
        Move = haveKeysChangedInLock ? keys : Vector2.Zero;
        haveKeysChangedInLock = false;
    }

    protected override void OnEnable()
    {
        sensitivity.Follow(WhileEnabled);
        SetCursorState(true);
    }

    protected override void OnDisable() => SetCursorState(false);

    protected override void Step()
    {
        var hurry = GameKeys.Hurry;
        if (Input.WasPressed(hurry) || Input.WasReleased(hurry)) Sprint = Input.IsDown(hurry);

        Vector2 now = new(Axis(GameKeys.Right, GameKeys.Left), Axis(GameKeys.Forward, GameKeys.Back));
        now = now.Normalized();
        if (now == keys) return;
        Move = keys = now;
        haveKeysChangedInLock = InputLocks.IsLocked(Controls.Feet);
    }

    static float Axis(Key more, Key less) => (Input.IsDown(more) ? 1 : 0) - (Input.IsDown(less) ? 1 : 0);
}
