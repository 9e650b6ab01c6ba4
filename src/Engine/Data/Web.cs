using System.Net;

namespace Engine;

/// <summary>
/// The one HTTP client. A host that has a folder in content/hosts is answered from its files, inside the process:
/// https://news.example/today.json is content/hosts/news.example/today.json.
/// </summary>
public static class Web
{
    static readonly HttpClient Client = new() { Timeout = TimeSpan.FromSeconds(15) };

    /// <summary>Sends a request. The answer comes inside the frame loop, and never within this call.</summary>
    /// <exception cref="HttpRequestException">Nobody answered, or not in time.</exception>
    public static async Task<HttpResponseMessage> Send(HttpRequestMessage request, CancellationToken owner)
    {
        await Wait.NextFrame(owner);
        var content = World.Current.Options.Content;
        var folder = $"hosts/{request.RequestUri!.Host}";
        if (content.FilesIn(folder).Any())
        {
            return content.Locate(folder + Uri.UnescapeDataString(request.RequestUri.AbsolutePath)) is { } file
                ? new HttpResponseMessage { Content = new ByteArrayContent(File.ReadAllBytes(file)) }
                : new HttpResponseMessage(HttpStatusCode.NotFound);
        }
        try
        {
            return await Client.SendAsync(request, owner);
        }
        catch (OperationCanceledException late) when (!owner.IsCancellationRequested)
        {
            // As a cancellation it would pass in silence.
            throw new HttpRequestException($"{request.RequestUri.Host} did not answer in time.", late);
        }
    }
}
