using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Lowers the hands as the view widens, so that what they hold stays on the picture's lower edge.</summary>
public sealed class HandsAtEdge : Component
{
    /// <summary>The player's camera.</summary>
    [Authored] Camera eyes = null!;

    /// <summary>The field of view for which held positions are authored.</summary>
    [Authored(Min = 1, Max = 170)] float authoredView = 60;

    /// <summary>Metres before the eyes at which things are usually held.</summary>
    [Authored(Min = 0)] float heldDistance = 0.5f;

    protected override void LateStep() =>
        Object.LocalPosition = Vector3.UnitY * heldDistance * (Spread(authoredView) - Spread(eyes.FieldOfView));

    static float Spread(float fieldOfView) => MathF.Tan(float.DegreesToRadians(fieldOfView) / 2);
}
