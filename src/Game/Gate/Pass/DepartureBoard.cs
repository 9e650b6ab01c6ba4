using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Gate;

/// <summary>Shows the true flight, in the words that a right pass has for it.</summary>
public sealed class DepartureBoard : Component
{
    [Child] Label flight = null!;
    [Child] Label from = null!;
    [Child] Label to = null!;

    protected override void OnStart()
    {
        var truth = PassTexts.Of(DataManager.Instance.GetCurrentFlightRoute());
        (flight.Text, from.Text, to.Text) = (truth.Flight, truth.From, truth.To);
    }
}
