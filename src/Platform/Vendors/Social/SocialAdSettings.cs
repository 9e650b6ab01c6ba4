using Platform.Device;

namespace Platform.Vendors;

/// <summary>Plays the settings of the social network's own ads.</summary>
[NativeClass("com.facebook.ads.AdSettings")]
public sealed class SocialAdSettings : INativeClass
{
    /// <summary>It is limited until it is told otherwise.</summary>
    public bool LimitsDataUse { get; private set; } = true;

    public void SetDataProcessingOptions(string[] options, int country, int state) =>
        LimitsDataUse = options.Length > 0;
}
