/*
 * Checks the world tour panel of the tablet: buying routes, the ticket that is filled in, and the
 * map with its pins and plane. Each test prepares a record, opens the panel with PlayButton and
 * then works through city rows named after their destination. Buying and picking are separate
 * steps, so a bought city must still be selected before a flight can start. Map tests compare
 * rectangles and centres on the screen, where Y grows downwards, and one checks the framing
 * arithmetic without a game.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class WorldTourTests
{
    [Fact]
    public void AVideoPaysTheRestOfARouteUpToItsLimit()
    {
        using var game = Tablet.InHubAfter(3, record => record.Money = 100);
        var screen = game.PickUpTablet();
        game.AwaitVideo();
        game.Choose("PlayButton");
        game.Choose("Vienna/BuyButton");
        // With 100 coins too much is missing for Vienna, so the panel names the cost but offers no
        // video; Paris, below, is within the limit.
        Assert.Equal(("Unlock Cost", false), (screen.Read("traningCostTxt"), screen.IsShown("earnCoinBtn")));
        game.Choose("playBtn");

        game.Choose("Paris/BuyButton");
        game.Choose("earnCoinBtn");
        var saved = FirstWrite.Of(game, game.WatchAd);
        game.Run(0.5f);

        // Both values come from the first write after the ad, so the reward and the route must be
        // saved together.
        Assert.Equal((0, true), (saved.Money, saved.UnlockedDestinations.Contains((int)FlightDestination.Paris)));
        game.Choose("WorldTourPanel/PurchaseSuccessPanel/CloseButton");
        Assert.True(screen.CanPress("Paris/SelectButton"));
    }

    [Fact]
    public void ARouteIsBoughtOncePickedAndFlown()
    {
        // Exactly the price of Paris: enough for that city, too little for Madrid, and nothing
        // left afterwards.
        using var game = Tablet.InHubAfter(1, record => record.Money = Numbers.PriceOf(FlightDestination.Paris));
        var screen = game.PickUpTablet();
        game.Choose("PlayButton");
        // Nothing is picked yet, so the ticket has a dash for its target and cannot start a
        // flight.
        Assert.Equal(("—", false), (screen.Read("ToText"), screen.CanPress("StartFlightButton")));
        Assert.Equal(
            "REQUIRED BLUEFINCH AIR",
            screen.Read($"{Numbers.CityOf(AirlineCompanies.DCAirlines).Destination}/CountryText"));

        // The refused city comes first, because Paris can only be bought afterwards if the refusal
        // took no coins.
        game.Choose("Madrid/BuyButton");
        Assert.Contains("You need more coins to unlock this destination.", screen.Texts);
        game.Choose("btnNoThanks");
        game.Choose("Paris/BuyButton");
        Assert.Contains("Paris is yours!", screen.Texts);
        game.Choose("WorldTourPanel/PurchaseSuccessPanel/CloseButton");
        // The dash is still there: buying a city does not pick it.
        Assert.Equal(("0", "—"), (screen.Read("WorldTourPanel/MoneyText"), screen.Read("ToText")));
        Assert.Equal((false, true), (screen.IsShown("Paris/BuyButton"), screen.IsShown("Paris/JustBought")));
        Assert.True(screen.IsShown("Hint/Select"));
        // After three seconds the hint about selecting has given way to the one about the bonus.
        game.Run(3);
        Assert.Equal((false, true), (screen.IsShown("Hint/Select"), screen.IsShown("Hint/Bonus")));

        // On disk now, without any quitting that a killed program would miss.
        var written = FirstWrite.OnDisk();
        Assert.Equal((0, true), (written.Money, written.UnlockedDestinations.Contains((int)FlightDestination.Paris)));

        game.Choose("Paris/SelectButton");
        // Read while Paris is picked, then compared both with the ticket and with the flight
        // itself.
        var salary = game.Data.GetCurrentFlightSalary().Total;
        Assert.Equal(
            ("3,627 MI", Money.InThousands(salary)), (screen.Read("DistanceText"), screen.Read("SalaryTotalText")));
        // Picking another city in between keeps the earlier choice of Paris from deciding the
        // result after the flight.
        game.Choose("Hollywood/SelectButton");
        game.FlyTo(FlightDestination.Paris);
        Assert.Equal(
            ("Paris", salary),
            (game.Data.GetCurrentFlightRoute().DestinationName, game.Data.GetCurrentFlightSalary().Total));
    }

    [Fact]
    public void ItOpensAtTheFirstCityThatCanBePaidAndThePointerOnAPriceFillsTheTicketOnly()
    {
        using var game = Tablet.InHubAfter(3, record =>
        {
            // Madrid and Vienna are the only cities left to buy, and the money is just enough for
            // Madrid, so the list should open there.
            record.Money = Numbers.PriceOf(FlightDestination.Madrid);
            record.UnlockedDestinations.AddRange(Enum.GetValues<FlightDestination>()
                .Where(city => city is not (FlightDestination.Madrid or FlightDestination.Vienna)).Select(city => (int)city));
        });
        var screen = game.PickUpTablet();
        game.Choose("PlayButton");
        var list = screen.Find<Element>("Cities").ScreenRect;
        Assert.True(list.Contains(screen.Find<Element>("Madrid/BuyButton").ScreenCenter));

        game.Choose("Paris/SelectButton");
        // Hovering shows Vienna on the ticket but leaves it unable to start; once the pointer
        // moves away, the picked Paris returns.
        game.Feed.MovePointer(screen.Find<Element>("Vienna/BuyButton").ScreenCenter);
        game.Run(0.1f);
        Assert.Equal(("VIENNA", "4,223 MI", false), Ticket());
        game.Feed.MovePointer(Vector2.One);
        game.Run(0.1f);
        Assert.Equal(("PARIS", "3,627 MI", true), Ticket());

        (string, string, bool) Ticket() =>
            (screen.Read("ToText"), screen.Read("DistanceText"), screen.CanPress("StartFlightButton"));
    }

    [Theory]
    [InlineData(FlightDestination.NewYork)]
    [InlineData(FlightDestination.Honolulu)]
    [InlineData(FlightDestination.Auckland)]
    [InlineData(FlightDestination.Dubai)]
    [InlineData(FlightDestination.Amsterdam)]
    public void BothEndsOfEveryRouteStayInViewAndApart(FlightDestination origin)
    {
        using var game = Tablet.InHubAfter(1, record => record.CurrentLocation = (int)origin);
        // Gives each target a select button, so the loop can pick it without buying.
        game.Data.DebugMarkAllDestinationsVisited();
        var screen = game.PickUpTablet();
        game.Choose("PlayButton");
        // One unit of margin allows for rounding at the edge of the view.
        var window = screen.Find<Element>("Viewport").ScreenRect.Grown(1);

        foreach (var target in Enum.GetValues<FlightDestination>().Where(city => city != origin))
        {
            game.Choose($"{target}/SelectButton");
            Rect[] parts = [Part(origin, "Head"), Part(origin, "AltBar"), Part(target, "Head"), Part(target, "AltBar")];
            Assert.All(parts, part => Assert.True(window.Contains(part.Min) && window.Contains(part.Max), $"{target}"));
            // Each part overlaps itself, so a count of one means that it touches none of the other
            // three.
            Assert.All(parts, part => Assert.True(parts.Count(part.Overlaps) == 1, $"{target} is crowded"));
        }

        Rect Part(FlightDestination city, string name) => screen.Find<Element>($"{city}Pin/{name}").ScreenRect;
    }

    /// <summary>
    /// The wider span decides the zoom: 0.2 between the points plus 0.22 on both sides is 0.64, and
    /// 1 / 0.64 = 1.5625. Centring x = 0.3 would need a shift of 0.2 * 1.5625 = 0.3125, but the
    /// map's edge allows only (1.5625 - 1) / 2 = 0.28125. For y = 0.55 the shift of -0.078125 is
    /// within that limit.
    /// </summary>
    [Fact]
    public void TheZoomLeavesNoGapBesideTheMap() => Assert.Equal(
        new MapView(1.5625f, new(0.28125f, -0.078125f)),
        MapView.Framing(new(0.2f, 0.5f), new(0.4f, 0.6f), padding: 0.22f, smallestSpan: 0.28f, largestZoom: 2.75f),
        (expected, actual) =>
            Maths.IsAbout(expected.Zoom, actual.Zoom) && Vector2.Distance(expected.Shift, actual.Shift) < 1e-5f);

    [Theory]
    [InlineData(FlightDestination.Tokyo)]
    [InlineData(FlightDestination.Honolulu)]
    public void ThePlaneFliesNoseFirstOverAnArchToTheTarget(FlightDestination target)
    {
        using var game = Tablet.InHubAfter(1, record => record.UnlockedDestinations.Add((int)target));
        var screen = game.PickUpTablet();
        game.Choose("PlayButton");
        game.Choose($"{target}/SelectButton");
        var plane = screen.Find<Element>("MapInner/Plane");
        var start = screen.Find<Element>("NewYorkPin/Head").ScreenCenter;
        var end = screen.Find<Element>($"{target}Pin/Head").ScreenCenter;

        var track = new List<Vector2> { plane.ScreenCenter };
        // Six frames pass before each check, so there is a movement whose direction can be
        // compared.
        for (game.Step(6); plane.IsActive; game.Step(6))
        {
            // The nose is the middle of the plane's right edge; a dot product above 0.98 keeps it
            // within about 11 degrees of the path.
            var nose = plane.ToScreen(plane.Size * new Vector2(1, 0.5f)) - plane.ScreenCenter;
            Assert.True(Vector2.Dot(nose.Normalized(), (plane.ScreenCenter - track[^1]).Normalized()) > 0.98f);
            track.Add(plane.ScreenCenter);
        }

        Assert.True(Vector2.Distance(track[^1], end) < 10);
        // A smaller Y is higher, so halfway along the plane must be over 15 units above the middle
        // of the straight line.
        Assert.True(track[track.Count / 2].Y < (start.Y + end.Y) / 2 - 15);
        // The flight is shown again after it ends, within six seconds.
        game.RunUntil(() => plane.IsActive, seconds: 6);
    }
}
