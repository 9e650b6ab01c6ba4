using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Where a hurt passenger is given the first-aid kit.</summary>
public sealed class FirstAidPointRelease()
    : PatientRelease(Equipment.FirstAidKit, GameIconId.FirstAid, "Fetch the first-aid kit")
{
    public override string StockTypeName => nameof(FirstAidKitObject);

    protected override string RewardedPlacement => Consts.RewardedNames.FirstAidKitRewardedPlacement;

    public override string GetInteractionText() => RequiresAdToServe ? "First Aid" : base.GetInteractionText();

    public override void Decline()
    {
        EventManager.Trigger(new TurbulenceTaskFailed(Passenger: null));
        TaskRunner.FindInstance()?.FailFirstActiveTaskOfType(typeof(PassengerTurbulenceTask), TaskSkipReason.AdSkip);
    }

    // Nothing here calls what follows.

    /// <summary>Does nothing: its passenger is the one that it lies under.</summary>
    public void RegisterNpc(SceneObject npc) { }
}
