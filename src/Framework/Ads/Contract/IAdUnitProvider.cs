namespace Tervani.Ads;

/// <summary>One source of ads for one format. It is found by type, and answers by changing its state.</summary>
public interface IAdUnitProvider<T> : IAdState where T : IAdResult
{
    /// <summary>The result that it fills during its current show.</summary>
    T? CurrentResult { get; }

    bool IsReady { get; }

    /// <summary>US dollars that one show of the loaded ad should earn.</summary>
    double ExpectedRevenue { get; }

    void Initialize();
    void Deinitialize();

    /// <summary>Starts loading: Preparing, then Ready or PrepareFailed.</summary>
    void Prepare(string placement);

    void Show(string? placement);

    /// <summary>Starts showing: Showing, perhaps Clicked, then Finished; or ShowFailed.</summary>
    void Show(string? placement, string? customData);
}
