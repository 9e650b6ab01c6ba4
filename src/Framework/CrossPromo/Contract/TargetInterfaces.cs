namespace Tervani.CrossPromo;

/// <summary>One way of acting on an ad. All are found by type, and tried until one answers true.</summary>
public interface ITarget
{
    /// <summary>Higher is tried first.</summary>
    int Priority { get; }

    void Initialize() { }

    void Deinitialize() { }
}

/// <summary>Reports a click and opens the promoted app.</summary>
public interface IClickTarget : ITarget
{
    Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo);

    /// <summary>The same for one app of a split page.</summary>
    Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo, string? appId, List<string?>? trackingEndpoints);
}

/// <summary>Reports an impression; true if at least one address was reached.</summary>
public interface IImpressionTarget : ITarget
{
    Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo);

    Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints);

    /// <summary>With <paramref name="processUrls"/>, the ad's macros and parameters are filled in first.</summary>
    Task<bool> ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints, bool processUrls);
}
