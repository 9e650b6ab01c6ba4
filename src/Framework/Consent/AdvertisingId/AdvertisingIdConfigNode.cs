namespace Tervani.Consent;

/// <summary>A section that diffs of the publisher may hold. No operation reads it.</summary>
public sealed class AdvertisingIdConfigNode : ConfigNode
{
    public const string ConfigKey = "advertising_id";

    public bool maskAdvertisingIdConsentValueWhenNotRequired = true;
    public ConsentStatus editorAdvertisingIdConsentStatus = ConsentStatus.Granted;
    [DontSerializeToJson] public string editorAdvertisingId = Guid.NewGuid().ToString();

    public override string Key => ConfigKey;
}
