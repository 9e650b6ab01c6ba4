using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Platform.Publisher;

/// <summary>
/// The publisher's configuration server. A tester gets the testers' diff, a player whose seed falls into an experiment
/// gets its diff, and everybody else the group's.
/// </summary>
public sealed class ConfigHost() : PublisherHost("config", "config.tervani.example")
{
    public const string DiffsFile = "services/publisher-diffs.json";
    const string Root = "/api/v1/";

    static readonly JsonDocumentOptions Lenient =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    protected override HttpResponseMessage Respond(HttpRequestMessage request, string body)
    {
        var path = request.RequestUri!.AbsolutePath;
        if (MayRecord)
            Record(request.Method.Method, path, body.StartsWith('{') ? [new("body", JsonElement.Parse(body))] : null);

        return (request.Method.Method, OperationOf(request)) switch
        {
            ("POST", "get-diff" or "get-diff-by-name") => Text(ChooseDiff(JsonNode.Parse(body)!).ToJsonString()),
            ("GET", "cancel-diff-distribution") or ("POST", "upload-config-diff" or "upload-time-diff") => Text("{}"),
            _ => new HttpResponseMessage(HttpStatusCode.NotFound),
        };
    }

    /// <summary>In "runtime/cancel-diff-distribution/a/b", the second part.</summary>
    protected override string OperationOf(HttpRequestMessage request) =>
        request.RequestUri!.AbsolutePath.Replace(Root, "").Split('/').ElementAtOrDefault(1) ?? "";

    static JsonNode ChooseDiff(JsonNode request)
    {
        var diffs = JsonNode.Parse(File.ReadAllText(Content.PathOf(DiffsFile)), documentOptions: Lenient)!;
        if ((string?)request["parameters"]?["tester-mode"] == "true" && diffs["testers"] is { } forTesters)
            return forTesters;

        var seed = (double)request["player_seed"]!;
        foreach (var experiment in diffs["experiments"]?.AsArray() ?? [])
            if ((seed -= (double)experiment!["share"]!) < 0) return experiment["diff"]!;
        return diffs["group"]!;
    }
}
