namespace Tervani.CrossPromo;

/// <summary>Keeps ads away from those who have the app already. The first that is found by type serves.</summary>
public interface IAdFilter
{
    void Initialize() { }

    void Deinitialize() { }

    /// <summary>Superseded by <see cref="IsTargetAppNotInstalled"/>.</summary>
    bool CanShowAd(IAdFilterArgs args);

    /// <summary>The scheme that opens the app, where the platform has such a thing.</summary>
    string? GetIosSchema(IAdFilterArgs args);

    bool IsTargetAppNotInstalled(IAdFilterArgs args);

    /// <summary>Has an app count as installed from now on.</summary>
    void AddToFilter(IAdFilterArgs args);
}

public interface IAdFilterArgs
{
    string? BundleId { get; }

    string? NumericId { get; }
}
