namespace Tervani.CrossPromo;

/// <summary>The service that gets the pattern selector's parameters from the publisher.</summary>
public interface ISelectorDataSource
{
    /// <summary>Null if the server has none for this unit.</summary>
    Task<SelectorData?> GetPatternSelectorDataAsync(AdUnit adUnit, CancellationToken token, TimeSpan? timeout = null);
}
