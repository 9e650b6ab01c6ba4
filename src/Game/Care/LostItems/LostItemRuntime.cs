using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>The errand for something that a passenger has lost.</summary>
public sealed class LostItemRuntime : Errand
{
    public static LostItemRuntime Current => World.Local<LostItemRuntime>();

    /// <summary>What is lost.</summary>
    public LostItemDefinition? Chosen { get; set; }

    public ELostItemType ChosenType => Chosen?.ItemType ?? ELostItemType.Phone;

    /// <summary>The thing itself, wherever it is.</summary>
    public LostItemHoldable? SpawnedItem { get => field.IfAlive(); set; }

    public override NpcBehavior Behavior => NpcBehavior.LostItem;

    public override SatisfactionType Score => SatisfactionType.FindLostItem;

    public override ErrandRelease? TargetRelease =>
        AssignedPassenger.IfAlive()?.Object.GetInChildren<LostItemRelease>(includeInactive: true);

    public override void Reset()
    {
        base.Reset();
        (Chosen, SpawnedItem) = (null, null);
    }
}
