using Sunmerra.Core;

namespace Sunmerra.Hub;

/// <summary>Keeps the mirror's lights on for as long as the player dresses before it.</summary>
public sealed class CharacterRoomLightController : Component
{
    /// <summary>The lights.</summary>
    [Authored] List<SceneObject> mirrorModeLights = [];

    protected override void OnStart()
    {
        EventManager.Subscribe<MirrorInteracted>(mirror => Switch(mirror.Activated), WhileAlive);
        Switch(isOn: false);
    }

    void Switch(bool isOn) => mirrorModeLights.ForEach(light => light.SetActive(isOn));
}
