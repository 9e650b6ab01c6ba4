using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>Knows the overhead bins of the cabin, so that a passenger finds the nearest.</summary>
[Order(-50)]
public sealed class LuggageLidManager : LocalSingleton<LuggageLidManager>
{
    readonly List<LuggageBehavior> lids = [];
    bool isOpen;

    /// <summary>Metres from a lid at which a stowed bag may be laid.</summary>
    [Authored] public Vector3 SuitcasePlaceOffset { get; private set; }

    /// <summary>Degrees by which a stowed bag may be turned.</summary>
    [Authored] public Vector3 SuitcasePlaceEuler { get; private set; }

    /// <summary>Called by each lid when it is enabled.</summary>
    public void RegisterLid(LuggageBehavior lid)
    {
        if (!lids.Contains(lid))
            lids.Add(lid);
    }

    /// <summary>Called by each lid when it is disabled.</summary>
    public void UnregisterLid(LuggageBehavior lid) => lids.Remove(lid);

    /// <summary>The nearest lid; of two equally near, the one registered first.</summary>
    public LuggageBehavior? GetClosestLid(Vector3 place) =>
        lids.MinBy(lid => Vector3.DistanceSquared(lid.Object.Position, place));

    // Nothing here calls what follows.

    /// <summary>Opens all lids. Pairs only with <see cref="CloseLids"/>, whatever was done to single lids.</summary>
    public void OpenLids()
    {
        if (isOpen)
            return;
        isOpen = true;
        lids.ForEach(lid => lid.ForceOpen());
    }

    /// <summary>Closes all lids that <see cref="OpenLids"/> opened, and scores each.</summary>
    public void CloseLids()
    {
        if (!isOpen)
            return;
        isOpen = false;
        lids.ForEach(lid => lid.ForceClose());
        if (lids.Count > 0)
            FlightScore.Current.AddMany(SatisfactionType.LuggageBinToggle, lids.Count);
    }
}
