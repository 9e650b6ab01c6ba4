using System.Net;
using System.Text.Json.Nodes;

namespace Tests.CrossPromo;

/// <summary>A server of house ads that answers whatever a test tells it to, and remembers what it was asked.</summary>
public sealed class ScriptedPublisher : IWebHost
{
    public const string Address = "https://scripted.example", Creatives = "https://creatives.tervani.example";

    public const string Settings = $$"""
        "CrossPromoWaterfallSourceConfigNode":
          { "useProductionServer": false, "customServerUrl": "{{Address}}", "queryForMoreGames": false }
        """;

    public static ScriptedPublisher Current => Web.Host<ScriptedPublisher>();

    public string HostName => "scripted.example";

    public Func<HttpRequestMessage, HttpResponseMessage> Answer { get; set; } = _ => new(HttpStatusCode.OK);

    public List<(float Time, string Path)> Asked { get; } = [];

    public static HttpResponseMessage Text(string body) => new() { Content = new StringContent(body) };

    public static HttpResponseMessage Redirect(string to) =>
        new(HttpStatusCode.Found) { Headers = { Location = new(to) } };

    /// <summary>A sound rewarded ad for one of the shipped games, with some members replaced.</summary>
    public static JsonObject Item(string game, string changes = "")
    {
        var item = JsonNode.Parse($$"""
            { "productName": "{{game}}", "clickTargets": { "googlePlay": { "bundleId": "example.tervani.{{game}}" } },
              "assets": [ { "url": "{{Creatives}}/{{game}}/page.json", "adUnitFormat": "htmlRewardedFormat" },
                          { "url": "{{Creatives}}/{{game}}/clip.gif", "adUnitFormat": "videoRewardedFormat" } ] }
            """)!.AsObject();
        foreach (var (key, value) in JsonNode.Parse($"{{ {changes} }}")!.AsObject()) item[key] = value?.DeepClone();
        return item;
    }

    /// <summary>Answers each question for a queue with these rewarded ads, and any other as it is told.</summary>
    public void Offer(JsonNode?[] items, Func<HttpRequestMessage, HttpResponseMessage>? otherwise = null)
    {
        var queue =
            $$"""{ "queues": [ { "adUnit": "rewarded", "queue": {{new JsonArray(items).ToJsonString()}} } ] }""";
        Answer = request => request.Method == HttpMethod.Post ? Text(queue) : otherwise?.Invoke(request) ?? Text("");
    }

    public Task<HttpResponseMessage?> Serve(HttpRequestMessage request, CancellationToken patience)
    {
        Asked.Add((Clock.RealTime, request.RequestUri!.PathAndQuery));
        return Task.FromResult<HttpResponseMessage?>(Answer(request));
    }
}
