using System.Diagnostics;
using Platform.Vendors;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Tests.Briefing;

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
        EventManager.Subscribe<TaskComplete>(ComplainIfKeptOut);
        var player = new TestPlayer(game);
        var pace = FlightPace.Of(player);
        EventManager.Subscribe<LevelEndPanelShown>(_ => Judge(player, pace));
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

    /// <summary>Without mistakes, the plainest supplies earn the middle tip and better ones the best.</summary>
    static void Judge(TestPlayer player, FlightPace pace)
    {
        var summary = FlightEndSummaryTracker.Instance.GetSnapshot();
        var stars = player.Repertoire.Get<OrderingSupplies>().Stars;
        if (summary.TipMultiplier != (stars > 1 ? FlightEndSummaryTracker.BestTip : FlightEndSummaryTracker.MiddleTip))
            Log.Error($"With {stars} stars a faultless flight scored {summary.TotalSatisfactionScore} of "
                + $"{summary.SatisfactionScoreDisplayMax}; see ./fly --help.");
        foreach (var fault in pace.Faults) Log.Error($"The flight {fault}: {pace}.");
    }

    /// <summary>A task that a gate keeps out is in its flight only on paper, unless it takes turns or chances.</summary>
    static void ComplainIfKeptOut(TaskComplete task)
    {
        var takesTurns = task.SkipReason is TaskSkipReason.AlternatingSkip or TaskSkipReason.PlacementInactive
            or TaskSkipReason.ProbabilityRoll;
        var followsALoss = task.TaskName == Content.Asset<BaseTaskSo>("CalmAfterFire").TaskName;
        if (task.IsSkipped && !takesTurns && !followsALoss)
            Log.Error($"The task '{task.TaskName}' was skipped: {task.SkipReason}.");
    }
}
