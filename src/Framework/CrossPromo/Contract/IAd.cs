namespace Tervani.CrossPromo;

/// <summary>One ad that the service has handed out.</summary>
public interface IAd
{
    event Action? Shown;
    event Action? Hidden;
    event Action? ShowFailed;
    event Action? Clicked;

    IAdInfo DisplayedAdInfo { get; }

    void Show();

    /// <summary>Reports a click and opens the promoted app's link.</summary>
    void Click();

    void Hide();

    void Destroy();

    /// <summary>Reports that the ad has been seen.</summary>
    void Impress();

    /// <summary>Adds a pair to every tracking address that the ad calls from now on.</summary>
    void AddTrackingParam(string key, string? value);
}

/// <summary>An ad whose page may promote several apps, each with tracking addresses of its own.</summary>
public interface ISplitAd
{
    void Click(string? appId, List<string?>? clickEndpoints);

    void Impress(string? appId, List<string?>? impressionEndpoints);
}
