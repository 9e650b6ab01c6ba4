using Sunmerra.Cabin;
using Sunmerra.Care;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Tests.Flights;

namespace Tests.Care;

/// <summary>Errands at their extremes: in the fullest cabin, and as the last thing of a flight.</summary>
public class LostThingTests
{
    [Fact]
    public void WithEverySeatTakenEachPlaceOfALostThingIsReachedFromTheAisleFromBothSides()
    {
        using var flight = Flight.Seated(passengers: 0);
        var phone = LostItemDatabaseSo.Resolve()!.Entries[0];
        var places = LostItemSpawnPoint.GetActivePoints();
        Assert.NotEmpty(places);

        foreach (var place in places)
        {
            using var search = new TaskRun("");
            var thing = place.Lay<LostItemHoldable>(phone)!;
            search.Activate(typeof(LostItemHoldable));
            foreach (float along in new[] { 1f, -1f })
            {
                flight.PutPlayerAt(0, place.Object.Position.Z + along);
                new ServiceRound(flight.Game).AimAt(thing);
                Assert.True(Interactor.Instance.CanBeginHold, $"{place} is out of reach.");
            }
            thing.Object.Destroy();
        }
    }

    [Theory]
    [InlineData(false, 9, "Passport Phone")]
    [InlineData(true, 9, "Phone")]
    [InlineData(true, 0, "")]
    public void OnlyThingsWithALineAreDrawnEachOnceAndToBeGatheredOnlyThoseThatCanBe(
        bool areGathered, int count, string expected)
    {
        using var game = GameHost.WithManagers();
        var (both, bare) = (LostItemDatabaseSo.Resolve()!.Entries[0].ItemPrefab, Content.Template("ExtraNuts"));
        (ELostItemType Type, Template? Thing)[] rows =
        [
            (ELostItemType.Phone, both), (ELostItemType.Phone, both), (ELostItemType.Passport, bare),
            (ELostItemType.Wallet, null), (ELostItemType.Book, both),
        ];
        var things = new LostItemDatabaseSo
        {
            Entries = [.. rows.Select(row => new LostItemDefinition { ItemType = row.Type, ItemPrefab = row.Thing })],
        };
        List<LostItemDefinition> drawn = [new()];

        Assert.Equal(expected != "", things.TryGetRandomUniqueDefinitions(count, drawn, areGathered));
        Assert.Equal(expected, string.Join(' ', drawn.Select(thing => $"{thing.ItemType}").Order()));
    }

    [Theory]
    [InlineData("LostItem")]
    [InlineData("Nosebleed")]
    public void TheThanksForAFlightsLastErrandAreInItsSummary(string errand)
    {
        using var flight = new Requests.RequestFlight(new() { NosebleedCount = 1, LostItemCount = 1 });
        foreach (var guest in flight.Passengers) guest.Interactable.ChangeState();
        TaskRunner.Instance.RunFlow(FlowRig.Flow([Content.Asset<BaseTaskSo>(errand)]), false).Forget();

        new TestPlayer(flight.Game).Fly();

        Assert.True(LevelEndUI.Instance.Settlement!.Snapshot.TotalSatisfactionScore > 0);
    }
}
