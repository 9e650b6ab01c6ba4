namespace Tervani.Consent;

/// <summary>The device's advertising identifier, and whether its owner allows its use.</summary>
[ServiceIdentifyingType]
public interface IAdvertisingIdService : ICoreService
{
    event Action<ConsentStatus>? ConsentStatusChanged;

    /// <summary>Asks the device anew; callers share a request that is under way.</summary>
    Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync();

    /// <summary>Unknown until the device has answered once.</summary>
    ConsentStatus GetCachedConsentStatus();
}

/// <summary>One answer of the device.</summary>
/// <param name="ConsentStatus">Denied if its owner limits ad tracking.</param>
public sealed record AdvertisingIdInfo(bool IsSupported, string? Id, ConsentStatus ConsentStatus, string? ErrorMessage)
{
    /// <summary>Whether <see cref="Id"/> is an identifier at all.</summary>
    public bool IsUsable => IsSupported && string.IsNullOrEmpty(ErrorMessage) && !string.IsNullOrEmpty(Id);
}
