/*
 * Answers web requests inside the process: the host object with the matching name comes first, and
 * the content folder serves when there is none or it returns null. Web asks Covers whether a name
 * belongs here, but in a world that may not go online it sends every name to Exchange, so an
 * unknown one fails there like a failed name lookup.
 */
using System.Net;

namespace Engine;

/// <summary>
/// The hosts that are answered inside the process. Their time is the world's, so equal runs stay equal.
/// </summary>
sealed class LocalHosts
{
    const string NobodysDomain = ".example";

    public List<IWebHost> All { get; } =
        [.. World.Current.Types.Implementing<IWebHost>().Select(type => (IWebHost)Activator.CreateInstance(type)!)];

    static ContentLibrary Library => World.Current.Options.Content;

    /// <summary>
    /// Names under the reserved ending count even with no host or folder, so a mistyped one fails
    /// here and never reaches the network.
    /// </summary>
    public bool Covers(string hostName) =>
        hostName.EndsWith(NobodysDomain, StringComparison.Ordinal) || Named(hostName) is not null
        || HasFolder(hostName);

    public async Task<HttpResponseMessage> Exchange(
        HttpRequestMessage request, WebOptions options, CancellationToken owner)
    {
        var address = request.RequestUri!;
        var host = Named(address.Host);
        if (host is null && !HasFolder(address.Host))
            throw new HttpRequestException(HttpRequestError.NameResolutionError, $"There is no host {address.Host}.");

        var answer = (host is null ? null : await InTime(host, request, options.Timeout, owner)) ?? FromFolder(address);
        answer.Headers.Date ??= Clock.UtcNow;
        if (answer.IsSuccessStatusCode) options.Progress?.Invoke(1);
        return answer;
    }

    static async Task<HttpResponseMessage?> InTime(
        IWebHost host, HttpRequestMessage request, float seconds, CancellationToken owner)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(owner);
        GiveUpLater().Forget();
        // Serve must heed the token, since this await ends only when Serve does. Cancelling
        // afterwards also ends the wait in GiveUpLater.
        try { return await host.Serve(request, patience.Token); }
        finally { patience.Cancel(); }

        async Task GiveUpLater()
        {
            await Wait.RealSeconds(seconds, patience.Token);
            patience.Cancel();
        }
    }

    static HttpResponseMessage FromFolder(Uri address)
    {
        // The query plays no part and escapes are decoded: /a%20b.json?x=1 on news.example looks
        // up hosts/news.example/a b.json.
        if (Library.Locate(FolderOf(address.Host) + Uri.UnescapeDataString(address.AbsolutePath)) is not { } file)
            return new HttpResponseMessage(HttpStatusCode.NotFound);
        var body = new ByteArrayContent(File.ReadAllBytes(file));
        body.Headers.ContentType = new(Path.GetExtension(file) switch
        {
            ".json" => "application/json",
            ".txt" => "text/plain",
            ".html" => "text/html",
            ".png" => "image/png",
            ".gif" => "image/gif",
            ".jpg" => "image/jpeg",
            ".mp4" => "video/mp4",
            _ => "application/octet-stream",
        });
        return new HttpResponseMessage { Content = body };
    }

    static string FolderOf(string hostName) => $"hosts/{hostName}";

    static bool HasFolder(string hostName) => Library.FilesIn(FolderOf(hostName)).Any();

    /// <summary>
    /// Uri gives host names in lower case and this comparison is exact, so HostName must be lower
    /// case.
    /// </summary>
    IWebHost? Named(string hostName) => All.Find(host => host.HostName == hostName);
}
