using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>Something on the trolley from which the player takes items by hand.</summary>
public interface ICartServiceStock
{
    /// <summary>The order that its items fill.</summary>
    OrderType Order { get; }

    bool IsCartServePickupArmed { get; }

    void SetCartServePickupArmed(bool armed);
}
