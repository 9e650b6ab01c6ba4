namespace Engine.Figures;

/// <summary>Places the model on its object so that the model's node "grip" lies in the hand that it hangs on.</summary>
public sealed class Held : Component
{
    /// <summary>Where the hand holds it.</summary>
    [Child] SceneObject grip = null!;

    /// <inheritdoc/>
    protected override void OnCreate()
    {
        var place = Object.ToLocal(grip.Position) * Object.LocalScale;
        Object.LocalRotation *= Quaternion.Conjugate(grip.Rotation) * Object.Rotation;
        Object.LocalPosition -= Object.LocalRotation.Turn(place);
    }
}
