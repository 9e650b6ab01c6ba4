using Sunmerra.Cabin;

namespace Sunmerra.Requests;

/// <summary>The packet of painkillers. The copies that it hands out can be given only once.</summary>
public sealed class PainkillerObject : SpecialItemObject
{
    protected override bool UseExistingHoldable() => !GetObject || IsInSupplyBox;

    protected override void ConfigureSpawnedClone(HoldableObject spawned)
    {
        if (spawned is PainkillerHoldable copy) (copy.IsClone, copy.IsDelivered) = (true, true);
    }
}
