using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>Something on the trolley from which the player takes items by hand.</summary>
public interface ICartServiceStock
{
    /// <summary>The order that its items fill.</summary>
    OrderType Order { get; }

    /// <summary>Whether items may be taken now.</summary>
    bool IsCartServePickupArmed { get; }

    void SetCartServePickupArmed(bool armed);

    /// <summary>Takes an item back out of the player's hands.</summary>
    void Return(ServedItem item);
}
