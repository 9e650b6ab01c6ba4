using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Where the player is, or why that is not known.</summary>
public readonly record struct UsercentricsLocalizationResult(string? CountryCode, string? RegionCode)
{
    public UsercentricsLocalizationResult(string error) : this(null, null) => Error = error;

    public string? Error { get; }
}

/// <summary>Asks the consent platform for the player's country and region, once in a run.</summary>
public sealed class UsercentricsLocalization
{
    readonly PendingAnswer<UsercentricsLocalizationResult> request = new();
    UsercentricsLocalizationResult? localizationResult;

    /// <summary>The first answer is kept, also if it is an error.</summary>
    public static Task<UsercentricsLocalizationResult> GetCountryAndRegion() =>
        World.Local<UsercentricsLocalization>().Locate();

    async Task<UsercentricsLocalizationResult> Locate()
    {
        if (request.IsPending)
        {
            Log.Error("GetCountryAndRegion is unable to Usercentrics status, "
                + "this instance is already busy obtaining status.");
            return new("Unable to get Usercentrics status: another method is already obtaining status.");
        }
        try
        {
            return localizationResult ??=
                await request.Ask(UsercentricsNativeProxyWrapper.Create().CheckCountryAndRegion);
        }
        catch (NativeCallException failure)
        {
            Log.Error($"GetCountryAndRegion cannot reach the consent platform: {failure.Message}");
            return new(failure.Message);
        }
    }
}
