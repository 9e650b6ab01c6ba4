using Sunmerra.Cabin;

namespace Sunmerra.Cinematics;

/// <summary>Goes to where the player sits, so that a shot finds them on whichever jump seat they took.</summary>
public sealed class AtTheJumpSeat : Component
{
    protected override void OnStart()
    {
        if (ObjectManager.InstanceIfExists?.FirstPersonController?.CharacterModel is { IsActive: true } seated)
            Object.SetPose(seated.Position with { Y = 0 }, seated.Rotation);
    }
}
