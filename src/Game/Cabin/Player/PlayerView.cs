using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// The player's eyes: the body carries the yaw and a pivot the pitch, unless the game turns the view.
/// </summary>
public sealed class PlayerView : Component
{
    const float LeastLookSquared = 0.001f;
    const float LeastDistance = 0.01f;

    /// <summary>Degrees of turn for a unit of look input.</summary>
    [Authored] float rotationSpeed = 1;

    /// <summary>The pitch of looking furthest down.</summary>
    [Authored(Min = 0, Max = 90)] float topClamp = 90;

    /// <summary>The pitch of looking furthest up.</summary>
    [Authored(Min = -90, Max = 0)] float bottomClamp = -90;

    /// <summary>Degrees that a seated player can look to either side.</summary>
    [Authored(Min = 0, Max = 180)] float yawRange = 60;

    /// <summary>What the player wants.</summary>
    [Authored] FirstPersonInputs inputs = null!;

    readonly object smoothLookLock = new();
    (float Lowest, float Highest)? pinnedPitch;
    (Turn Kind, Tween? Tween) turning;
    float seatedYaw;

    /// <summary>Who turns the view while the player does not.</summary>
    enum Turn { None, Smooth, Held, Pinning }

    /// <summary>What the camera hangs on.</summary>
    [Authored] public SceneObject Pivot { get; private set; } = null!;

    /// <summary>Degrees below the horizon.</summary>
    public float Pitch { get; private set; }

    /// <summary>Whether only the head turns.</summary>
    public bool IsSeated { get; set; }

    Turn Turning => turning.Tween is { IsRunning: true } ? turning.Kind : Turn.None;

    bool MayTurnSmoothly => !InputLocks.IsLocked(Controls.Eyes) && !IsSeated && pinnedPitch is null;

    /// <summary>Sets the head's angles; its yaw counts only while seated.</summary>
    public void Show(float pitch, float yaw = 0)
    {
        Pitch = Math.Clamp(pitch, bottomClamp, topClamp);
        seatedYaw = IsSeated ? Math.Clamp(yaw, -yawRange, yawRange) : 0;
        Pivot.LocalEuler = new(Pitch, seatedYaw, 0);
    }

    /// <summary>Turns body and head at once.</summary>
    public void Face(float yaw, float pitch)
    {
        Object.Rotation = Rotations.Yaw(yaw);
        Show(pitch);
    }

    /// <summary>Takes over angles that somebody else has given the pivot.</summary>
    public void ReadPivot() => Show(Pivot.LocalEuler.X, Pivot.LocalEuler.Y);

    /// <summary>Faces a place at once, whatever is locked.</summary>
    public void LookTowards(Vector3 point, Vector3? eye = null)
    {
        var sight = point - (eye ?? Pivot.Position);
        if (sight.Flat().Length() >= LeastDistance) Face(sight.Yaw(), sight.Pitch());
    }

    /// <summary>
    /// Turns towards a place while the feet rest. False when the view is not free, or the place is overhead.
    /// </summary>
    public bool LookTowardsSmooth(Vector3 point, float seconds)
    {
        var sight = point - Pivot.Position;
        if (!MayTurnSmoothly || Turning == Turn.Held || sight.Flat().Length() < LeastDistance) return false;

        (float yaw, float pitch) = (Object.Euler.Y, Pitch);
        Begin(Turn.Smooth, seconds, Ease.InOutSine, share =>
            Face(Maths.LerpAngle(yaw, sight.Yaw(), share), float.Lerp(pitch, sight.Pitch(), share)));
        return true;
    }

    /// <summary>Turns only the head towards a place, and keeps the player from turning it meanwhile.</summary>
    public void LookAtHeldPoint(Vector3 point, float seconds)
    {
        var sight = Object.ToLocalDirection(point - Pivot.Position);
        if (sight.Length() < LeastDistance) return;

        (float pitch, float yaw, float targetYaw) = (Pitch, seatedYaw, Math.Clamp(sight.Yaw(), -yawRange, yawRange));
        Begin(Turn.Held, seconds, Ease.OutCubic, share =>
            Show(float.Lerp(pitch, sight.Pitch(), share), Maths.LerpAngle(yaw, targetYaw, share)));
    }

    /// <summary>Tilts the view to a pitch and pins it there, but for some degrees of looking up.</summary>
    public void BeginForcedPitch(float pitch, float seconds, float freeLookRange)
    {
        (float from, float anchor) = (Pitch, Math.Clamp(pitch, bottomClamp, topClamp));
        pinnedPitch = (anchor - MathF.Max(0, freeLookRange), anchor);
        Tween.KillAll(Pivot);
        Begin(Turn.Pinning, seconds, Ease.InOutSine, share => Show(float.Lerp(from, anchor, share)));
    }

    public void EndForcedPitch()
    {
        Cancel(Turn.Pinning);
        pinnedPitch = null;
    }

    public void CancelSmoothLook() => Cancel(Turn.Smooth);

    public void CancelHeldLook() => Cancel(Turn.Held);

    protected override void OnDisable() => Cancel(Turning);

    protected override void LateStep()
    {
        if (!MayTurnSmoothly) CancelSmoothLook();

        var look = inputs.Look;
        if (Turning != Turn.None || InputLocks.IsLocked(Controls.Eyes) || look.LengthSquared() < LeastLookSquared)
            return;
        TutorialManager.Instance.ReportStepCompleted(TutorialStepType.LookInput);

        look *= rotationSpeed;
        if (pinnedPitch is var (lowest, highest)) Show(Math.Clamp(Pitch + look.Y, lowest, highest));
        else if (IsSeated) Show(Pitch + look.Y, seatedYaw + look.X);
        else Face(Object.Euler.Y + look.X, Pitch + look.Y);
    }

    void Begin(Turn kind, float seconds, Ease ease, Action<float> show)
    {
        Cancel(Turning);
        inputs.LookInput(Vector2.Zero);
        if (kind == Turn.Smooth) InputLocks.Take(smoothLookLock, Controls.Feet);
        turning = (kind, Tween.Progress(this, seconds, show).Eased(ease).OnComplete(FreeFeet).OnKilled(FreeFeet));
    }

    void Cancel(Turn kind)
    {
        if (Turning == kind) turning.Tween?.Kill();
    }

    void FreeFeet() => InputLocks.Release(smoothLookLock);
}
