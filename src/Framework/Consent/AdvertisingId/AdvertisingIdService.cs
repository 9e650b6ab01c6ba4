/*
 * Turns a device-specific fetch into a shared task and a remembered consent status. A request
 * stores the answer handler and starts the subclass's fetch. The subclass must end it through
 * OnAdvertisingIdInfoReceived, which delivers the answer first and then updates the cache.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Fetches the advertising identifier on request, and remembers whether it may be used.</summary>
public abstract class AdvertisingIdService : CoreService, IAdvertisingIdService
{
    readonly PendingAnswer<AdvertisingIdInfo> request = new();
    Action<AdvertisingIdInfo>? deliver;
    ConsentStatus cachedStatus;

    public event Action<ConsentStatus>? ConsentStatusChanged;

    public Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync()
    {
        Log.Info($"{GetType().Name}::GetAdvertisingIdInfo");
        return request.Ask(answer =>
        {
            // Set before the fetch starts, because a fetch can answer before it returns, as the
            // Android one does when its call fails.
            deliver = answer;
            FetchAdvertisingIdInfo();
        });
    }

    public ConsentStatus GetCachedConsentStatus() => cachedStatus;

    protected internal void OnAdvertisingIdInfoReceived(AdvertisingIdInfo info)
    {
        Log.Info($"{GetType().Name}::OnAdvertisingIdInfoReceived AdvertisingIdInfo.ConsentStatus: "
            + $"{info.ConsentStatus} AdvertisingIdInfo.Id: {info.Id}");
        deliver?.Invoke(info);
        // A repeated status raises no event: Granted twice in a row is announced once.
        if (info.ConsentStatus == cachedStatus) return;
        cachedStatus = info.ConsentStatus;
        ConsentStatusChanged?.Invoke(cachedStatus);
    }

    protected override void Initialize() { }

    protected override void Deinitialize() { }

    /// <summary>Starts one request, which ends in <see cref="OnAdvertisingIdInfoReceived"/>.</summary>
    protected abstract void FetchAdvertisingIdInfo();
}
