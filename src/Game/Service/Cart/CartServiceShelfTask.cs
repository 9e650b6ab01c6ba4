using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>Brings one of the trolleys' two shelves to the top.</summary>
public sealed class CartServiceShelfTask : InstantTask
{
    /// <summary>The shelf that the next service needs.</summary>
    [Authored] public CartServiceShelf ServiceShelf { get; init; }

    protected override void Run(TaskRunner runner) => FoodCartHoldableObject.EnsureServiceOnTopForAll(ServiceShelf);
}
