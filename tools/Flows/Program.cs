// Checks a flow's windows and prints new orders for them, ready to paste:  dotnet run --project tools/Flows Flight10
using System.Text.Json;
using Engine.Hosting;
using Sunmerra.App;
using Sunmerra.Flow;

var saves = Directory.CreateTempSubdirectory();
try
{
    var content = new ContentLibrary(ContentLibrary.FindFolder());
    var options = WholeGame.Options(content, saves.FullName);
    using var host = new HeadlessHost(options with { Seed = Environment.TickCount });
    host.World.Logged += entry => Console.WriteLine(entry.Message);
    if (args is not [var name] || Content.FindAsset<TaskFlowSO>(name) is not { } flow)
    {
        Console.Error.WriteLine("Name one flow of content/flights, such as Flight10.");
        return 1;
    }

    flow.OnValidate();
    flow.ValidateFlowVariants();
    flow.PruneVariantWindowsMissingSlotKeys();
    flow.GenerateReorderProfiles();
    foreach (var window in flow.ReorderWindows.OfType<TaskFlowSO.ReorderWindow>())
    {
        var profiles = JsonSerializer.Serialize(window.Profiles, JsonSerializerOptions.Web);
        Console.WriteLine($"\n{window.Id}:\n\"profiles\": {profiles}");
    }
    return 0;
}
finally
{
    saves.Delete(recursive: true);
}
