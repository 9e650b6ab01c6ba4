/*
 * Plays a guest's whole visit to the lavatory in a running flight: assignment, the walk in, the
 * closed door, the call to come out and the walk back. The tests act through the ToiletController
 * or the player and run the game until a state is reached, so the waits build on one another in
 * order.
 */
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Tests.Cabin;

public class LavatoryTests
{
    [Fact]
    public void EachGuestStaysBehindTheClosedDoorUntilAKnockSendsThemBack()
    {
        using var flight = Flight.Seated(2);
        var (game, player, lavatory) = (flight.Game, new Attendant(flight.Game), World.First<ToiletController>()!);
        var runner = TaskRunner.Instance;

        // Zipped with the reversed list, the two passengers swap roles as guest and as the one
        // refused, so the second round also shows that the lavatory can be taken again after a
        // visit.
        foreach (var (guest, other) in flight.Passengers.Zip(flight.Passengers.Reverse()))
        {
            var seat = guest.Object.Position;
            flight.PutPlayerAt(0.9f, 0.7f);
            Assert.True(lavatory.AssignNpc(guest));
            Assert.False(lavatory.AssignNpc(other));
            Assert.Equal((true, false), (guest.IsInToilet, other.IsInToilet));
            // Without this wait the next one could end at once, while the door is still shut from
            // before.
            game.RunUntil(() => lavatory.IsDoorOpen, seconds: 40);
            game.RunUntil(() => !lavatory.IsDoorOpen);
            Assert.True(guest.Object.Position is { X: < -0.6f, Z: > 1.2f }, "The door closes only behind the guest.");

            var knocking = Content.Asset<BaseTaskSo>("KnockOnTheLavatory").RunAsync(runner, runner.Lifetime);
            game.RunUntil(() => lavatory.IsMarked);
            player.Use(lavatory);
            flight.PutPlayerAt(0.9f, 0.7f);
            Assert.True(lavatory.IsFree && lavatory.IsDoorOpen);
            game.RunUntil(() => guest.IsSitting && Vector3.Distance(guest.Object.Position, seat) < 0.4f, seconds: 40);
            Assert.False(guest.IsInTask || lavatory.IsDoorOpen);
            Assert.True(knocking.IsCompleted);
        }
    }

    [Theory]
    [InlineData(0, 1.6f)]
    [InlineData(0, 0.9f)]
    [InlineData(0.2f, 1.8f)]
    public void AGuestWhoComesOutNeverWalksThroughThePlayersEyes(float x, float z)
    {
        using var flight = Flight.Seated(1);
        var (game, guest, lavatory) = (flight.Game, flight.Passengers[0], World.First<ToiletController>()!);
        lavatory.AssignNpc(guest);
        // IsSitting can also hold in the cabin seat; the Z limit makes it the seat behind the
        // door.
        game.RunUntil(() => guest.Object.Position.Z > 1.2f && guest.IsSitting, seconds: 40);
        flight.PutPlayerAt(x, z);

        lavatory.Interact();

        game.RunUntil(() =>
        {
            var eyes = Engine.Picture.Camera.Main!.Object.Position;
            Assert.InRange(Ground.Distance(guest.Object.Position, eyes), 0.25f, 99);
            return guest.Object.Position.Z < 0;
        }, seconds: 30);
    }
}
