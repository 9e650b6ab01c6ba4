/*
 * Shares click tracking among the targets: a subclass calls Track with its addresses and gets back
 * a store link or null. Each address is requested one hop at a time, and MatchStoreUrl decides
 * whether the next hop is a store, which is then returned without being requested. A hop that
 * throws is cached, and the next answer of any kind starts the retries. Announce raises the click
 * event, whose listeners are held in World.Local and not in the target.
 */
using System.Net;

namespace Tervani.CrossPromo;

/// <summary>Calls a click's tracking addresses, and follows their redirects by hand until one is a store.</summary>
public abstract class ClickTarget : IClickTarget
{
    /// <summary>
    /// Counts hops after the first request: at most 11 requests go out for one address, and a
    /// redirect in the eleventh answer is logged as a failure.
    /// </summary>
    const int MostRedirects = 10;

    static readonly WebOptions OneHop = new() { FollowsRedirects = false };

    readonly CachedRequests cachedRequests = new();
    bool isCacheRunning;

    /// <summary>Raised once by every target that a click reaches.</summary>
    public static event Action<IAdInfo>? Click
    {
        add => World.Local<Listeners>().Click += value;
        remove => World.Local<Listeners>().Click -= value;
    }

    public virtual int Priority => 0;

    public virtual Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo) => Announce(adInfo);

    public virtual Task<bool> ExecuteClick(
        AdUnit adUnit, IAdInfo adInfo, string? appId, List<string?>? trackingEndpoints) => Announce(adInfo);

    /// <summary>
    /// Listeners run before this returns, so an exception from one of them reaches the caller.
    /// </summary>
    protected static Task<bool> Announce(IAdInfo adInfo)
    {
        World.Local<Listeners>().Click?.Invoke(adInfo);
        return Task.FromResult(true);
    }

    /// <summary>
    /// Sees the absolute address of each redirect, but not the tracking address that started the
    /// chain.
    /// </summary>
    protected abstract bool MatchStoreUrl(string url);

    /// <summary>Calls all addresses in turn, and gives the first store link that one of them led to.</summary>
    protected async Task<string?> Track(List<string?>? urls)
    {
        string? storeUrl = null;
        foreach (var url in urls?.OfType<string>() ?? [])
        {
            var reached = await HandleRedirectClickEvent(url, MostRedirects);
            // The first link wins, yet the loop goes on because the remaining addresses must still
            // be called.
            storeUrl ??= reached;
        }
        return storeUrl;
    }

    async Task<string?> HandleRedirectClickEvent(string url, int redirectsLeft)
    {
        try
        {
            using var answer = await NetworkHandler.Get(url, OneHop);
            // An answer, even an error code, shows that the network works. The retries are not
            // awaited, so they don't hold up the click.
            FireCachedRequests().Forget();
            if (answer.StatusCode is HttpStatusCode.Moved or HttpStatusCode.Found && redirectsLeft > 0)
            {
                // Location may be relative: /c in an answer from /a/b becomes /c on the same host.
                var next = new Uri(answer.RequestMessage!.RequestUri!, answer.Headers.Location!).AbsoluteUri;
                return MatchStoreUrl(next) ? next : await HandleRedirectClickEvent(next, redirectsLeft - 1);
            }

            var details = $"with response code {answer.StatusCode}. Url: {url}";
            if (answer.StatusCode == HttpStatusCode.OK) Log.Info($"[CP] Click tracking succeeded {details}");
            else Log.Warning($"[CP] Click tracking failed {details}");
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Info("[CP] Exception on httpClient.SendAsync in click tracking is likely caused by connectivity "
                + $"issues. Exception: {failure.Message}");
            Log.Info($"[CP] Cached a click tracking link: {url}");
            // This is the hop that failed, not the start of the chain, so a retry doesn't repeat
            // the hops before it.
            cachedRequests.AddRequest(url);
        }
        return null;
    }

    /// <summary>Gives each address that could not be reached one more try.</summary>
    async Task FireCachedRequests()
    {
        // One loop is enough: it runs until the cache is empty, so it also takes addresses added
        // meanwhile.
        if (isCacheRunning) return;
        isCacheRunning = true;
        while (cachedRequests.ConsumeRequest() is { } url)
        {
            try { (await NetworkHandler.Get(url)).Dispose(); }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                Log.Info($"[CP] Gave up a cached click tracking link: {url}");
            }
        }
        isCacheRunning = false;
    }

    sealed class Listeners
    {
        public Action<IAdInfo>? Click { get; set; }
    }
}
