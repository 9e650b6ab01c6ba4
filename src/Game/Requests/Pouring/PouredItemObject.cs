using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Requests;

/// <summary>A drink that is poured before the player's eyes. Each of these objects is good for one glass.</summary>
public abstract class PouredItemObject(LiquidPourVariant variant) : SpecialItemObject
{
    public override async Task<bool> TrySpawnDeliverableIntoHandsAsync(SceneObject? deliverTarget)
    {
        if (!AreHandsFree) return false;
        if (World.First<LiquidPourPresenter>() is not { } presenter) return TrySpawnDeliverableIntoHands();

        await presenter.PlayPourSequenceAsync(variant, Object, deliverTarget);
        // A drink whose task has ended meanwhile could never be put down.
        bool isWanted = deliverTarget?.IsActive ?? TaskManager.Instance.IsObjectActive(this);
        if (!isWanted || SpawnDeliverableHoldable() is not SpecialItemHoldable drink) return false;
        presenter.ApplyPouredLook(variant, drink.Object);
        (drink.ComesInHand, drink.HasArrived) = (true, deliverTarget is not null);
        return Interactor.Instance.TryHoldDirectly(drink);
    }
}

/// <summary>An empty cup. It is filled however it is taken.</summary>
public sealed class CoffeeObject() : PouredItemObject(LiquidPourVariant.Coffee)
{
    bool pourInProgress;

    public override void Interact()
    {
        if (TryPlaceToGalley() || !AreHandsFree || pourInProgress) return;
        Interact(playFeedback: true);
        PourIntoHandsAsync().Forget();
    }

    async Task PourIntoHandsAsync()
    {
        using var pour = new Scope();
        pourInProgress = true;
        pour.Add(() => pourInProgress = false);
        await TrySpawnDeliverableIntoHandsAsync(deliverTarget: null);
    }
}

/// <summary>A small bottle of wine. It is poured only for a passenger; a press takes it as it is.</summary>
public sealed class WineObject() : PouredItemObject(LiquidPourVariant.Wine);
