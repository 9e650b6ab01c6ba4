using Engine.Bodies;
using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>
/// Keeps the hands where the picture's lower edge is, whatever the lens and the shape of the window, and lets them sway
/// with the body.
/// </summary>
public sealed class HandsAtEdge : Component
{
    /// <summary>How much of the lost width the hands give way.</summary>
    const float Inwards = 0.4f;

    /// <summary>The player's camera.</summary>
    [Authored] Camera eyes = null!;

    /// <summary>The field of view for which held positions are authored.</summary>
    [Authored(Min = 1, Max = 170)] float authoredView = 54;

    /// <summary>The shape of window for which they are. A narrower one draws the hands in.</summary>
    [Authored(Min = 1)] float authoredAspect = 16f / 9;

    /// <summary>Metres before the eyes at which things are usually held.</summary>
    [Authored(Min = 0)] float heldDistance = 0.5f;

    StepSway sway;

    /// <summary>What the hands are moved by. A load that the body carries is raised and lowered with them.</summary>
    public Vector3 Offset { get; private set; }

    CapsuleMover Body => field ??= Object.GetInParents<CapsuleMover>()!;

    protected override void LateStep()
    {
        float spread = Spread(authoredView), seen = Spread(eyes.FieldOfView);
        float narrowed = MathF.Min(0, Camera.ScreenAspect * seen - authoredAspect * spread);
        Offset = new Vector3(narrowed * Inwards, spread - seen, 0) * heldDistance
            + eyes.Object.LocalPosition
            + sway.After(Clock.Delta, Body.Velocity.Flat().Length(), Body.Object.Forward.Yaw());
        Object.LocalPosition = Offset;
    }

    static float Spread(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
}
