using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Somebody pinches their nose and asks for a napkin.</summary>
public sealed class NosebleedRequestTask : ErrandRequestTask<PassengerNosebleedHelped>
{
    protected override Errand Errand => NosebleedRuntime.Current;

    protected override bool TryBegin(NpcPassenger passenger)
    {
        passenger.PlayNosebleedHoldPose();
        passenger.BubbleController.ShowBubble(OrderType.Napkin);
        return true;
    }
}

/// <summary>The player gives the napkin.</summary>
public sealed class NosebleedReturnTask : ErrandReturnTask
{
    protected override Errand Errand => NosebleedRuntime.Current;
}
