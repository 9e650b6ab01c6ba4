using Engine.Bodies;
using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>
/// Stops a trolley that is pushed the way it faces, where the rail ends, until its parking place waits. Further on it
/// would swing aside with the player, into the walls.
/// </summary>
public sealed class AisleEnd : Component
{
    [Child(".")] Shape barrier = null!;

    Trolley? trolley;
    List<ReleaseAreaGrid> parkingPlaces = [];

    protected override void OnEnable() => PushableObject.OnPushStateChanged(OnPushStateChanged, WhileEnabled);

    protected override void Step() => barrier.Enabled = trolley.IsAlive()
        && Vector3.Dot(trolley.WorkDirection, Object.Forward) > 0
        && !parkingPlaces.Exists(static place => place.IsWaiting);

    void OnPushStateChanged(PushableObject cart, bool isPushed)
    {
        trolley = isPushed ? cart as Trolley : null;
        parkingPlaces =
            [.. World.All<ReleaseAreaGrid>().Where(place => place.AutoRelease && place.IsObjectTypeAllowed(trolley))];
    }
}
