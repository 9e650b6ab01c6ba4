namespace Tervani.Ads;

/// <summary>The settings of one format.</summary>
public sealed class AdvertisementsAdUnitConfiguration
{
    public string? adUnitName;

    /// <summary>The short name of the format's result interface, by which this entry is found.</summary>
    public string? adUnitResultType;

    public string? selectorType = SelectorNames.Pattern;

    /// <summary>Whether an ad is loaded as soon as the controller starts.</summary>
    public bool autoPrepare = true;

    public bool autoPrepareOnFinished = true;
    public bool autoRetryOnPrepareFailed = true;

    public bool AutoPrepareOnFinished => autoPrepare || autoPrepareOnFinished;

    internal string? DisplayName => string.IsNullOrEmpty(adUnitName) ? adUnitResultType : adUnitName;

    // Nothing here calls what follows.

    public bool AutoPrepareOnPrepareFailed => autoRetryOnPrepareFailed;
}
