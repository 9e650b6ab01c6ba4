// Tells how alike a career's flights are, or checks a flow's windows and prints new orders for them, ready to paste:
//   dotnet run --project tools/Flows all
//   dotnet run --project tools/Flows Flight10
using System.Text.Json;
using Engine.Hosting;
using Flows;
using Sunmerra.App;
using Sunmerra.Flow;

// Must exceed the number of levels: otherwise no flight has an earlier round, and Average and Min
// throw on the empty list.
const int Flights = 60;

var saves = Directory.CreateTempSubdirectory();
try
{
    var content = new ContentLibrary(ContentLibrary.FindFolder());
    var options = WholeGame.Options(content, saves.FullName);
    // The seed comes from the clock, so what draws on it can differ from run to run.
    using var host = new HeadlessHost(options with { Seed = Environment.TickCount });
    if (args is ["all"])
    {
        PrintCareer(Content.Asset<LevelDatabaseSO>("Levels"));
        return 0;
    }

    // Attached after the career branch, which keeps log lines out of its table, and before
    // PrintOrders, so that messages logged there are shown.
    host.World.Logged += entry => Console.WriteLine(entry.Message);
    if (args is [var name] && Content.FindAsset<TaskFlowSO>(name) is { } flow)
    {
        PrintOrders(flow);
        return 0;
    }

    Console.Error.WriteLine("Name one flow of content/flights, such as Flight10, or all.");
    return 1;
}
finally
{
    saves.Delete(recursive: true);
}

static void PrintCareer(LevelDatabaseSO levels)
{
    var career = PlannedFlight.Career(levels, Flights);
    // The length of the part that repeats. With 30 levels and a loop start of 10 it is 20, so
    // flight 31 is compared with index 31 - 1 - 20 = 10, which is flight 11.
    var round = levels.Count - levels.LoopStartIndex;
    var (shares, news) = (new List<float>(), new List<int>());
    Console.WriteLine(
        $"{"flight",6}  {"",-22}{"tasks",5}{"as the last one",17}{"new since its last round",26}  new ever");
    foreach (var flight in career)
    {
        var (share, fresh) = ("", "");
        if (flight.Number > 1)
        {
            // Flight n sits at index n - 1, so its predecessor is at n - 2; flight 1 has none and
            // stays blank.
            shares.Add(flight.ShareWith(career[flight.Number - 2]));
            share = $"{shares[^1]:0%}";
        }
        if (flight.Number > levels.Count)
        {
            news.Add(flight.NewSince(career[flight.Number - 1 - round]));
            fresh = $"{news[^1]}";
        }
        Console.WriteLine($"{flight.Number,6}  {flight.Level.LevelName,-22}{flight.Tasks.Count,5}{share,17}{fresh,26}  "
            + string.Join(", ", flight.News));
    }
    Console.WriteLine($"Neighbours share {shares.Average():0.0%} of their tasks in the same order. A flight has "
        + $"{news.Average():0.0} tasks that its last round had not, and never fewer than {news.Min()}.");
}

static void PrintOrders(TaskFlowSO flow)
{
    // The windows are validated and pruned before profiles are generated, and the loop below reads
    // the result. The profiles are only printed here, as compact JSON with camel-case names.
    flow.OnValidate();
    flow.ValidateFlowVariants();
    flow.PruneVariantWindowsMissingSlotKeys();
    flow.GenerateReorderProfiles();
    foreach (var window in flow.ReorderWindows.OfType<TaskFlowSO.ReorderWindow>())
    {
        var profiles = JsonSerializer.Serialize(window.Profiles, JsonSerializerOptions.Web);
        Console.WriteLine($"\n{window.Id}:\n\"profiles\": {profiles}");
    }
}
