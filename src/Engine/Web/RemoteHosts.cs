/*
 * Sends a request through one shared client and returns the answer with its whole body in memory.
 * Exchange waits only for the headers, then ReadBody unpacks and collects the body, calling
 * Arrived after each piece to renew the time-out and report progress. Running out of time leaves
 * as a cancellation, which Web turns into a time-out error.
 */
using System.IO.Compression;

namespace Engine;

/// <summary>
/// The hosts behind a socket, for worlds that may go online. Their time is the wall clock's.
/// </summary>
static class RemoteHosts
{
    /// <summary>An answer is held in memory, so a server must not be able to send one without end.</summary>
    const int LongestBody = 256 << 20;

    const int BufferSize = 64 << 10;

    /// <summary>
    /// Web.Send follows redirects itself, and cookies kept here would pass between requests of all
    /// worlds.
    /// </summary>
    static readonly HttpClient Client = new(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    public static async Task<HttpResponseMessage> Exchange(
        HttpRequestMessage request, WebOptions options, CancellationToken owner)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(owner);
        var timeout = TimeSpan.FromSeconds(options.Timeout);
        patience.CancelAfter(timeout);
        if (options.AcceptsCompression) request.Headers.AcceptEncoding.ParseAdd("gzip, deflate");

        var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        using var sent = answer.Content;
        // Progress captures the current synchronization context, so it must be made here: Arrived
        // may run on a pool thread, and its reports have to come back to the frame loop.
        var progress = answer.IsSuccessStatusCode && options.Progress is { } hear ? new Progress<float>(hear) : null;
        try
        {
            answer.Content = new ByteArrayContent(await ReadBody(sent, Arrived, patience.Token));
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException)
        {
            // A cancelled read can surface as an IOException, and must still count as a
            // cancellation.
            patience.Token.ThrowIfCancellationRequested();
            throw new HttpRequestException(
                $"The answer of {request.RequestUri!.Host} broke off.", failure, answer.StatusCode);
        }
        foreach (var (name, values) in sent.Headers.NonValidated)
            answer.Content.Headers.TryAddWithoutValidation(name, values);
        return answer;

        void Arrived(long bytes)
        {
            if (options.TimesOnlySilence) patience.CancelAfter(timeout);
            // Bytes are counted unpacked but the length is as sent, so 300 bytes from 100 would
            // give 3 without the cap. Without a stated length nothing is reported.
            if (bytes > 0 && sent.Headers.ContentLength is > 0 and { } length)
                (progress as IProgress<float>)?.Report(Math.Min(1, (float)bytes / length));
        }
    }

    /// <summary>Reads beside the frame loop, which would otherwise let one buffer through in each frame.</summary>
    static async Task<byte[]> ReadBody(HttpContent content, Action<long> arrived, CancellationToken patience)
    {
        var raw = await content.ReadAsStreamAsync(patience).ConfigureAwait(false);
        using var stream = content.Headers.ContentEncoding.LastOrDefault() switch
        {
            "gzip" => new GZipStream(raw, CompressionMode.Decompress),
            "deflate" => new ZLibStream(raw, CompressionMode.Decompress),
            _ => raw,
        };
        var (body, buffer) = (new MemoryStream(), new byte[BufferSize]);
        arrived(0);
        while (await stream.ReadAsync(buffer, patience).ConfigureAwait(false) is > 0 and var count)
        {
            // Checked on unpacked bytes before they are stored, so a small compressed body cannot
            // swell past the limit. Exchange turns this into an HttpRequestException.
            if (body.Length + count > LongestBody) throw new InvalidDataException("The answer is too long.");
            body.Write(buffer, 0, count);
            arrived(body.Length);
        }
        return body.ToArray();
    }
}
