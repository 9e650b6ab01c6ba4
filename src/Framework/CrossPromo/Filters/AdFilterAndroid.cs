/*
 * Decides whether a promoted app is missing from the phone by asking whether Android can launch
 * it.
 */
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Asks the phone's package manager. Where that fails, an ad is shown rather than hidden.</summary>
public sealed class AdFilterAndroid : IAdFilter
{
    public HashSet<IAdFilterArgs> AdditionalFilter { get; } = [];

    public bool CanShowAd(IAdFilterArgs args) => false;

    public string? GetIosSchema(IAdFilterArgs args) => null;

    public void AddToFilter(IAdFilterArgs args) => AdditionalFilter.Add(args);

    public bool IsTargetAppNotInstalled(IAdFilterArgs args)
    {
        // An app marked through AddToFilter counts as installed even if the phone lacks it.
        // AdFilterArgs compares only its two identifiers, so another name still matches.
        try { return !CanBeLaunched(args.BundleId) && !AdditionalFilter.Contains(args); }
        catch (NativeCallException failure)
        {
            Log.Warning($"Caught exception in {nameof(AdFilterAndroid)} while attempting to check if an app is "
                + $"installed! Exception {failure}");
            return true;
        }
    }

    /// <summary>
    /// Without a launch intent the answer is false, so an installed package that cannot be launched
    /// counts as absent too.
    /// </summary>
    internal static bool CanBeLaunched(string? bundleId) => Phone.CurrentActivity
        .Call<INativeObject>("getPackageManager")
        .Call<INativeObject?>("getLaunchIntentForPackage", bundleId) is not null;
}
