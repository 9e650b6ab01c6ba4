using Tervani.Native;

namespace Tervani.Attribution;

/// <summary>Receives the callbacks of the vendor's kit and turns them into events. It outlives the service.</summary>
public sealed class AppsFlyerListener
{
    public event Action<string>? ConversionDataSuccess, ConversionDataFail;

    public event Action<string>? AppOpenAttribution, AppOpenAttributionFailure;

    public event Action<DeepLinkEventArgs>? DeepLinkReceived;

    public void OnConversionDataSuccess(string data) => ConversionDataSuccess?.Invoke(data);

    public void OnConversionDataFail(string error) => ConversionDataFail?.Invoke(error);

    public void OnDeepLinking(string data) => DeepLinkReceived?.Invoke(Phone.Sdk<IAppsFlyerSdk>().ParseDeepLink(data));

    // Nothing here calls what follows.

    public void OnAppOpenAttribution(string data) => AppOpenAttribution?.Invoke(data);

    public void OnAppOpenAttributionFailure(string error) => AppOpenAttributionFailure?.Invoke(error);
}
