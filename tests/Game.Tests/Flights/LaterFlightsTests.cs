using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>The flights after the third, each from its own start.</summary>
public class LaterFlightsTests
{
    public static TheoryData<int> Flights => [.. Enumerable.Range(4, 7)];

    [Theory]
    [MemberData(nameof(Flights))]
    public void ItCanBeFlownToItsEnd(int flight)
    {
        using var data = new TemporaryFolder();
        using (new GameHost("Code", Skip, data.Path).WaitFor(ESceneType.CodeScene))
            DataManager.Instance.SavePlayerData();
        new Evening($"flight-{flight}", seed: 1).Play(data, (_, player) =>
        {
            player.ChooseRoute(buys: false);
            player.Fly();
        });

        void Skip(Sunmerra.Progress.SaveData record) =>
            (record.SceneLevel, record.PlaythroughCount, record.MovementTutorialCompleted) = (flight, flight - 1, 1);
    }
}
