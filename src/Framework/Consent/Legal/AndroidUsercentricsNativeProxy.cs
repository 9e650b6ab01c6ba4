/*
 * Receives what the native consent platform reports and turns it into results for the program.
 * Decisions or their failure go to ShowCallback, country and region or their failure to
 * GetLocalizationCallback. Each property holds one handler, so setting it replaces the one before,
 * and an answer that finds none set is only logged.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Hears the consent platform's answers, and hands each to the handler of the latest call.</summary>
sealed class AndroidUsercentricsNativeProxy()
    : NativeProxy("com.tervani.privacy.usercentrics.orinproxy.OrinProxyListener")
{
    const string Name = nameof(AndroidUsercentricsNativeProxy);

    public Action<ConsentViewResult>? ShowCallback { get; set; }

    public Action<UsercentricsLocalizationResult>? GetLocalizationCallback { get; set; }

    public void ResponseReceived(string response)
    {
        Log.Info($"{Name}::OnResponseReceived\n{response}");
        UsercentricsConsentResult result;
        // An unreadable answer becomes a failure, so that the handler still hears of it.
        try
        {
            result = Json.DeserializeFromString<UsercentricsConsentResult>(response);
        }
        catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
        {
            ResponseFailed($"The response cannot be read: {failure.Message}");
            return;
        }
        Log.Info($"shouldCollectConsent: {result.shouldCollectConsent} count: {result.consents?.Count ?? 0}");
        // Stays outside the try: an ArgumentException thrown by the handler would else count as an
        // unreadable response and call the handler a second time.
        ShowCallback?.Invoke(result.ToConsentViewResult());
    }

    public void ResponseFailed(string message)
    {
        Log.Error($"{Name}::OnResponseFailed Error message: {message}");
        ShowCallback?.Invoke(new ConsentViewResult(message));
    }

    public void GetLocalizationSucceeded(string? country, string? region)
    {
        Log.Info($"{GetType()}::OnGetLocalizationSucceeded Country Code: {country}, Region Code: {region}");
        GetLocalizationCallback?.Invoke(new UsercentricsLocalizationResult(country, region));
    }

    public void GetLocalizationFailed(string message)
    {
        Log.Error($"{GetType()}::OnGetLocalizationFailed Error message: {message}");
        GetLocalizationCallback?.Invoke(new UsercentricsLocalizationResult(message));
    }
}
