using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>The filter of older versions. It is no <see cref="IAdFilter"/>, so the service never picks it.</summary>
[Obsolete("Refactored to AdFilterAndroid and AdFilterApple classes.")]
public sealed class LocalAdFilter
{
    public void Initialize() { }

    public void Deinitialize() { }

    public bool IsTargetAppNotInstalled(AdFilterArgs args)
    {
        try { return !AdFilterAndroid.CanBeLaunched(args.BundleId); }
        catch (NativeCallException) { return true; }
    }

    public void AddToFilter(AdFilterArgs args) => throw new NotImplementedException();

    // Nothing here calls what follows.

    public string GetIosSchema(AdFilterArgs args) => $"tervani{args.NumericId}";

    public bool CanShowAd(AdFilterArgs args) => IsTargetAppNotInstalled(args);
}
