namespace Tervani.Ads;

/// <summary>Where a provider stands. Any state may follow any other, and the same one may come twice.</summary>
public enum AdState
{
    PreInitialization,
    Preparing,
    PrepareFailed,
    Ready,
    WillShow,
    Showing,
    ShowFailed,
    Clicked,

    /// <summary>A banner was hidden or destroyed.</summary>
    Hidden,

    /// <summary>The ad was closed, and its result is final.</summary>
    Finished,

    /// <summary>What a controller reports while it has no current provider.</summary>
    Default,
}

/// <summary>A provider or a controller.</summary>
public interface IAdState
{
    AdState State { get; }
    Action<AdState>? StateChanged { get; set; }
}
