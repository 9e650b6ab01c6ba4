using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>A place where something may be lost or left behind.</summary>
public sealed class LostItemSpawnPoint : Component
{
    public static IReadOnlyList<LostItemSpawnPoint> GetActivePoints() => Roster<LostItemSpawnPoint>.Members;

    /// <summary>
    /// Lays a thing down here, not yet to be taken. One template serves as lost and as forgotten, so all its other
    /// roles are switched off. Null when it lacks the wanted one.
    /// </summary>
    public T? Lay<T>(LostItemDefinition definition) where T : BaseObject
    {
        var copy = definition.ItemPrefab!.Spawn(Object);
        if (copy.GetInChildren<T>(includeInactive: true) is not { } wanted)
        {
            copy.Destroy();
            return null;
        }

        foreach (var role in copy.AllInChildren<BaseObject>(includeInactive: true).Where(role => role != wanted))
        {
            ObjectManager.InstanceIfExists?.UnregisterObject(role, skipFallback: true);
            role.Enabled = false;
        }
        return wanted;
    }

    protected override void OnEnable() => Roster<LostItemSpawnPoint>.Join(this, WhileEnabled);
}
