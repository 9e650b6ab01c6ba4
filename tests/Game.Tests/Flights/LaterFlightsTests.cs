using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Briefing;

namespace Tests.Flights;

/// <summary>
/// Every flight from its own start; the <see cref="Evening"/> judges pace and tip. Those of the loop are flown in each
/// of the rounds in which their windows show something else, with plain supplies and good ones in turn. The first three
/// are flown plainly in <see cref="FirstFlightsTests"/>.
/// </summary>
public class LaterFlightsTests
{
    const int Rounds = 4;

    public static TheoryData<int, int> FlightsAndStars =>
    [
        .. ShippedFlights.Numbers.Where(flight => !ShippedFlights.Loops(flight)).Select(flight => (flight, 2)),
        .. ShippedFlights.Numbers.Where(ShippedFlights.Loops).SelectMany(flight => Enumerable.Range(0, Rounds)
            .Select(round => (flight + round * ShippedFlights.LoopLength, 1 + round % 2))),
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
