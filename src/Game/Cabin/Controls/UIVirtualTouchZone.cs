using Engine.Interface;

namespace Sunmerra.Cabin;

/// <summary>
/// Turns drags of a free pointer into smooth looking. It lies behind all interface and claims no press, so buttons in
/// the world and clicks on the cabin work through it.
/// </summary>
public sealed class UIVirtualTouchZone : Component
{
    const float Rest = 0.001f;

    /// <summary>A factor on every drag.</summary>
    [Authored] float magnitudeMultiplierConstant = 1;

    /// <summary>The view follows within one second divided by this.</summary>
    [Authored(Min = 0.0001)] float smoothingFactor = 8;

    /// <summary>The most degrees that one frame's drag asks for.</summary>
    [Authored(Min = 0)] float maxInputValue = 10;

    /// <summary>Shown where the drag began.</summary>
    [Authored] Element? handleRect;

    readonly LookSensitivity sensitivity = new();
    Vector2 smoothed, velocity;

    /// <summary>
    /// Raised with degrees, right and down, in every frame in which the view turns, and with a last zero.
    /// </summary>
    public event Action<Vector2>? Output;

    protected override void OnEnable() => sensitivity.Follow(WhileEnabled);

    protected override void OnDisable()
    {
        smoothed = velocity = Vector2.Zero;
        Output?.Invoke(smoothed);
    }

    protected override void Step()
    {
        var pointer = Input.Pointer;
        bool isDown = pointer.IsDown && !pointer.IsTaken && !Input.IsCaptured;
        handleRect?.Object.SetActive(isDown);
        if (isDown) handleRect?.Position = pointer.StartPosition / Canvas.ScreenDensity;

        var target = isDown && pointer.Phase == PointerPhase.Moved ? Wanted(pointer.Delta) : Vector2.Zero;
        if (target == Vector2.Zero && smoothed == Vector2.Zero) return;

        // While time stands still nothing can be smoothed, and the last turn must not go on for ever.
        smoothed = Clock.Delta > 0
            ? new(Follow(smoothed.X, target.X, ref velocity.X), Follow(smoothed.Y, target.Y, ref velocity.Y))
            : Vector2.Zero;
        if (Vector2.Distance(smoothed, target) < Rest) smoothed = target;
        Output?.Invoke(smoothed);
    }

    Vector2 Wanted(Vector2 pixels)
    {
        var degrees = pixels / Canvas.ScreenDensity * sensitivity.Speed * magnitudeMultiplierConstant;
        return degrees.Length() > maxInputValue ? degrees.Normalized() * maxInputValue : degrees;
    }

    float Follow(float current, float target, ref float speed)
    {
        // A reversal starts from rest.
        if (current * target < 0) (current, speed) = (0, 0);
        float next = Maths.SmoothDamp(current, target, ref speed, 1 / smoothingFactor, Clock.Delta);
        if ((target - current) * (target - next) > 0) return next;
        speed = 0;
        return target;
    }
}
