/*
 * Each step points the gaze of the current outfit's renderer 3 units ahead of the player's camera
 * target; OnStart finds body and target once.
 */
using Sunmerra.Cabin;
using Sunmerra.PlayerBody;

namespace Sunmerra.Hub;

/// <summary>Lets the room's mirror show the player's body, which looks where the player looks.</summary>
public sealed class PlayerReflection : Component
{
    const float LookWeight = 0.7f, LookDistance = 3;

    PlayerCharacterModelController? body;
    SceneObject? eyes;

    protected override void OnStart()
    {
        body = PlayerCharacterModelController.InstanceIfExists;
        eyes = ObjectManager.Instance.FirstPersonController?.CameraFollowTarget;
        body?.ShowInMirrors(WhileAlive);
    }

    protected override void Step()
    {
        if (!eyes.IsAlive() || body?.CurrentSockets?.OutfitRenderer is not { } figure) return;
        // While the model itself is visible the weight is 0, so the look point has no pull.
        figure.LookWeight = body.IsModelVisible ? 0 : LookWeight;
        figure.LookPoint = eyes.Position + eyes.Forward * LookDistance;
    }
}
