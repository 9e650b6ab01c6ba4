using Engine.Bodies;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>The player's feet: speed, gravity, the lane of the aisle and the sound of steps.</summary>
[Order(-10)]
public sealed class PlayerWalk : Component
{
    /// <summary>Metres a second at full input.</summary>
    public const float WalkSpeed = 4.5f;

    /// <summary>Frames a second at which what is said of each frame counts just as it is.</summary>
    public const float UsualFrameRate = 60;

    const float SpeedTolerance = 0.1f;
    const float TerminalVelocity = 53;

    /// <summary>The downward speed that keeps the feet on the floor.</summary>
    const float GroundedVelocity = -2;

    /// <summary>Metres a second while sprinting.</summary>
    [Authored(Min = 0)] float sprintSpeed = 6;

    /// <summary>How quickly the speed approaches what is wanted, per second.</summary>
    [Authored(Min = 0)] float speedChangeRate = 10;

    /// <summary>How much that rate grows on the way there, so that a soft start loses no time: 1 doubles it.</summary>
    [Authored(Min = 0)] float rateGrowth;

    /// <summary>Metres of a jump.</summary>
    [Authored(Min = 0)] float jumpHeight = 1.2f;

    /// <summary>Seconds between landing and the next jump.</summary>
    [Authored(Min = 0)] float jumpTimeout = 0.1f;

    /// <summary>Metres a second squared; down is negative.</summary>
    [Authored(Max = 0)] float gravity = -15;

    /// <summary>Metres a second at which a player who enters an aisle from the side is drawn into its lane.</summary>
    [Authored(Min = 0)] float laneEntrySpeed = 3;

    /// <summary>The body.</summary>
    [Authored] CapsuleMover mover = null!;

    /// <summary>What the player wants.</summary>
    [Authored] FirstPersonInputs inputs = null!;

    /// <summary>What keeps pushed carts out of walls.</summary>
    [Authored] PlayerPushBlocker? pushBlocker;

    /// <summary>What keeps carried ones out of them.</summary>
    [Authored] LoadClearance? loadClearance;

    readonly SoundLoop footsteps = new(ESoundType.Footsteps);
    float speed, achievedSpeed, verticalVelocity, secondsOnGround;
    bool wasLocked;

    /// <summary>A factor on every step, for heavy things.</summary>
    public float MoveSpeedMultiplier { get; set; } = 1;

    /// <summary>Keeps the player on the nearest aisle's rail, also outside any zone.</summary>
    public bool LockedX { get; set; }

    /// <summary>Heavy things hold back anew all the time: as much in a second at any frame rate.</summary>
    float Drag => MathF.Pow(MoveSpeedMultiplier, Clock.Delta * UsualFrameRate - 1);

    /// <summary>How quickly step follows step. Who runs also takes longer strides.</summary>
    float Tempo => Math.Clamp(MathF.Sqrt(speed * MoveSpeedMultiplier / WalkSpeed), 0.8f, 1.2f);

    /// <summary>Stands still, as after being put somewhere.</summary>
    public void Halt() => (speed, achievedSpeed, verticalVelocity) = (0, 0, GroundedVelocity);

    protected override void OnDisable() => footsteps.Set(false);

    protected override void Step()
    {
        bool isLocked = InputLocks.IsLocked(Controls.Feet) || !mover.Enabled;
        if (isLocked) Halt();
        else if (wasLocked) inputs.AwaitFreshMove();
        wasLocked = isLocked;

        bool mayStep = !isLocked && Clock.Delta > 0;
        if (mayStep) TakeStep();
        bool isWalking = mayStep && inputs.Move != Vector2.Zero && mover.Velocity.Flat().Length() > SpeedTolerance;
        footsteps.Set(isWalking && mover.IsGrounded, Tempo);
    }

    void TakeStep()
    {
        Fall();
        Accelerate();
        var direction = (Object.Right * inputs.Move.X + Object.Forward * inputs.Move.Y).Normalized();
        var step = (direction * speed * MoveSpeedMultiplier + Vector3.UnitY * verticalVelocity) * Clock.Delta;
        step = loadClearance?.FilterMove(step) ?? step;
        step = pushBlocker?.FilterMove(step) ?? step;

        // The lane costs no speed, or looking at the passengers while walking would slow the player to a crawl.
        var intoLane = Vector3.UnitX * LaneCorrection(Object.Position.X + step.X);
        mover.Move(step + intoLane);
        achievedSpeed = (mover.Velocity - intoLane / Clock.Delta).Flat().Length() * Drag;

        if (direction != Vector3.Zero)
            TutorialManager.Instance.ReportStepCompleted(TutorialStepType.MoveInput);
    }

    void Fall()
    {
        if (mover.IsGrounded)
        {
            bool jumps = inputs.Jump && secondsOnGround >= jumpTimeout;
            verticalVelocity = jumps ? MathF.Sqrt(jumpHeight * -2 * gravity) : GroundedVelocity;
            secondsOnGround += Clock.Delta;
        }
        else
        {
            secondsOnGround = 0;
            inputs.JumpInput(false);
        }
        verticalVelocity = MathF.Max(-TerminalVelocity, verticalVelocity + gravity * Clock.Delta);
    }

    void Accelerate()
    {
        float target = inputs.Move == Vector2.Zero ? 0 : inputs.Sprint ? sprintSpeed : WalkSpeed;
        float measured = achievedSpeed > (target > 0 ? 1.25f * target : sprintSpeed) ? speed : achievedSpeed;
        float wanted = target * (inputs.AnalogMovement ? inputs.Move.Length() : 1);
        float rate = speedChangeRate * (1 + rateGrowth * (target > 0 ? MathF.Min(1, measured / target) : 1));
        speed = MathF.Abs(measured - target) > SpeedTolerance
            ? MathF.Round(Maths.Lerp(measured, wanted, Clock.Delta * rate), 3)
            : target;
    }

    /// <summary>How far aside a step must be bent to end in the lane, or on its way there.</summary>
    float LaneCorrection(float wantedX)
    {
        MovementRestrictionZone? zone = MovementRestrictionZone.At(Object.Position);
        if (zone is null && !LockedX) return 0;
        float rail = zone?.RailX ?? CabinAisle.NearestRailX(Object.Position);
        float closingIn = MathF.Abs(Object.Position.X - rail) - laneEntrySpeed * Clock.Delta;
        float play = MathF.Max(zone?.LaneHalfWidth ?? 0, closingIn);
        return Math.Clamp(wantedX, rail - play, rail + play) - wantedX;
    }
}
