using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The tablet on the desk. A task of the room's own flow arms it the first time.</summary>
public sealed class TabletObject : RoomDevice
{
    /// <summary>The action button's icon.</summary>
    [Authored] Sprite? tabletIconOverride;

    public override Sprite? GetInteractionHoldIconOverride() => tabletIconOverride;

    protected override void OnStart() =>
        EventManager.Subscribe<TabletInteracted>(tablet => SetInUse(tablet.Activated), WhileAlive);

    protected override void OpenScreen() =>
        EventManager.Trigger(new TabletInteracted(Activated: true));
}
