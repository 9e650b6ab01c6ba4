namespace Tervani.CrossPromo;

/// <summary>Keeps the ads of one <see cref="AdUnit"/> and hands them out.</summary>
public interface IAdUnitController
{
    /// <summary>Whether the server has sent anything yet.</summary>
    bool IsAvailable { get; }

    void Initialize();

    void Deinitialize();

    /// <summary>The next ready ad of a placement, or of the default one if that has no queue.</summary>
    IAd? GetAdForPlacement(string? placement);

    void SetWaterfallsData(List<WaterfallEntry> entries);

    bool IsAdAvailableForPlacement(string? placement);

    /// <summary>Moves a queue past the ad that has been shown.</summary>
    void AdvanceQueue(string? placement);
}

public interface IFullscreenAdController
{
    bool IsCurrentlyDisplayingFullscreenAd { get; }
}

public interface IMoreGamesController
{
    /// <summary>Brings the page's address, and its products by their ids.</summary>
    void SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos);

    void SetClickTarget(IClickTarget? clickTarget);
}
