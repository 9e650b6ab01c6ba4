namespace Tervani.CrossPromo;

/// <summary>Names an app to the filter. Two are equal if their two identifiers are.</summary>
public readonly record struct AdFilterArgs(
    string? BundleId, string? NumericId, string? Name = null, string? AdvertisingIdentifier = null, string? Idfv = null)
    : IAdFilterArgs
{
    public static AdFilterArgs Of(string? appId, string? name = null) => new(appId, appId, name);

    public bool Equals(AdFilterArgs other) => BundleId == other.BundleId && NumericId == other.NumericId;

    public override int GetHashCode() => HashCode.Combine(BundleId, NumericId);
}
