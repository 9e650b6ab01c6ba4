/*
 * Turns the callbacks of the vendor's listener into stored state and events. ListenTo subscribes
 * three handlers, and each writes its result to AttributionState before it raises an event, so a
 * subscriber that reads the state sees the new status. The state outlives this controller, so a
 * restarted service still finds the earlier results.
 */
using Tervani.Native;

namespace Tervani.Attribution;

/// <summary>Keeps what the vendor says about the installation and about deep links, and announces it.</summary>
sealed class AppsFlyerAttributionDataController
{
    public event Action<Dictionary<string, object?>>? ConversionDataReceived;

    public event Action<Dictionary<string, object?>?>? DeepLinkDataReceived;

    public event Action<string>? ConversionDataFailed, DeepLinkDataFailed;

    static AttributionState Kept => AttributionState.Current;

    /// <summary>
    /// The listener is kept in AttributionState and outlives the scope. Without the removal on
    /// disposal, a stopped controller would go on handling its events.
    /// </summary>
    public void ListenTo(AppsFlyerListener listener, Scope scope)
    {
        listener.ConversionDataSuccess += OnConversionDataSuccess;
        listener.ConversionDataFail += OnConversionDataFail;
        listener.DeepLinkReceived += OnDeepLink;
        scope.Add(() =>
        {
            listener.ConversionDataSuccess -= OnConversionDataSuccess;
            listener.ConversionDataFail -= OnConversionDataFail;
            listener.DeepLinkReceived -= OnDeepLink;
        });
    }

    void OnConversionDataSuccess(string text)
    {
        this.Note($"conversionData={text}");
        // Only the parsing is guarded. The success event is raised after the block, so an
        // exception in a subscriber is not taken for unreadable data.
        try
        {
            Kept.ConversionData = Phone.Sdk<IAppsFlyerSdk>().CallbackStringToDictionary(text);
        }
        catch (Exception failure)
        {
            this.Warn($"Exception while parsing conversion data={failure.Message}");
            (Kept.ConversionData, Kept.ConversionDataStatus) = (null, ConversionStatus.Failed);
            ConversionDataFailed?.Invoke(failure.Message);
            return;
        }
        Kept.ConversionDataStatus = ConversionStatus.Received;
        ConversionDataReceived?.Invoke(Kept.ConversionData);
    }

    /// <summary>
    /// Only the status changes; conversion data stored earlier stays as it was.
    /// </summary>
    void OnConversionDataFail(string error)
    {
        this.Note($"error={error}");
        Kept.ConversionDataStatus = ConversionStatus.Failed;
        ConversionDataFailed?.Invoke(error);
    }

    void OnDeepLink(DeepLinkEventArgs answer)
    {
        switch (answer.Status)
        {
            case DeepLinkResult.FOUND:
                (Kept.DeepLinkData, Kept.DeepLinkDataStatus) = (answer.DeepLink, DeepLinkStatus.Found);
                DeepLinkDataReceived?.Invoke(answer.DeepLink);
                break;
            // Here and in the default case only the status is replaced, so DeepLinkData can still
            // hold the link of an earlier answer.
            case DeepLinkResult.NOT_FOUND:
                Kept.DeepLinkDataStatus = DeepLinkStatus.NotFound;
                DeepLinkDataFailed?.Invoke("Deep link not found");
                break;
            default:
                Kept.DeepLinkDataStatus = DeepLinkStatus.Error;
                DeepLinkDataFailed?.Invoke($"Deep link Error:  {answer.Error}");
                break;
        }
    }
}
