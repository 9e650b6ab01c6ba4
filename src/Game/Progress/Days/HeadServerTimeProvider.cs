using System.Globalization;

namespace Sunmerra.Progress;

/// <summary>Reads the time, to the second, from the "date" header of a web server's answer.</summary>
public sealed class HeadServerTimeProvider(string? url, int timeoutSeconds) : IServerTimeProvider
{
    readonly string url = string.IsNullOrWhiteSpace(url) ? TimeServers.Current.Addresses[0] : url;
    readonly WebOptions options = new() { Timeout = Math.Max(1, timeoutSeconds) };

    public async Task<DateTime?> GetServerUtcNowAsync()
    {
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Head, url);
            using var answer = await Web.Send(request, World.Current.Lifetime, options);
            return ReadDate(answer.EnsureSuccessStatusCode());
        }
        catch (Exception failure) when (failure is HttpRequestException or UriFormatException)
        {
            return Refuse($"Server time request failed: {failure.Message}");
        }
    }

    /// <summary>A written time as UTC, which it is taken to be unless it names a zone; null if it is none.</summary>
    internal static DateTime? ParseUtc(string? text) => DateTime.TryParse(
        text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
        out var time) ? time : null;

    static DateTime? Refuse(string reason)
    {
        Log.Warning($"[DailyReward] {reason}");
        return null;
    }

    static DateTime? ReadDate(HttpResponseMessage answer)
    {
        var header = answer.Headers.NonValidated.TryGetValues("date", out var values) ? values.ToString() : "";
        return string.IsNullOrWhiteSpace(header)
            ? Refuse("Missing Date header from server response.")
            : ParseUtc(header) ?? Refuse($"Failed parsing Date header: {header}");
    }
}
