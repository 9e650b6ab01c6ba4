using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>The extinguisher as a supply. It hangs itself into a holder, from which it is taken as it is.</summary>
public sealed class FireExtinguisherObject() : EmergencyStock(ItemType.FireExtinguisher)
{
    public override void PlaceToNextRelease(bool instant)
    {
        base.PlaceToNextRelease(instant);
        (Place as FireExtinguisherHolderRelease)?.Adopt(Object.Require<FireExtinguisherHoldable>());
    }
}
