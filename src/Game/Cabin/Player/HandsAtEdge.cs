using Engine.Bodies;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>
/// Keeps the hands where the picture's lower edge is, whatever the lens and the shape of the window, and lets them sway
/// with the body.
/// </summary>
public sealed class HandsAtEdge : LocalSingleton<HandsAtEdge>
{
    /// <summary>How much of the lost width the hands give way.</summary>
    const float Inwards = 0.4f;

    /// <summary>The player's camera.</summary>
    [Authored] Camera eyes = null!;

    /// <summary>The field of view for which held positions are authored.</summary>
    [Authored(Min = 1, Max = 170)] float authoredView = 54;

    /// <summary>The shape of window for which they are. A narrower one draws the hands in.</summary>
    [Authored(Min = 1)] float authoredAspect = 16f / 9;

    /// <summary>Metres ahead of the eyes at which things are usually held.</summary>
    [Authored(Min = 0)] float heldAhead = 0.8f;

    StepSway sway;

    /// <summary>What the hands are moved by. A load that the body carries is raised and lowered with them.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second that the player walks.</summary>
    public float WalkingSpeed => Body.Velocity.Flat().Length();

    CapsuleMover Body => field ??= Object.GetInParents<CapsuleMover>()!;

    protected override void LateStep()
    {
        float spread = Spread(authoredView), seen = Spread(eyes.FieldOfView);
        float narrowed = MathF.Min(0, Camera.ScreenAspect * seen - authoredAspect * spread);
        var fromLens = new Vector3(narrowed * Inwards, spread - seen, 0) * heldAhead;
        Offset = fromLens + eyes.Object.LocalPosition
            + sway.Advance(Clock.Delta, WalkingSpeed, Body.Object.Forward.Yaw());
        Object.LocalPosition = Offset;
    }

    static float Spread(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
}
