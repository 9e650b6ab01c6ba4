namespace Tervani.CrossPromo;

/// <summary>Calls an impression's addresses one after the other. An heir says how one is called.</summary>
public abstract class ImpressionTarget : IImpressionTarget
{
    public abstract int Priority { get; }

    public virtual Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo) => SendAll(adInfo.Impressions, Send);

    public abstract Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints);

    public Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints, bool processUrls) =>
        processUrls && adInfo.TrackingEvents is { } tracking
            ? SendAll(tracking.ProcessUrls(impressionEndpoints), Send)
            : SendAll(impressionEndpoints, Send);

    protected static async Task<bool> SendAll(List<string?>? urls, Func<string?, Task<bool>> send)
    {
        var anySuccess = false;
        foreach (var url in urls ?? []) anySuccess |= await send(url);
        return anySuccess;
    }

    protected abstract Task<bool> Send(string? url);
}
