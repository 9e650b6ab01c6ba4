namespace Sunmerra.Cabin;

/// <summary>A volume, as deep as its z scale, towards whose middle the player's field of view changes.</summary>
public sealed class FovTriggerObject : Component, ITriggerable
{
    /// <summary>Degrees in the middle.</summary>
    [Authored(Min = 1, Max = 170)] float targetFov = 67;

    /// <summary>Degrees at its ends and outside.</summary>
    [Authored(Min = 1, Max = 170)] float defaultFov = 75;

    SceneObject? player;

    public void OnTriggeredEnter(object? sender) =>
        player = ObjectManager.Instance.FirstPersonController?.Object;

    public void OnTriggered()
    {
        if (player.IsAlive()) Request(FovAt(MathF.Abs(player.Position.Z - Object.Position.Z)));
    }

    public void OnTriggeredExit() => Request(defaultFov);

    /// <summary>The field of view so many metres from the middle plane.</summary>
    public float FovAt(float distance)
    {
        var half = Object.LocalScale.Z / 2;
        var fromFace = MathF.Abs(distance - half);
        return fromFace >= half ? targetFov : float.Lerp(defaultFov, targetFov, fromFace / half);
    }

    static void Request(float degrees) => CameraFovControl.Current?.OnFovChangeRequest(degrees);
}
