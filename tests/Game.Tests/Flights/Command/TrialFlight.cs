using System.Text.Json;
using Engine.Desktop;
using Engine.Picture;
using Sunmerra;
using Sunmerra.Books;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Tests.Briefing;
using Tests.Hub;

namespace Tests.Flights;

/// <summary>One flight of ./fly, from a new record to the summary.</summary>
sealed class TrialFlight(FlyRequest asked, int flight)
{
    /// <summary>How long the summary takes to count everything up.</summary>
    const float SummarySeconds = 6;

    readonly LevelSO level = asked.TakesCelebrities ? ShippedFlights.CelebrityLevel : ShippedFlights.LevelOf(flight);
    GameWindow? window;

    /// <summary>Prints what happened; the score, or none if the player got stuck or an error was logged.</summary>
    public int? Fly()
    {
        try
        {
            var start = asked.IsAboard ? GameSetup.FlightScene : null;
            using var game = new GameHost(start, Prepare, seed: asked.Seed, files: OwnFlow());
            QualityControl.Instance.Forced = asked.Quality;
            game.World.ScreenSize = asked.Size ?? game.World.ScreenSize;
            if (asked.Pictures.Length > 0) window = new GameWindow(GameSetup.Title, isPlayed: false);
            Fly(game);
            return FlightEndSummaryTracker.Instance.GetSnapshot().TotalSatisfactionScore;
        }
        catch (Exception failure)
        {
            Console.WriteLine(failure is Xunit.Sdk.XunitException ? $"FAILED: {failure.Message}" : failure);
            return null;
        }
        finally
        {
            // After the world, which gives back what it holds on the graphics card.
            window?.Dispose();
        }
    }

    void Fly(GameHost game)
    {
        Console.WriteLine($"Flight {flight}: {level.LevelName}, {level.PassengerCount} passengers");
        var player = new TestPlayer(game);
        var order = player.Repertoire.Get<OrderingSupplies>();
        (order.Stars, order.Wants) = (asked.Stars, _ => !asked.BuysOnlyBasics);
        player.Repertoire.Get<AnsweringOffers>().TakesCelebrities = asked.TakesCelebrities;
        var log = new FlightLog();
        var pace = FlightPace.Of(player);
        GuestWatch.Begin();
        var meter = asked.MeasuresSound ? MixMeter.Start() : null;
        if (window is not null) new Photographer(window, asked, folder: $"{flight}").Follow(player);
        try
        {
            if (!asked.IsAboard && !level.StartInLevelDirectly) player.ChooseRoute(buys: false);
            if (asked.Until is { } word) player.FlyUntil(() => log.HasEnded(word) || log.IsOver);
            else player.Fly();
            if (window is not null) game.Run(log.IsOver ? SummarySeconds : 1);
            player.Desk.Picture("end");
        }
        catch (Xunit.Sdk.XunitException failure)
        {
            // As an error it is reported beside those of the game, which would otherwise hide it.
            Log.Error(failure.Message);
            return;
        }
        foreach (var figure in meter?.Figures ?? []) Console.WriteLine(figure);
        if (log.IsOver && asked.Tasks.Length == 0) Report(pace);
    }

    void Prepare(SaveData record)
    {
        record.WorkUpTo(flight, asked.Stars);
        record.TaskFlowOrderVariantIndex = asked.Turn ?? record.TaskFlowOrderVariantIndex;
    }

    /// <summary>A flow of the tasks asked for, under the name of the flight's own.</summary>
    (string Name, string Text)[] OwnFlow() => asked.Tasks.Length == 0 ? [] :
    [
        ("trial.assets.json", $$"""
            { "{{level.TaskFlow.Name}}": { "type": "TaskFlowSO", "tasks": {{JsonSerializer.Serialize(asked.Tasks)}} } }
            """),
    ];

    void Report(FlightPace pace)
    {
        var summary = FlightEndSummaryTracker.Instance.GetSnapshot();
        Console.WriteLine($"Flight {flight} took {pace}.");
        foreach (var fault in pace.Faults) Console.WriteLine($"Flight {flight} {fault}.");
        Console.WriteLine($"Flight {flight} scored {summary.TotalSatisfactionScore} of "
            + $"{summary.SatisfactionScoreDisplayMax}: tip ×{summary.TipMultiplier:0.0}, pay {summary.FinalTotal:0}");
    }
}
