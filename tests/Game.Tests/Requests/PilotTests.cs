/*
 * Plays through the pilots' requests: fetching what one asks for, handing it over in the cockpit,
 * and what happens when that is impossible or cut short. A test starts a PilotServiceRequestTask,
 * takes the marked item through Fetch, steps between the seats and presses the give key on the
 * pilot. The hands, the pilot's state and the flight's tally then show the outcome. The turn
 * between the pilots is checked across several games that share one data folder.
 */
using Engine.Figures;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Requests;
using Sunmerra.Service;

namespace Tests.Requests;

public class PilotTests
{
    static Interactor Hands => Interactor.Instance;

    /// <summary>
    /// Throws unless exactly one pilot is asking, so it suits neither a request from both nor the
    /// time after a request has ended.
    /// </summary>
    static PilotInteractable Asking => Cockpit.Pilots.Single(point => point.Pilot.IsRequestActive);

    [Theory]
    [InlineData(PilotRequestType.Water, "Drink")]
    [InlineData(PilotRequestType.Napkin, "Napkin")]
    [InlineData(PilotRequestType.Coffee, "Drink")]
    [InlineData(PilotRequestType.Painkiller, "Drink")]
    public void BothPilotsAreServedFromTheTrolleyAndEnjoyIt(PilotRequestType request, string state)
    {
        // Coffee and painkillers have to be put aboard first, since a pilot does not ask for what
        // is not stocked.
        using var flight = new RequestFlight(new(), ItemType.BaristaCoffee, ItemType.PainKillers);
        var task = new PilotServiceRequestTask
        {
            RequestFromAllPilots = true, AllowedRequests = [request], TaskName = "Call", TaskDescription = "Fetch it",
        };
        flight.Start(task);

        foreach (var point in Cockpit.Pilots)
        {
            // The instruction must be back for the second pilot, after it vanished while the first
            // one's item was in hand.
            Assert.Contains("Fetch it", new ScreenDriver(flight.Game).Texts);
            Fetch(flight);
            flight.StandAt(0, 2.75f);
            flight.Game.Step(2);
            Assert.DoesNotContain("Fetch it", new ScreenDriver(flight.Game).Texts);
            flight.Press(GameKeys.Give, point);
            flight.Game.Run(0.5f);
            Assert.Equal(state, point.Object.Require<Animator>().Current().Id.Name);
            // The object shown with the pilot bears the name of the request, so the names of the
            // enum and of the model's parts must agree.
            Assert.True(point.Object.FindDeep(request.ToString())!.IsActive);
        }

        Assert.DoesNotContain("Fetch it", new ScreenDriver(flight.Game).Texts);
        Assert.Equal((true, false), (flight.HasEnded(task), Hands.IsHolding));
        Assert.Equal((2, 0), RequestFlight.Tally(SatisfactionType.PilotService));
        // The trolley has to return to its food shelf and no marker may remain, or the next
        // service would start from the wrong state.
        Assert.Equal(CartServiceShelf.Food, FoodCartHoldableObject.ResolveServiceOnTopForAll());
        Assert.DoesNotContain(World.All<BaseObject>(), thing => thing.IsMarked);
    }

    [Fact]
    public void APilotAsksOnlyForWhatIsStockedAndTakesOnlyThat()
    {
        // Nothing extra is aboard, so of the three allowed requests only the napkin can be chosen.
        using var flight = new RequestFlight(new());
        flight.Start(new PilotServiceRequestTask
        {
            AllowedRequests = [PilotRequestType.Coffee, PilotRequestType.Painkiller, PilotRequestType.Napkin],
        });
        var point = Asking;
        Assert.Equal(PilotRequestType.Napkin, point.Pilot.CurrentRequest);

        // Fills the hands with something the pilot did not ask for; neither key may hand it over
        // or end the request.
        ServiceBox.For(OrderType.Serving)!.TryPickOneIntoHands();
        flight.StandAt(0, 2.75f);
        flight.Press(GameKeys.Give, point);
        flight.Press(GameKeys.Take, point);

        Assert.Equal((true, true), (point.Pilot.IsRequestActive, Hands.IsHolding));
        Assert.Equal("Take a napkin from the trolley", point.GetHint());
    }

    [Fact]
    public void PilotsTakeTurnsAlsoAfterARestart()
    {
        using var data = new TemporaryFolder();
        List<string> asked = [];
        for (var evening = 0; evening < 3; evening++)
        {
            // Disposed at the end of each round, before the next game opens the same folder. Only
            // what was stored there can tell whose turn it is.
            using var game = new GameHost("Cabin", dataFolder: data.Path).WaitFor(ESceneType.GameLevel);
            asked.Add(Cockpit.TakeTurn(_ => true)!.Object.Name);
        }

        Assert.Equal(["Captain", "FirstOfficer", "Captain"], asked);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APilotWhoFaintsOrIsPassedOverCountsAsMissedAndTheHandsAreEmptied(bool faints)
    {
        using var flight = new RequestFlight(new());
        var task = new PilotServiceRequestTask();
        flight.Start(task);
        // Kept now, because Asking would throw once the request has been passed over.
        var pilot = Asking.Pilot;
        Fetch(flight);

        if (faints) pilot.StartFirstAidRequest();
        else TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        flight.Game.Run(0.5f);

        Assert.Equal((true, false), (flight.HasEnded(task), Hands.IsHolding));
        // A fainted pilot still has an active request, which is now the one for first aid; a pilot
        // passed over has none.
        Assert.Equal((faints, faints), (pilot.IsFainted, pilot.IsRequestActive));
        Assert.Equal((0, 1), RequestFlight.Tally(SatisfactionType.PilotService));
    }

    /// <summary>
    /// Needs a running request that marks exactly one source apart from the pilots, and leaves the
    /// player with the item in hand.
    /// </summary>
    static void Fetch(RequestFlight flight)
    {
        flight.StandAt(0.5f, 1.1f);
        // Pilots are left out because they can be marked as well, and Single would then find more
        // than one.
        var source = World.All<InteractableObject>().Single(thing => thing is not PilotInteractable && thing.IsMarked);
        flight.Press(GameKeys.Take, source);
        // The item does not have to arrive in the frame of the key press, so this waits up to
        // three seconds for it.
        flight.Game.RunUntil(() => Hands.IsHolding, seconds: 3);
    }
}
