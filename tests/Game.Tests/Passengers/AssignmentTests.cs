/*
 * Checks how passengers are chosen for behaviours, orders and errands, calling
 * PassengerAssignmentService directly or through the scratch card and sleep services. Each test
 * builds its own Flight, whose settings say how many of each kind are wanted, then reads the
 * outcome from the passengers' RuntimeProfile. Picks change those profiles and are remembered, so
 * the order of calls within a test matters.
 */
using Sunmerra.Core;
using Sunmerra.Passengers;
using static Sunmerra.Passengers.PassengerAssignmentService;

namespace Tests.Passengers;

public class AssignmentTests
{
    [Fact]
    public void SuitcaseAndPhoneNeverFallOnOnePerson()
    {
        // Three suitcases and three phones are wanted from four people. The suitcases take three
        // of them, so one phone finds a bearer and the shortfall is logged.
        using var flight = new Flight(4, new() { SuitcaseCount = 3, PhoneCount = 3, WrongSeatCount = 1 }).LineUp();

        // Order() sorts by enum value, so the expected list also relies on Suitcase coming before
        // Phone in NpcBehavior.
        Assert.Equal(
            [NpcBehavior.Suitcase, NpcBehavior.Suitcase, NpcBehavior.Suitcase, NpcBehavior.Phone],
            flight.Passengers.Select(passenger => passenger.RuntimeProfile.Behaviors).Order());
        Assert.Contains(flight.Game.Logged, entry => entry.Message.Contains("requested 3 assignments but only 1"));
        Assert.Equal(0, GetEffectiveWrongSeatCount());
    }

    [Fact]
    public void OrdersGoRoundInTurnsAndOnlyToThoseWithATray()
    {
        using var flight = Flight.Seated(14, new() { MealCount = 20, WaterCount = 2 });

        PickAndAssignOrdersRoundRobin(
            [OrderType.Meal, OrderType.Serving, OrderType.Meal, OrderType.Napkin], flight.Passengers);

        Assert.Equal(2, flight.Passengers.Count(passenger => passenger.RuntimeProfile.OrderType == OrderType.Serving));
        // The equality works both ways: everyone with a seat in front orders, and nobody without
        // one does.
        Assert.All(
            flight.Passengers, passenger => Assert.Equal(passenger.HasSeatInFront, passenger.RuntimeProfile.WillOrder));
        // Everyone with a seat in front holds an order by now, so the blanket can only go to
        // somebody without one, who is thus still eligible for this kind.
        Assert.False(Assert.Single(PickAndAssignForOrder(OrderType.Blanket, flight.Passengers)).HasSeatInFront);
    }

    [Fact]
    public void ThePassengerOfTheLastPickComesLast()
    {
        using var flight = Flight.Seated(2);
        // With two people the eight picks must alternate, A B A B and so on, which makes picks[0]
        // A and picks[^1] B.
        var picks = Enumerable.Range(0, 8).Select(_ => PickForToilet(flight.Passengers)).ToList();

        Assert.All(picks.Zip(picks.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
        // Coming last is not being barred: B is still picked when nobody else is offered.
        Assert.Same(picks[^1], PickForToilet([picks[^1]!]));
        // B was picked last, so A is next, even though this pick is for a behaviour and the
        // earlier ones were for the toilet.
        Assert.Same(picks[0], Assert.Single(PickAndAssignForBehavior(NpcBehavior.Vomit, flight.Passengers, 1)));
    }

    [Fact]
    public void ChildrenAskForNeitherScratchCardsNorAlcohol()
    {
        using var flight = Flight.Seated(40, new() { ScratchCardCount = 40 });
        NpcPassenger[] children = [.. flight.Passengers.Where(passenger => passenger.IsChild)];

        Assert.Empty(PickAndAssignForBehavior(NpcBehavior.ScratchCard, children));
        Assert.False(TryPickAndAssignOneForOrder(OrderType.Beer, children));
        Assert.False(TryPickAndAssignOneForOrder(OrderType.Wine, children));
        // This also proves that the flight has children at all; with an empty array the three
        // refusals above would hold for nothing.
        Assert.True(TryPickAndAssignOneForOrder(OrderType.Popcorn, children));
    }

    [Fact]
    public void WhoeverIsMarkedForAPhoneRoundBuysNothing()
    {
        using var flight = Flight.Seated(2);
        var marked = flight.Passengers[0];
        marked.RuntimeProfile = marked.RuntimeProfile.With(NpcBehavior.Phone);

        Assert.Equal([flight.Passengers[1]], PickForDutyFree(flight.Passengers, count: 1));
        // Unlike the toilet pick, this one has no fallback: a lone ineligible candidate gives an
        // empty result.
        Assert.Empty(PickForDutyFree([marked], count: 1));
    }

    [Fact]
    public void WhoeverWantsAScratchCardOrdersOneAndIsBusy()
    {
        // Two cards for three guests leave one who wants none, so both halves of the comparison
        // below are exercised.
        using var flight = Flight.Seated(3, new() { ScratchCardCount = 2 });
        var wanters = ScratchCardPassengerService.AssignScratchCardWanters();

        Assert.Equal(2, wanters.Count);
        Assert.All(flight.Passengers, passenger =>
        {
            var wants = wanters.Contains(passenger);
            Assert.Equal((wants, !wants), (passenger.HasOrder(OrderType.ScratchCard), passenger.IsFreeForTask));
        });
    }

    [Fact]
    public void TroubleStrikesTheBusyButSleepDoesNot()
    {
        using var flight = Flight.Seated(3, new() { SleepCount = 3, VomitCount = 3 });
        var busy = flight.Passengers[0];
        busy.SetInTask(true);

        // Three sleepers are wanted, but the busy guest is passed over. The two intenders are
        // still awake and hold an order for a sleep kit.
        var intenders = SleepingPassengerService.AssignSleepIntenders().ToList();
        Assert.Equal(2, intenders.Count);
        Assert.All(
            intenders, passenger => Assert.True(!passenger.IsSleeping && passenger.HasOrder(OrderType.SleepKit)));

        // With one intender inactive and the third guest busy, just one can fall asleep.
        intenders[0].Object.SetActive(false);
        Assert.True(Assert.Single(SleepingPassengerService.AssignAndSleep()).IsSleeping);
        // One guest is inactive and one asleep, so the busy one is all that remains for the
        // vomiting, and being in a task does not spare them.
        Assert.Same(busy, Assert.Single(PickAndAssignForBehavior(NpcBehavior.Vomit, flight.Passengers)));
    }
}
