namespace Tervani.Attribution;

/// <summary>What outlasts a restart of the service: the vendor's kit starts, and reports, only once in a run.</summary>
sealed class AttributionState
{
    public static AttributionState Current => World.Local<AttributionState>();

    public AppsFlyerListener Listener { get; } = new();

    public bool IsStarted { get; set; }

    public ConversionStatus ConversionDataStatus { get; set; }

    public Dictionary<string, object?>? ConversionData { get; set; }

    public DeepLinkStatus DeepLinkDataStatus { get; set; }

    public Dictionary<string, object?>? DeepLinkData { get; set; }
}
