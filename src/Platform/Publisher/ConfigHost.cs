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
        if (MayRecord) Record(request.Method.Method, path, body.Length > 0 ? [new("body", Legible(body))] : null);

        return (request.Method.Method, OperationOf(request)) switch
        {
            ("POST", "get-diff" or "get-diff-by-name") => Stamped(ChooseDiff(JsonNode.Parse(body)!)),
            ("GET", "cancel-diff-distribution") or ("POST", "upload-config-diff" or "upload-time-diff") => Text("{}"),
            _ => new HttpResponseMessage(HttpStatusCode.NotFound),
        };
    }

    /// <summary>In "runtime/cancel-diff-distribution/a/b", the second part.</summary>
    protected override string OperationOf(HttpRequestMessage request) =>
        request.RequestUri!.AbsolutePath.Replace(Root, "").Split('/').ElementAtOrDefault(1) ?? "";

    /// <summary>An uploaded patch is in the framework's dialect, which allows more than JSON does.</summary>
    static object Legible(string body)
    {
        try { return JsonElement.Parse(body); }
        catch (JsonException) { return body; }
    }

    /// <summary>A header says when the diffs were last edited.</summary>
    static HttpResponseMessage Stamped(JsonNode diff)
    {
        var answer = Text(diff.ToJsonString());
        var editedAt = File.GetLastWriteTimeUtc(Content.PathOf(DiffsFile));
        answer.Headers.Add("ModificationTimeStamp", $"{editedAt:MM/dd/yyyy HH:mm:ss}");
        return answer;
    }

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
