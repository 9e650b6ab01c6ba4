namespace Tervani.Ads;

/// <summary>One turn of the mediation that another provider had to take.</summary>
/// <param name="providerType">The mediation provider that missed it.</param>
/// <param name="adUnitName">The short name of the format's result interface.</param>
public sealed class MissedImpressionReport(
    float realtimeSinceStartup, string placement, Type providerType, string adUnitName, SelectionReason reason)
{
    public SelectionReason CrossPromoSelectionReason { get; set; } = reason;
    public bool WasOfflineFillCp { get; set; }

    public Dictionary<string, object?> ToDictionary() => new()
    {
        ["providerType"] = providerType.Name,
        ["adPlacement"] = placement,
        ["adUnitName"] = adUnitName.Replace("AdResult", "") is ['I', .. var bare] ? bare : adUnitName,
        ["timeSinceStartup"] = $"{realtimeSinceStartup}",
        ["reason"] = CrossPromoSelectionReason.ToString(),
        ["wasOfflineFillCp"] = WasOfflineFillCp.ToString(),
    };
}
