/*
 * Checks the world map on the tablet in the hub, where visited cities complete regions and regions
 * complete chapters. Tests write visits into the saved record or the running game, open the map,
 * and claim gifts by its buttons or straight through the collection service. A region's gift can
 * be claimed once, and the second chapter opens only when the first one's own reward is taken.
 * Screen and service are asked side by side, since both must agree.
 */
using Engine.Interface;
using Sunmerra.Progress;
using static Sunmerra.Progress.FlightDestination;
using static Sunmerra.Progress.WorldMapCollectionService;

namespace Tests.Hub;

public sealed class CollectionTests
{
    [Fact]
    public void ARegionsLastCityMakesItsGiftClaimableOnce()
    {
        // Hollywood counts as visited and Las Vegas is only unlocked, so the region lacks one city
        // until the arrival below.
        using var game = Tablet.InHubAfter(2, record =>
        {
            record.VisitedDestinations.Add((int)Hollywood);
            record.UnlockedDestinations.Add((int)LasVegas);
        });
        var screen = game.PickUpTablet();
        // A real attempt to claim, which must be refused while the region is incomplete.
        Assert.False(TryClaimGroupReward(1) || screen.IsShown("MapNotificationBadge"));

        game.Data.SelectDestination(LasVegas);
        game.Data.CompleteFlightArrival();
        Assert.True(screen.IsShown("MapNotificationBadge"));
        game.ChooseByKeys("MapButton");
        Assert.Equal(("3/3", "COMPLETED NORTH AMERICA"), (screen.Read("Region1/txtCount"), screen.Read("NewCountry")));
        // Catches the first save after the click, so the gift and the mark that it was claimed
        // must be written together. A game closed in between can then neither lose the gift nor
        // give it twice.
        var saved = FirstWrite.Of(game, screen.Find<Button>("Region1/ClaimButton").Click);
        game.Run(0.6f);

        var gift = Config.Groups.Single(group => group.GroupId == 1);
        Assert.Equal(
            (gift.SoftReward, gift.GemReward, 1), (saved.Money, saved.Gem, saved.WorldMapClaimedGroupIds.Single()));
        Assert.Equal("North America", screen.Read("PurchaseSuccessPanel/Header"));
        Assert.False(TryClaimGroupReward(1) || screen.IsShown("ClaimButton") || screen.IsShown("NewCountry"));
        game.Choose("PurchaseSuccessPanel/CloseButton");
        game.Choose("WorldMapPanel/BackButton");
        Assert.True(screen.CanPress("MapButton") && !screen.IsShown("MapNotificationBadge"));
        Assert.False(HasNewVisitSinceLastSeen(WorldMapPart.Part1));
    }

    [Fact]
    public void TheSecondChapterAppearsOnlyAfterTheFirstOnesReward()
    {
        using var game = Tablet.InHubAfter(2);
        var screen = game.PickUpTablet();
        game.Data.DebugMarkAllDestinationsVisited();
        game.Choose("MapButton");
        var first = Config.GetGroupsForPart(WorldMapPart.Part1);
        // All cities are visited by now, so only the chapter itself can hold region 6 back.
        Assert.False(TryClaimGroupReward(6) || screen.IsShown("Region6"));

        foreach (var group in first)
        {
            // Tried before each claim, so even one open region must keep the chapter's reward
            // away.
            Assert.False(TryClaimChapterReward(WorldMapPart.Part1) || screen.IsShown("PartRewardPanel"));
            game.Choose($"Region{group.GroupId}/ClaimButton");
            game.Choose("PurchaseSuccessPanel/CloseButton");
        }
        Assert.False(screen.IsShown("Region6"));
        game.Choose("PartRewardPanel/ClaimButton");

        Assert.Equal("PART 1 COMPLETE!", screen.Read("PurchaseSuccessPanel/Header"));
        Assert.True(Config.TryGetChapterReward(WorldMapPart.Part1, out var gift));
        // The money must be exactly the regions' gifts plus the chapter's, with nothing paid
        // twice.
        Assert.Equal(first.Sum(group => group.SoftReward) + gift.SoftReward, game.Data.CurrentMoney);
        game.Choose("PurchaseSuccessPanel/CloseButton");
        var others = Config.GetGroupsForPart(WorldMapPart.Part2).Sum(group => group.RequiredCount);
        Assert.Equal(($"{others}/{others}", false), (screen.Read("VisitedCounterText"), screen.IsShown("Region1")));
        Assert.All(
            Config.GetGroupsForPart(WorldMapPart.Part2),
            group => Assert.True(screen.CanPress($"Region{group.GroupId}/ClaimButton")));
    }

    /// <summary>
    /// Europe has a region in both chapters, and the first takes three cities: of 4 visited, 3
    /// count there and 1 in the second.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 0)]
    [InlineData(4, 3, 1)]
    [InlineData(8, 3, 5)]
    public void ARegionsCitiesFillTheFirstChapterBeforeTheSecond(int visited, int first, int second)
    {
        using var game = GameHost.WithManagers();
        var europe = Config.Groups.FindAll(group => group.Continents.Contains(Continent.Europe));
        // The cities are taken from the first region's list, yet those beyond its three must count
        // for the second.
        SaveGameBridge.Data!.VisitedDestinations.AddRange(
            GetRegionCities(europe[0]).Take(visited).Select(city => (int)city.Destination));

        Assert.Equal([first, second], europe.Select(GetGroupVisitedCount));
    }

    [Fact]
    public void BannersComeInTurnAndSkipAGiftThatIsTakenMeanwhile()
    {
        using var game = Tablet.InHubAfter(2, record => record.VisitedDestinations.AddRange(
            [(int)Hollywood, (int)LasVegas, (int)Honolulu, (int)Cairo]));
        var screen = game.PickUpTablet();
        game.Choose("MapButton");
        // Claimed past the screen while banners are still due, so region 3 must lose its turn.
        Assert.True(TryClaimGroupReward(3));

        game.Run(3.4f);
        Assert.Equal("COMPLETED AFRICA", screen.Read("NewCountry"));
        // Africa was the last in line, so after its time no banner may follow.
        game.Run(3.4f);
        Assert.False(screen.IsShown("NewCountry"));
        game.Choose("LogbookButton");
        // Four cities were added above, and one was visited before.
        Assert.Equal($"5/{game.Data.GetAllDestinations().Count}", screen.Read("VisitedCountryProgressText"));
    }
}
