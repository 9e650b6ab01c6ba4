namespace Platform.Publisher;

/// <summary>A server that is only asked whether it is there.</summary>
public sealed class ReachabilityHost() : PublisherHost("reachability", "online.tervani.example")
{
    protected override HttpResponseMessage Respond(HttpRequestMessage request, string body) => new();
}
