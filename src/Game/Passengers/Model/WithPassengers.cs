using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>What seats, flows and the task manager can say once there are passengers.</summary>
public static class WithPassengers
{
    extension(SeatController seat)
    {
        /// <summary>The passenger who has this seat.</summary>
        public NpcPassenger? SittingNpc
        {
            get => seat.Occupant as NpcPassenger;
            set => seat.Occupant = value;
        }

        /// <summary>The seat in which a passenger sits, be it the wrong one.</summary>
        public static SeatController? FromNpc(NpcPassenger? npc)
        {
            if (!npc.IsAlive()) return null;
            var point = npc.RuntimeProfile.WrongSeat ? npc.WrongSeatPoint ?? npc.SeatPoint : npc.SeatPoint;
            return point?.GetInParents<SeatController>();
        }
    }

    extension(TaskFlowSO flow)
    {
        /// <summary>Whether somebody has to take a wrong seat, because a task sends them to the right one.</summary>
        public bool RequiresWrongSeat => flow.ContainsTaskOfType<CorrectSeatPassengerTask>();

        /// <summary>Whether somebody has to be on the phone, because a task warns them.</summary>
        public bool RequiresPhoneWarn => flow.ContainsTaskOfType<WarnPhonePassengerTask>();
    }

    extension(TaskManager manager)
    {
        /// <summary>Switches a class on and lights the passengers who will order this.</summary>
        public void RegisterActiveTaskTypeServing(Type type, OrderType order) => manager.RegisterActiveTaskType(
            type, target => target is NPCInteractable { WillBeServed: true } point && point.HasOrderType(order));

        /// <summary>Switches a class on and lights the passengers who take the current release task's item.</summary>
        public void RegisterActiveTaskTypeRelease(Type type) =>
            manager.RegisterActiveTaskType(type, target => target is NPCInteractable { TakeOverCurrentRelease: true });
    }
}
