/*
 * Runs a saving career in a process of its own, kills it at a random moment and checks that the
 * next start has all that was reported as written. PlayForEver is the child: it earns, spends,
 * completes a level, waits for the save and only then prints the level. PlayUntilKilled returns
 * the last level printed, and the rounds share one folder, so each carries on from the one before.
 */
using Sunmerra.Progress;

namespace Tests.Progress;

/// <summary>Kills a real process in the middle of saving. SAVE_KILLS in the environment asks for more rounds.</summary>
public class KilledProgramTests
{
    const string FolderVariable = "KILLED_PLAYER_FOLDER";
    const string Written = "written ";
    const int Pay = 100, Price = 30;

    [Fact]
    public void NothingThatWasWrittenIsLostToAKill()
    {
        using var folder = new TemporaryFolder();
        var kills = int.Parse(Environment.GetEnvironmentVariable("SAVE_KILLS") ?? "10");
        for (var kill = 0; kill < kills; kill++)
        {
            var lastWritten = PlayUntilKilled(folder.Path);

            using var restarted = Start(folder.Path);
            var data = DataManager.Instance;
            Assert.DoesNotContain(restarted.Logged, entry => entry.Severity >= Severity.Warning);
            // The kill can fall between a finished save and its printed line, so the record may be
            // one level ahead.
            Assert.InRange(data.SceneLevel, lastWritten, lastWritten + 1);
            // Each completed level leaves at least 100 - 30 = 70, and levels count from 1.
            Assert.True(data.CurrentMoney >= (data.SceneLevel - 1) * (Pay - Price));
        }
    }

    /// <summary>The program that gets killed; the test above starts it.</summary>
    [Fact(Explicit = true)]
    public void PlayForEver()
    {
        using var host = Start(Environment.GetEnvironmentVariable(FolderVariable)!);
        // Flushed line by line, since buffered lines would be lost with the process.
        using var output = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };
        var data = DataManager.Instance;
        while (true)
        {
            data.MoneyUpdated(Pay);
            data.TrySpendMoney(Price);
            data.LevelCompleted(10);
            host.RunUntil(() => !SaveManager.Instance.IsSaving);
            output.WriteLine($"{Written}{data.SceneLevel}");
        }
    }

    static int PlayUntilKilled(string folder)
    {
        using var player = OwnProcess.Start(nameof(PlayForEver), FolderVariable, folder);
        var said = "";
        // Skips whatever the test runner prints before the first report.
        while (!said.StartsWith(Written))
            said = player.StandardOutput.ReadLine() ?? throw new InvalidOperationException("It ended before it saved.");

        // Up to 59 ms of delay let the kill hit different stages of saving.
        Thread.Sleep(Random.Shared.Next(60));
        player.Kill();
        // More levels may have been reported during the delay, so the last one counts.
        var lines = $"{said}\n{player.StandardOutput.ReadToEnd()}".Split('\n');
        player.WaitForExit();
        return int.Parse(lines.Last(line => line.StartsWith(Written))[Written.Length..]);
    }

    static TestHost Start(string folder)
    {
        var host = new TestHost(options => options with { DataFolder = folder }, ("Saves.scene.json", """
            {
              "SaveManager": { "SaveManager": { "lastVersionController": 3 } },
              "DataManager": { "template": "DataManager" }
            }
            """));
        host.Load("Saves");
        return host;
    }
}
