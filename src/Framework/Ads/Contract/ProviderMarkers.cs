namespace Tervani.Ads;

/// <summary>
/// A mediation kit's provider. Of these, a format keeps only the one that the configured source names.
/// </summary>
public interface IMediationProvider;

/// <summary>A placeholder for tests, loaded only where the configuration allows it.</summary>
public interface IDummyProvider;

/// <summary>A provider of the publisher's own house ads.</summary>
public interface ICrossPromoProvider
{
    /// <summary>Whether its ad comes from the queue that is kept for being offline.</summary>
    bool IsOfflineFill { get; }

    /// <summary>Adds a pair to the tracking of the next ad.</summary>
    void AddTrackingParameter(string key, string value);
}

/// <summary>A provider that accepts a lowest price.</summary>
public interface IBiddingProvider
{
    void SetBidFloor(decimal bidFloor, string bidCurrency);
}

public interface IHideableAdProvider
{
    void Hide();
}

public interface IDestroyableAdProvider
{
    void Destroy();
}

/// <summary>A provider that knows whether a placement has had all the ads it may.</summary>
public interface IPlacementCap
{
    bool IsCapped(string placement);
}

/// <summary>Names the mediation's provider class for each format.</summary>
public interface IMediationProviderSource
{
    Type? GetProviderType(Type adResultType);
}
