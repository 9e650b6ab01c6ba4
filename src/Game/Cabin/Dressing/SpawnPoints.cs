namespace Sunmerra.Cabin;

/// <summary>Where the player is put in this scene.</summary>
public sealed class PlayerSpawnPoint : Component
{
    protected override void OnCreate() => ObjectManager.Instance.RegisterSpawn(Object);

    protected override void OnDisable() => ObjectManager.InstanceIfExists?.UnregisterSpawn();
}

/// <summary>Where the box with the supplies appears.</summary>
public sealed class DeliveryBoxSpawnPoint : Component
{
    protected override void OnCreate() => ObjectManager.Instance.RegisterDeliveryBoxSpawn(Object);

    protected override void OnDisable() => ObjectManager.InstanceIfExists?.UnregisterDeliveryBoxSpawn();
}
