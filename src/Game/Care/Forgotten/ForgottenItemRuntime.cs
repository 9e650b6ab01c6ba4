namespace Sunmerra.Care;

/// <summary>What the three steps of the round with the basket know of each other.</summary>
public sealed class ForgottenItemRuntime
{
    public static ForgottenItemRuntime Current => World.Local<ForgottenItemRuntime>();

    /// <summary>The cabin's basket.</summary>
    public static ForgottenItemBasketHoldable? Basket => World.First<ForgottenItemBasketHoldable>();

    /// <summary>There is no basket, so the later steps end at once.</summary>
    public bool Skipped { get; set; }

    public bool CollectionComplete { get; set; }

    /// <summary>What was left behind, in the cabin or in the basket.</summary>
    public List<ForgottenItemCollectable> SpawnedItems { get; } = [];

    public bool IsBasketReady => Skipped || ResolveHeldBasket() is not null;

    /// <summary>The basket, while it is in the player's hands.</summary>
    public static ForgottenItemBasketHoldable? ResolveHeldBasket() => Basket is { IsHeld: true } basket ? basket : null;

    public void Reset()
    {
        DestroySpawnedItems();
        (Skipped, CollectionComplete) = (false, false);
    }

    /// <summary>Takes the things away, and makes room in the basket.</summary>
    public void DestroySpawnedItems()
    {
        SpawnedItems.ForEach(item => item.IfAlive()?.Object.Destroy());
        SpawnedItems.Clear();
        Basket?.ResetCatchPointSequence();
    }
}
