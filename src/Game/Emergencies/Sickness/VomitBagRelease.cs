using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Where a sick passenger is given a bag; on the wall, the pocket that holds the bags.</summary>
public sealed class VomitBagRelease() : PatientRelease(Equipment.VomitBag, GameIconId.Vomit, "Fetch a sick bag")
{
    public override string StockTypeName => nameof(VomitBagObject);

    protected override string RewardedPlacement => Consts.RewardedNames.VomitBagRewardedPlacement;

    public override void Decline()
    {
        EventManager.Trigger(new VomitResult(GoodVomit: false));
        TaskRunner.FindInstance()?.FailFirstActiveTaskOfType(typeof(PassengerVomitTask), TaskSkipReason.AdSkip);
    }
}
