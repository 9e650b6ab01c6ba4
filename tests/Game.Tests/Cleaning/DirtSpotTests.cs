/*
 * Checks how dirty spots in the cabin are wiped up: how long a wipe takes, which sponges show,
 * what a task that ends early leaves behind, and how vomit differs from litter. Each test builds
 * its own RequestFlight, makes spots dirty through a task or directly, and starts a wipe with
 * Interact or a key press. It then runs the game for fractions of a second, so the figures only
 * make sense against a wipe of about one second.
 */
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Cleaning;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Tests.Requests;

namespace Tests.Cleaning;

public class DirtSpotTests
{
    /// <summary>
    /// Searches the world anew on every read and returns a snapshot, so spots may be wiped while a
    /// loop runs over it. A test that needs the same spots afterwards has to keep the list.
    /// </summary>
    static List<DirtSpot> Dirty => [.. World.All<DirtSpot>(includeInactive: true).Where(spot => spot.IsDirty)];

    [Fact]
    public void OnlyTheServedSpillAndEachPuddleTakesASecondToWipeUp()
    {
        using var flight = new RequestFlight(new() { PassengerSpillCount = 5 });
        var served = flight.Passengers.Take(2).ToList();
        // Five spills are asked for but only two passengers count as served, so no more than two
        // spots may turn dirty.
        served.ForEach(PassengerDrinkServeTracker.NotifyServed);
        var task = new RandomPassengerSpillCleaningTask
        {
            HasSatisfactionType = true, SatisfactionType = SatisfactionType.CleanPassengerSpill,
        };
        flight.Start(task);

        Assert.InRange(Dirty.Count, 1, 2);
        foreach (var spot in Dirty)
        {
            Assert.Contains(spot.Seat!.SittingNpc, served);
            Assert.InRange(MathF.Abs(spot.Object.Position.X), 0.1f, 0.2f);
            flight.StandAt(0, spot.Object.Position.Z + 0.8f);
            flight.Press(GameKeys.Take, spot);
            flight.Game.Run(0.8f);
            // Interacting again 0.8 s into the wipe must neither finish it nor start it over: 0.3
            // s later, at 1.1 s, the puddle has to be gone.
            spot.Interact();
            Assert.True(spot.IsDirty && spot.IsCleaning);
            flight.Game.Run(0.3f);
            Assert.Empty(spot.Object.AllInChildren<Model>());
        }

        flight.Game.RunUntil(() => flight.HasEnded(task), seconds: 1);
        Assert.Equal((1, 0), RequestFlight.Tally(SatisfactionType.CleanPassengerSpill));
    }

    [Fact]
    public void EachSpongeIsInAHandAndTwoAtOnceAreInBoth()
    {
        using var flight = new RequestFlight(new() { SeatDirtCount = 4 });
        var spots = World.All<SeatDirtSpot>(includeInactive: true).Take(2).ToList();
        foreach (var spot in spots)
        {
            spot.SetDirty(true);
            spot.Interact();
            // Shorter than a wipe, so the second begins while the first still needs its hand.
            flight.Game.Run(0.3f);
        }
        var hands = World.All<CrewHand>().Where(hand => hand.IsActive).Select(hand => hand.Object.Name);
        Assert.Equal(["LeftHand", "RightHand"], hands.Order());

        flight.Game.Run(1.3f);
        Assert.DoesNotContain(World.All<CrewHand>(), hand => hand.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATaskThatEndsInMidWipeLeavesNoDirtAndNoSponge(bool isForced)
    {
        using var flight = new RequestFlight(new() { SeatDirtCount = 4 });
        flight.Start(new RandomSeatDirtCleaningTask());
        // Kept from before the end, because Dirty is empty by the time the marks and models are
        // checked.
        var spots = Dirty;
        Assert.All(spots, spot => Assert.True(spot.Seat!.IsOccupied && spot.IsMarked));
        spots[0].Interact();
        flight.Game.Run(0.5f);

        if (isForced) TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        else TaskRunner.Instance.AbandonRunningTasks();
        flight.Game.Step(2);

        Assert.Empty(Dirty);
        Assert.Empty(World.All<Scrubbing>());
        Assert.All(spots, spot => Assert.False(spot.IsMarked || spot.Object.AllInChildren<Model>().Count > 0));
    }

    [Fact]
    public void VomitHasNoLitterAndOutlastsAnInterruptedCleaning()
    {
        using var flight = new RequestFlight(new());
        var spot = PassengerSpillSpot.FindForPassenger(flight.Passengers[0])!;
        spot.SetDirty(true);

        PassengerSpillSpot.ActivateVomitSpill(flight.Passengers[0]);
        spot.Interact();
        flight.Game.Run(0.5f);
        // Switches the spot off halfway through the wipe. The second that follows would be enough
        // to finish, so dirt that is still there at full scale shows that the cleaning was dropped
        // and undone.
        spot.Enabled = false;
        flight.Game.Run(1);

        var seen = Assert.Single(spot.Object.AllInChildren<Model>()).Object;
        Assert.Equal(("Vomit", Vector3.One), (seen.Name, seen.LocalScale));
        Assert.True(spot.IsDirty && spot.IsInteractionAvailable);
    }
}
