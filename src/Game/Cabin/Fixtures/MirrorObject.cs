using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Cabin;

/// <summary>The mirror, before which outfits are changed. It arms itself once the player has been shown how.</summary>
public sealed class MirrorObject : RoomDevice
{
    /// <summary>The action button's icon.</summary>
    [Authored] Sprite? mirrorIconOverride;

    /// <summary>What is switched on while the player stands before it.</summary>
    [Authored] List<SceneObject> virtualMirrorCam = [];

    /// <summary>The glass meanwhile, if it is to look different.</summary>
    [Authored] Material? mirrorMat;

    Material? defaultMat;

    public override Sprite? GetInteractionHoldIconOverride() => mirrorIconOverride;

    /// <summary>Only a task puts a sign over it: later it is merely at hand.</summary>
    public override void EnableIndicator()
    {
        Marker.IsShown = TaskManager.Instance.IsObjectActive(this);
        base.EnableIndicator();
    }

    protected override void OnStart()
    {
        defaultMat = Object.Get<MeshRenderer>()?.Material;
        EventManager.Subscribe<MirrorInteracted>(SetMirrorActive, WhileAlive);
        string[] lessons = [Tutorials.CharacterRoomMirrorFound, Tutorials.CharacterRoomMirrorCustomize];
        if (lessons.Any(SaveGameBridge.IsTutorialCompleted)) RearmInteraction();
    }

    protected override void OpenScreen() =>
        EventManager.Trigger(new MirrorInteracted(Activated: true));

    void SetMirrorActive(MirrorInteracted mirror)
    {
        virtualMirrorCam.ForEach(part => part.SetActive(mirror.Activated));
        Object.Get<MeshRenderer>()?.Material = mirror.Activated ? mirrorMat ?? defaultMat : defaultMat;
        SetInUse(mirror.Activated);
    }
}
