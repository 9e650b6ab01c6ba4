using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Remembers whose bag came too late on this flight.</summary>
public sealed class VomitFailTracker : Component
{
    readonly List<NpcPassenger> failed = [];

    /// <summary>Whether any bag came too late on this flight.</summary>
    public static bool HasAny => GetFailedPassengers().Count > 0;

    /// <summary>It lives in the cabin, so no flight knows of the one before.</summary>
    static List<NpcPassenger> Failed => World.First<VomitFailTracker>()?.failed ?? [];

    public static void Notify(NpcPassenger passenger)
    {
        if (!Failed.Contains(passenger)) Failed.Add(passenger);
    }

    /// <summary>Forgets them, and ends the gagging of those around them.</summary>
    public static void Clear()
    {
        Failed.Clear();
        AtmosphereVariantSequencer.Stop(ESoundType.VomitGagging, immediate: false);
    }

    public static List<NpcPassenger> GetFailedPassengers() => Failed.FindAll(passenger => passenger.IsAlive());
}
