using Engine.Picture;

namespace Sunmerra.PlayerBody;

/// <summary>The player's hand on a tool: in the character's skin, with a sleeve that reaches out of view.</summary>
public sealed class CrewHand : Component
{
    /// <summary>Where the sleeve ends, from the eyes.</summary>
    [Authored] Vector3 shoulder;

    [Child] SceneObject fist = null!;

    /// <summary>A metre long, from the wrist along its forward.</summary>
    [Child] SceneObject sleeve = null!;

    protected override void OnEnable()
    {
        if (PlayerCharacterModelController.Instance.CurrentSockets is not { } character) return;
        foreach (var skin in fist.AllInChildren<MeshRenderer>()) skin.Tint = character.Skin;
    }

    protected override void LateStep()
    {
        if (Camera.Main is not { Object: var eyes }) return;
        var arm = eyes.ToWorld(shoulder) - sleeve.Position;
        sleeve.Rotation = Rotations.Look(arm, eyes.Right);
        sleeve.LocalScale = new(1, 1, arm.Length() / Object.LocalScale.Z);
    }
}
