using System.Net;
using System.Text;
using Platform.Device;
using Platform.Vendors;

namespace Platform.Publisher;

/// <summary>
/// One of the publisher's servers, played below the one HTTP client. It answers as the <see cref="ConductTable"/> says:
/// to fail is status 500, and to throw is a connection that is refused.
/// </summary>
/// <param name="name">Its row in the table, and the receiver of its lines in the journal.</param>
/// <param name="hostName">The host of its addresses, ending in ".example".</param>
public abstract class PublisherHost(string name, string hostName) : StandIn(name), IWebHost
{
    public string HostName => hostName;

    /// <summary>Whether the player has agreed to have what the publisher is told written down.</summary>
    protected static bool MayRecord => ConsentPlatform.Allows(Tervani.Analytics.AndroidFirebase.UsercentricsID);

    public async Task<HttpResponseMessage?> Serve(HttpRequestMessage request, CancellationToken patience)
    {
        var conduct = ConductOf(OperationOf(request));
        var body = request.Content is null ? "" : await request.Content.ReadAsStringAsync(patience);
        var behaviour = DeviceProfile.Current.IsInternetReachable ? conduct.Behaviour : Behaviour.Throw;
        var seconds = behaviour == Behaviour.Silent ? float.PositiveInfinity : conduct.Seconds;
        await Wait.RealSeconds(seconds, patience);
        return behaviour switch
        {
            Behaviour.Answer => Respond(request, body),
            Behaviour.Nonsense => Text("<html>Please sign in to use the network on board.</html>", "text/html"),
            Behaviour.Fail => new HttpResponseMessage(HttpStatusCode.InternalServerError),
            _ => throw new HttpRequestException(
                HttpRequestError.ConnectionError, $"{hostName} refused the connection."),
        };
    }

    protected static HttpResponseMessage Text(string text, string mediaType = "application/json") =>
        new() { Content = new StringContent(text, Encoding.UTF8, mediaType) };

    protected static HttpResponseMessage Redirect(string address) =>
        new(HttpStatusCode.Found) { Headers = { Location = new Uri(address, UriKind.RelativeOrAbsolute) } };

    /// <summary>The answer when all is well. Null leaves the request to the host's folder in content/hosts.</summary>
    protected abstract HttpResponseMessage? Respond(HttpRequestMessage request, string body);

    /// <summary>
    /// What was asked, for a row "name.operation" in the table: unless overridden, the path's last part.
    /// </summary>
    protected virtual string OperationOf(HttpRequestMessage request) => request.RequestUri!.Segments[^1].Trim('/');
}
