namespace Platform.Publisher;

/// <summary>Serves the pages and pictures in its folder of content/hosts, as the conduct table allows.</summary>
public sealed class CreativesHost() : PublisherHost("creatives", Name)
{
    public const string Name = "creatives.tervani.example";

    protected override HttpResponseMessage? Respond(HttpRequestMessage request, string body) => null;
}
