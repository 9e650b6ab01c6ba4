namespace Tervani.CrossPromo;

/// <summary>The last resort: tries each address until there is a connection again.</summary>
public sealed class DefaultImpressionTarget : ImpressionTarget
{
    public override int Priority => 0;

    public override Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo) =>
        SendAll(adInfo.Impressions, url => Send(url, $"[CP] impression {url}."));

    public override Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints) =>
        ExecuteImpression(adInfo, impressionEndpoints, processUrls: true);

    protected override Task<bool> Send(string? url) => Send(url, $"[CP] Sent impression at {url}.");

    static async Task<bool> Send(string? url, string announcement)
    {
        Log.Info(announcement);
        if (string.IsNullOrEmpty(url)) return false;
        var isDelivered = await new NetworkHandler().SendGetAsync(url, "[CP]");
        Log.Info($"[CP] Impression tracking request was {(isDelivered ? "success" : "failure")}.");
        return isDelivered;
    }
}
