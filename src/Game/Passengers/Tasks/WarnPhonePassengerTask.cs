using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Everybody who is on the phone has to be asked to put it away.</summary>
public sealed class WarnPhonePassengerTask : PassengerDirectInteractTask
{
    /// <inheritdoc/>
    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Phone) < 1;

    /// <inheritdoc/>
    protected override EInteractionText SessionMode => EInteractionText.Warn;

    /// <inheritdoc/>
    protected override IEnumerable<NpcPassenger> CollectTargets() =>
        NpcSpawner.Boarded.Where(passenger => passenger.HasBehavior(NpcBehavior.Phone) && !passenger.IsInToilet);

    /// <inheritdoc/>
    protected override void OpenSession(NPCInteractable point) => point.EnableWarnMode();
}
