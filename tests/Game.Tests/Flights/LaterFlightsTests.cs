using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>The flights after the third, each from its own start.</summary>
public class LaterFlightsTests
{
    public static TheoryData<int> Flights => [.. ShippedFlights.Numbers.Skip(3)];

    [Theory]
    [MemberData(nameof(Flights))]
    public void ItCanBeFlownToItsEnd(int flight)
    {
        using var data = new TemporaryFolder();
        using (new GameHost("Code", record => record.SkipTo(flight), data.Path).WaitFor(ESceneType.CodeScene))
            DataManager.Instance.SavePlayerData();
        new Evening($"flight-{flight}", seed: 1).Play(data, (_, player) =>
        {
            player.ChooseRoute(buys: false);
            player.Fly();
        });
    }
}
