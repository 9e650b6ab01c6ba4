using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>A vomit bag in the hands. Handing it over ends the emergency for everybody who is sick.</summary>
public sealed class VomitBagHoldable : EmergencyHoldable
{
    /// <summary>Releases until one counts as handing it over; 2 for a bag that is first put into its pocket.</summary>
    [Authored(Min = 1)] int holdCount = 2;

    public override void Release()
    {
        base.Release();
        if (--holdCount > 0) return;
        PutAway();
        EventManager.Trigger(new VomitResult(GoodVomit: true));
    }

    protected override void OnEnable() => EventManager.Subscribe<VomitResult>(_ => TakeAway(), WhileEnabled);
}

/// <summary>The vomit bags in their pocket on the wall.</summary>
public sealed class VomitBagObject() : EmergencyStock(ItemType.VomitBags);

/// <summary>Where a sick passenger is given a bag; on the wall, the pocket that holds the bags.</summary>
public sealed class VomitBagRelease() : PatientRelease(Equipment.VomitBag, GameIconId.Vomit, "Fetch a vomit bag")
{
    public override string StockTypeName => nameof(VomitBagObject);

    protected override string RewardedPlacement => Consts.RewardedNames.VomitBagRewardedPlacement;

    public override void Decline()
    {
        EventManager.Trigger(new VomitResult(GoodVomit: false));
        TaskRunner.FindInstance()?.FailFirstActiveTaskOfType(typeof(PassengerVomitTask), TaskSkipReason.AdSkip);
    }
}
