using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Requests;

namespace Sunmerra.Emergencies;

/// <summary>A first-aid kit in the hands. It is used up by whoever gets it.</summary>
public sealed class FirstAidKitHoldable : EmergencyHoldable
{
    public override void PutDownIn(ReleaseAreaGrid area)
    {
        // Asked first, since a pilot's request ends with the release.
        bool helpsPassenger = area is not PilotUniversalReleaseArea
            && !PilotNpc.HasActiveRequest(PilotRequestType.FirstAidKit)
            && TurbulenceManager.Instance.IsFirstAidPhaseActive;
        base.PutDownIn(area);
        PutAway();
        if (helpsPassenger) EventManager.Trigger(new TurbulenceFirstAidDone(Success: true));
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<TurbulenceFirstAidDone>(_ => TakeAway(), WhileEnabled);
        EventManager.Subscribe<TurbulenceTaskFailed>(_ => TakeAway(), WhileEnabled);
        EventManager.Subscribe<PilotFirstAidTaskFailed>(_ => TakeAway(), WhileEnabled);
    }
}

/// <summary>The first-aid kit on its shelf.</summary>
public sealed class FirstAidKitObject() : EmergencyStock(ItemType.FirstAidKit);

/// <summary>The shelf of the first-aid kit.</summary>
public sealed class MedkitRelease : EquipmentPlace;
