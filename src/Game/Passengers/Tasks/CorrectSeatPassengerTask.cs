using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>Whoever took a wrong seat has to be sent to their own.</summary>
public sealed class CorrectSeatPassengerTask : PassengerDirectInteractTask
{
    /// <inheritdoc/>
    public override bool IsDisabledByPassengerConfig => PassengerAssignmentService.GetEffectiveWrongSeatCount() < 1;

    /// <inheritdoc/>
    protected override EInteractionText SessionMode => EInteractionText.Warn;

    /// <inheritdoc/>
    protected override IEnumerable<NpcPassenger> CollectTargets() =>
        NpcSpawner.Boarded.Where(passenger => passenger.WrongSeatPoint is not null);
}
