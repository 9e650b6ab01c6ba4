using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Briefing;

namespace Tests.Flights;

/// <summary>
/// Every flight from its own start, once with plain supplies and once with good ones; the <see cref="Evening"/> judges
/// pace and tip. The first three are flown plainly in <see cref="FirstFlightsTests"/>. The others get their good
/// supplies in the second round of the loop, so that the other side of their windows is flown as well.
/// </summary>
public class LaterFlightsTests
{
    public static TheoryData<int, int> FlightsAndStars =>
    [
        .. ShippedFlights.Numbers.Where(ShippedFlights.Loops).Select(flight => (flight, 1)),
        .. ShippedFlights.Numbers.Select(flight =>
            (ShippedFlights.Loops(flight) ? flight + ShippedFlights.LoopLength : flight, 2)),
    ];

    [Theory]
    [MemberData(nameof(FlightsAndStars))]
    public void ItIsFlownAtAGoodPaceForTheTipThatItsSuppliesDeserve(int flight, int stars)
    {
        using var data = new TemporaryFolder();
        using (new GameHost("Code", record => record.WorkUpTo(flight, stars), data.Path).WaitFor(ESceneType.CodeScene))
            DataManager.Instance.SavePlayerData();
        new Evening($"flight-{flight}-stars-{stars}", seed: 1).Play(data, (_, player) =>
        {
            player.Repertoire.Get<OrderingSupplies>().Stars = stars;
            if (!ShippedFlights.LevelOf(flight).StartInLevelDirectly) player.ChooseRoute(buys: false);
            player.Fly();
        });
    }
}
