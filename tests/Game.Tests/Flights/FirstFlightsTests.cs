namespace Tests.Flights;

public class FirstFlightsTests
{
    [Fact]
    public void ANewPlayerFliesThreeFlightsAndBuysARoute()
    {
        using var game = new GameHost();
        var player = new TestPlayer(game);
        try
        {
            for (var flight = 1; flight <= 3; flight++)
            {
                player.Fly();
                Console.WriteLine($"flight {flight} ends at {Clock.UnscaledTime}");
                player.Collect();
                player.ChooseRoute(buys: flight == 1);
            }
        }
        finally
        {
            File.WriteAllLines("/tmp/l/flights.script", player.Desk.Script);
        }
    }
}
