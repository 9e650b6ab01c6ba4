using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Whoever took a wrong seat has to be sent to their own.</summary>
public sealed class CorrectSeatPassengerTask : PassengerDirectInteractTask
{
    public override bool IsDisabledByPassengerConfig => PassengerAssignmentService.GetEffectiveWrongSeatCount() < 1;

    protected override EInteractionText SessionMode => EInteractionText.Warn;

    protected override IEnumerable<NpcPassenger> CollectTargets() =>
        NpcSpawner.Boarded.Where(passenger => passenger.WrongSeatPoint is not null);
}
