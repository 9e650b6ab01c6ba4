using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// A release area on a passenger that takes something other than an order. There is no bubble for it, so the passenger
/// wears a marker, with the area's icon and words.
/// </summary>
public interface IPersonalDropPoint
{
    GameIconId Icon { get; }
}
