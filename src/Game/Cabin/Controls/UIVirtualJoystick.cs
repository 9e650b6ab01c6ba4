using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>An on-screen stick for walking or for looking.</summary>
public sealed class UIVirtualJoystick : Component
{
    /// <summary>The output of a finger one whole width from the middle.</summary>
    const float Reach = 2.5f;

    /// <summary>The stick's area.</summary>
    [Authored] Element containerRect = null!;

    /// <summary>The knob.</summary>
    [Authored] Element? handleRect;

    /// <summary>Units that the knob travels.</summary>
    [Authored(Min = 0)] float joystickRange = 50;

    /// <summary>Negate an axis of the output, which is otherwise right and up.</summary>
    [Authored] bool invertXOutputValue, invertYOutputValue;

    /// <summary>It looks; otherwise it walks.</summary>
    [Authored] bool rotationStick;

    readonly LookSensitivity sensitivity = new();
    float moveSpeed;

    /// <summary>Raised on every drag, and with zero on release.</summary>
    public event Action<Vector2>? Output;

    /// <summary>Shows or hides the knob.</summary>
    public void ShowHandle(bool shown) => handleRect?.Object.SetActive(shown);

    protected override void OnCreate()
    {
        containerRect.Pressed += OnPress;
        containerRect.Dragged += OnDrag;
        containerRect.Released += _ => Deflect(Vector2.Zero);
    }

    protected override void OnEnable()
    {
        moveSpeed = SaveGameBridge.Data?.MoveSpeed ?? 0.5f;
        sensitivity.Follow(WhileEnabled);
        EventManager.Subscribe<MoveSpeedEvent>(set => moveSpeed = set.Value, WhileEnabled);
    }

    protected override void OnDisable() => Deflect(Vector2.Zero);

    void OnPress(Press press)
    {
        if (!rotationStick) TutorialManager.Instance.GetOverlayUI()?.StopCurrentStepAnimation();
        OnDrag(press);
    }

    void OnDrag(Press press)
    {
        ShowHandle(true);
        Deflect((press.Position - containerRect.ScreenCenter) / containerRect.ScreenRect.Size * Reach);
    }

    /// <param name="offset">From the middle, right and down.</param>
    void Deflect(Vector2 offset)
    {
        handleRect?.Position = offset / MathF.Max(1, offset.Length()) * joystickRange;
        Vector2 signs = new(invertXOutputValue ? -1 : 1, invertYOutputValue ? 1 : -1);
        Output?.Invoke(offset * signs * (rotationStick ? sensitivity.Speed * 2 : new(moveSpeed * 5)));
    }
}
