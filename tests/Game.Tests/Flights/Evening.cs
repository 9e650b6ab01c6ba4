using System.Diagnostics;
using Platform.Vendors;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests.Flights;

/// <summary>
/// One run of the program, played by the test player. It leaves its script, and the saves that it began with, in
/// artifacts/flights, so that anybody can watch it again:  ./play --script play.script --seed N --data (a copy of) data
/// A first evening, at which the privacy question came, also needs  --consent ask
/// </summary>
sealed class Evening(string name, int seed, PresetAnswer consent = PresetAnswer.Accept)
{
    readonly string folder = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), "../artifacts/flights", name));

    public static bool HasScreen =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is [_, ..];

    public Evening Play(TemporaryFolder data, Action<GameHost, TestPlayer> play)
    {
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        data.CopyTo(Path.Combine(folder, "data"));
        using var game = new GameHost(dataFolder: data.Path, seed: seed, consent: consent);
        EventManager.Subscribe<TaskComplete>(Consts.EventNames.TaskComplete, ComplainIfKeptOut);
        EventManager.Subscribe<LevelEndPanelShown>(Consts.EventNames.LevelEndPanelShown, ComplainIfTheBarDoesNotFit);
        var player = new TestPlayer(game);
        try
        {
            play(game, player);
            player.Desk.Picture("end");
        }
        finally
        {
            File.WriteAllLines(Path.Combine(folder, "play.script"), player.Desk.Script);
        }
        return this;
    }

    public void ReplayInTheRealProgram(TemporaryFolder data, bool withPictures)
    {
        string[] arguments =
        [
            Path.Combine(AppContext.BaseDirectory, "Sunmerra.dll"), "--script", "play.script", "--data", data.Path,
            "--seed", $"{seed}", "--consent", $"{consent}",
            .. withPictures && HasScreen ? [] : (string[])["--headless"],
        ];
        using var program = Process.Start(
            new ProcessStartInfo("dotnet", arguments) { WorkingDirectory = folder, RedirectStandardError = true })!;
        var log = program.StandardError.ReadToEnd();
        program.WaitForExit();
        Assert.True(program.ExitCode == 0 && !log.Contains(" Error: "), log);
    }

    /// <summary>Without mistakes and with the plainest supplies, the bar should be nearly full.</summary>
    static void ComplainIfTheBarDoesNotFit(LevelEndPanelShown shown)
    {
        var summary = FlightEndSummaryTracker.Instance.GetSnapshot();
        var (score, most) = (summary.TotalSatisfactionScore, summary.SatisfactionScoreDisplayMax);
        if ((float)score / most is < 0.85f or > 1.03f)
            Log.Error($"A faultless flight scored {score} of {most}; see ./fly --help.");
    }

    /// <summary>A task that a gate keeps out is in its flight only on paper, unless it takes turns.</summary>
    static void ComplainIfKeptOut(TaskComplete task)
    {
        var takesTurns = task.SkipReason is TaskSkipReason.AlternatingSkip or TaskSkipReason.PlacementInactive;
        var followsALoss = task.TaskName == Content.Asset<BaseTaskSo>("CalmAfterFire").TaskName;
        if (task.IsSkipped && !takesTurns && !followsALoss)
            Log.Error($"The task '{task.TaskName}' was skipped: {task.SkipReason}.");
    }
}
