using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Everybody who is on the phone has to be asked to put it away.</summary>
public sealed class WarnPhonePassengerTask : PassengerDirectInteractTask
{
    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Phone) < 1;

    protected override EInteractionText SessionMode => EInteractionText.Warn;

    protected override IEnumerable<NpcPassenger> CollectTargets() =>
        NpcSpawner.Boarded.Where(passenger => passenger.HasBehavior(NpcBehavior.Phone) && !passenger.IsInToilet);

    protected override void OpenSession(NPCInteractable point) => point.EnableWarnMode();
}
