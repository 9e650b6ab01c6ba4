using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Somebody pats their pockets, and says what is missing. It lies somewhere in the cabin.</summary>
public sealed class LostItemRequestTask : ErrandRequestTask<PassengerLostItemRequested>
{
    const float TalkSeconds = 2;

    /// <summary>What can be lost; by default the shipped things.</summary>
    [Authored] public LostItemDatabaseSo? Database { get; init; }

    protected override Errand Errand => Lost;

    static LostItemRuntime Lost => LostItemRuntime.Current;

    protected override bool TryBegin(NpcPassenger passenger)
    {
        if (!TrySpawnLostItem()) return false;
        passenger.Object.Require<PassengerSeating>().StopSeatedIdle();
        passenger.Anim.PlayLostItemIdle();
        passenger.BubbleController.ShowLostItemBubble(null);
        return true;
    }

    protected override void Reply(NpcPassenger passenger)
    {
        HostessPassengerAlign.AlignBesidePassenger(passenger);
        passenger.Anim.PlayLostItemTalk(passenger.IsLeftSideOfAisle);
        NpcSoundManager.Instance.TryPlayInteractionSound(
            LostItemDatabaseSo.ResolveLostLine(Lost.ChosenType), passenger);
        passenger.After(TalkSeconds, () =>
        {
            if (passenger is { HasLostItem: true, IsSitting: true } && !Lost.Delivered)
                passenger.Anim.PlayLostItemIdle();
        });
    }

    bool TrySpawnLostItem()
    {
        if ((Database ?? LostItemDatabaseSo.Resolve()) is not { } things
            || !things.TryGetRandomDefinition(out var definition))
            Log.Warning("LostItemRequestTask: LostItemDatabase missing or empty.");
        else if (LostItemSpawnPoint.GetActivePoints() is not { Count: > 0 } points)
            Log.Warning("LostItemRequestTask: no LostItemSpawnPoint in scene.");
        else if (Chance.Pick(points).Lay<LostItemHoldable>(definition) is not { } item)
            Log.Error("LostItemRequestTask: prefab missing LostItemHoldable.");
        else
            (Lost.Chosen, Lost.SpawnedItem) = (definition, item);
        Lost.SpawnedItem?.Configure(Lost.ChosenType);
        return Lost.SpawnedItem is not null;
    }
}

/// <summary>The player gives the lost thing back.</summary>
public sealed class LostItemReturnTask : ErrandReturnTask
{
    protected override Errand Errand => LostItemRuntime.Current;
}
