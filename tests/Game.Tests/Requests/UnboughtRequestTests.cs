/*
 * Checks how a round mixes owned requests with one that is not in stock, and how the answer to
 * that offer is counted. RequestSequence is tested on its own first. The tests with a
 * RequestFlight then start a task, give an answer, play the advertisement if one was chosen, and
 * compare tallies, money and gems. Another test builds a small Floor to see which objects remain
 * when a supply was not bought.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Requests;
using Sunmerra.Service;

namespace Tests.Requests;

/// <summary>Requests for something that is not on board: an ad, gems or a refusal settles them.</summary>
public class UnboughtRequestTests
{
    /// <summary>
    /// These are the flags of Bought plus Beer, so beer is the only request that has to be made as
    /// an offer.
    /// </summary>
    const SpecialRequestType ThreeBoughtAndBeer =
        SpecialRequestType.Nuts | SpecialRequestType.Pillow | SpecialRequestType.Blanket | SpecialRequestType.Beer;

    static readonly ItemType[] Bought = [ItemType.Nuts, ItemType.Pillow, ItemType.Blanket];

    /// <summary>
    /// The special requests have a skip of their own, which a beer obtained by advertisement or
    /// gems uses up.
    /// </summary>
    static bool IsSkipLeft => TaskRunner.Instance.IsAdSkipAvailable(TaskRunner.AdSkipBucket.Special);

    /// <summary>
    /// Three owned requests with an advertisement allowed give owned, ad, owned. One slot leaves no
    /// second place, so it stays owned; with nothing owned the offer stands alone, or the round is
    /// empty if it is not allowed.
    /// </summary>
    [Theory]
    [InlineData(3, 3, true, "owned ad owned")]
    [InlineData(3, 3, false, "owned owned owned")]
    [InlineData(1, 3, true, "owned")]
    [InlineData(9, 1, true, "owned ad")]
    [InlineData(5, 0, true, "ad")]
    [InlineData(2, 0, false, "")]
    public void AtMostOneRequestOfARoundNeedsAnAdAndItComesSecond(int count, int bought, bool allowsAd, string expected)
    {
        using var game = GameHost.WithManagers();
        var onSale = SpecialRequestDatabaseSo.Load()!.OnSale(SpecialRequestOwnership.AllRequestFlags).ToList();
        // Only the first few requests on sale are granted; the rest remain candidates for the
        // offer.
        foreach (var request in onSale.Take(bought)) ContentManager.Instance.ForceGrant(request.RequiredSubCategory);

        var slots = RequestSequence.Build(onSale, count, allowsAd);

        Assert.Equal(expected, string.Join(' ', slots.Select(slot => slot.RequiresAd ? "ad" : "owned")));
        Assert.All(slots, slot => Assert.Equal(slot.RequiresAd, !slot.Request.IsOwned()));
        Assert.Distinct(slots);
    }

    [Theory]
    [InlineData("WatchAd", 1, 0)]
    [InlineData("PayGems", 1, 0)]
    [InlineData("NoThanks", 0, 1)]
    public void TheFarthestGrownUpAsksForItAndTheAnswerSettlesOnlyThat(string answer, int done, int missed)
    {
        using var flight = new RequestFlight(new() { SpecialRequestCount = 3 }, Bought).AfterTheFirstRound();
        flight.Game.AwaitVideo();
        var task = new PassengerSpecialRequestTask { AllowedRequests = ThreeBoughtAndBeer };
        flight.Start(task);
        var cart = World.First<FoodCartHoldableObject>()!.Object.Position;
        // The unowned request should go to the adult farthest from the trolley, so that guest is
        // worked out here independently of the task.
        var guest = flight.Passengers.Where(guest => !guest.IsChild)
            .MaxBy(guest => Vector3.Distance(guest.Object.Position, cart))!;
        Assert.Equal((3, true), (flight.Asking.Count, guest.HasOrder(OrderType.Beer)));

        flight.StandBy(guest);
        flight.LookAt(guest.Interactable);
        var (data, price) = (flight.Game.Data, int.Parse(new ScreenDriver(flight.Game).Read("PayGems/Words")));
        // The balance is set to exactly the price. Paying therefore leaves 0, and the other
        // answers leave the price untouched.
        data.GemUpdated(price - data.CurrentGem);
        flight.Answer(answer, guest.Interactable);
        if (answer == "WatchAd") flight.Game.WatchAd();
        // This reward arrives when the request has already been answered, and must not change the
        // tally or pay again.
        AdBreak.Reward("BEERADUNLOCK");
        flight.Game.Run(0.5f);

        Assert.Equal((done, missed), RequestFlight.Tally(SatisfactionType.GiveBeer));
        var dollars = done * data.GetSpecialRequestManifestDollars("Beer");
        Assert.Equal((dollars, done == 0), (RequestFlight.Earned("Beer"), IsSkipLeft));
        Assert.Equal(done == 1, guest.Props.IsShown(Prop.Beer));
        Assert.Equal(answer == "PayGems" ? 0 : price, data.CurrentGem);
        // The other two guests still ask, so the round may end only after they have been attended
        // to.
        Assert.Equal((2, false), (flight.Asking.Count, flight.HasEnded(task)));
        flight.Asking.ForEach(flight.Attend);
        flight.Game.RunUntil(() => flight.HasEnded(task), seconds: 2);
    }

    [Fact]
    public void WithoutTheSupplyItsStockIsHiddenAndOnlyThePlaceThatMakesTheOfferRemains()
    {
        // Stock and Shelf should vanish because no bag was bought. Lap differs from Shelf by
        // willSkipFirst and is the one that stays, unmarked.
        using var floor = new Floor(
            Floor.Thing("Stock", "VomitBagObject", -1, 1.5f) + Floor.Thing("Shelf", "VomitBagRelease", 0, 1.5f)
            + Floor.Thing("Lap", "VomitBagRelease", 1, 1.5f, """ "willSkipFirst": true """),
            ("bags.assets.json", """
                { "BringBag": { "type": "ReleaseObjectTask", "delay": 0,
                  "targetObjectTypeName": "VomitBagHoldable", "releaseAreaTypeName": "VomitBagRelease" } }
                """));

        new FlowRig(floor.Game).Run(Content.Asset<BaseTaskSo>("BringBag"), FlowRig.Chore("After"));
        floor.Game.Run(0.5f);

        var left = Assert.Single(World.All<BaseObject>(), thing => thing.GetType().Name.StartsWith("VomitBag"));
        Assert.Equal(("Lap", false), (left.Object.Name, left.IsMarked));
    }

    [Theory]
    [InlineData("WatchAd", 1, 1)]
    [InlineData("NoThanks", 0, 2)]
    public void WithNothingInStockPilotsAskBehindAnAdWhichServesOnlyOne(string answer, int done, int missed)
    {
        using var flight = new RequestFlight(new());
        flight.Game.AwaitVideo();
        // Both pilots ask although no request is allowed from stock. Watching serves one and
        // leaves the other as a miss; refusing counts two misses.
        var task = new PilotServiceRequestTask { RequestFromAllPilots = true, AllowedRequests = [] };
        flight.Start(task);

        flight.StandAt(0, 2.75f);
        flight.Answer(answer, Cockpit.Pilots[0]);
        if (answer == "WatchAd") flight.Game.WatchAd();

        flight.Game.RunUntil(() => flight.HasEnded(task), seconds: 1);
        flight.Game.Step(2);
        Assert.Equal((done, missed), RequestFlight.Tally(SatisfactionType.PilotService));
        Assert.False(PilotNpc.HasActiveRequest(PilotRequestType.Painkiller));
    }
}
