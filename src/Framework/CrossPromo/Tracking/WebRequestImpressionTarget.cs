/*
 * Reports impressions with one GET request per address, under a short timeout. The public
 * ExecuteImpression passes the addresses to the base class with URL processing turned off, and
 * Send deals with a single one. SendWebRequestAsync is shared with callers that build their own
 * request; it ties the request to the lifetime of the current world.
 */
namespace Tervani.CrossPromo;

/// <summary>The first choice: calls each address once.</summary>
public sealed class WebRequestImpressionTarget : ImpressionTarget
{
    static readonly WebOptions Brief = new() { Timeout = 10 };

    public override int Priority => 1;

    public override Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints) =>
        ExecuteImpression(adInfo, impressionEndpoints, processUrls: false);

    /// <summary>Sends any request as briefly as an impression; the answer is the caller's to dispose of.</summary>
    /// <exception cref="HttpRequestException">Nobody answered in time.</exception>
    public static Task<HttpResponseMessage> SendWebRequestAsync(HttpRequestMessage request) =>
        Web.Send(request, World.Current.Lifetime, Brief);

    /// <summary>
    /// True only for an answer with a success status. A blank address or a failed request gives
    /// false, while a cancellation passes through to the caller.
    /// </summary>
    protected override async Task<bool> Send(string? url)
    {
        if (string.IsNullOrWhiteSpace(url))
        {
            Log.Warning("[CP] Skipping null, empty, or whitespace impression URL.");
            return false;
        }

        try
        {
            using var answer = await SendWebRequestAsync(new HttpRequestMessage(HttpMethod.Get, url));
            // Throws HttpRequestException for a status such as 404, which therefore ends in the
            // warning below.
            answer.EnsureSuccessStatusCode();
            Log.Info($"[CP] Impression tracking link fired -> {url}");
            return true;
        }
        catch (HttpRequestException failure)
        {
            Log.Warning($"[CP] Impression tracking failed -> URL: {url}, Error: {failure.Message}");
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[CP] Exception during impression tracking for URL: {url}, Error: {failure.Message}");
        }
        return false;
    }
}
