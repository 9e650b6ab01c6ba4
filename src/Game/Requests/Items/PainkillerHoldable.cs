using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>A painkiller in the hands. It announces being given, and goes once the matter is settled.</summary>
public sealed class PainkillerHoldable : SpecialItemHoldable
{
    bool fakeRelease;

    /// <summary>Whether it is a copy that the packet has handed out.</summary>
    public bool IsClone { get; internal set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Subscribe<PainkillerResult>(OnResult, WhileAlive);
    }

    // The pilots' and the passengers' requests keep their own accounts.
    protected override void OnFinalRelease()
    {
        if (!fakeRelease && !PilotNpc.HasActiveRequest(PilotRequestType.Painkiller)
            && !PassengerSpecialRequestTask.IsActiveRun)
        {
            var recipient = ObjectManager.Instance.GetObjectsOfType<PainkillerRelease>()
                .Select(area => area.GetParentNpc()?.Object).FirstOrDefault(passenger => passenger is not null);
            EventManager.Trigger(new PainkillerResult(Given: true, recipient));
        }
        base.OnFinalRelease();
    }

    void OnResult(PainkillerResult result)
    {
        if (!IsClone && !IsHeld) return;
        fakeRelease = true;
        Interactor.Instance.ForceClear(this, triggerRelease: false);
        Object.SetActive(false);
    }
}

/// <summary>The packet of painkillers. The copies that it hands out can be given only once.</summary>
public sealed class PainkillerObject : SpecialItemObject
{
    protected override bool UseExistingHoldable() => !GetObject || IsInSupplyBox;

    protected override void ConfigureSpawnedClone(HoldableObject spawned)
    {
        if (spawned is PainkillerHoldable copy) (copy.IsClone, copy.IsDelivered) = (true, true);
    }
}
