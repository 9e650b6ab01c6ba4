namespace Tervani.Ads;

/// <summary>A controller of any format. The forms without a placement use "default".</summary>
public interface IAdUnitControllerBase : IAdState
{
    /// <summary>Whether an ad can be shown now.</summary>
    bool IsReady { get; }

    bool IsShowing { get; }

    /// <summary>Hears the outcome of every preparation.</summary>
    Action<bool>? AvailabilityChanged { get; set; }

    void Initialize();
    void Deinitialize();
    void Prepare(string placement);
    void Show(string placement);
    void Show(string placement, string? customData);
    void Prepare();
    void Show();
}

public interface IAdStateChangeEvents<T> where T : IAdResult
{
    event Action? Ready;
    event Action? PrepareFailed;
    event Action? WillShow;
    event Action? Showing;
    event Action? ShowFailed;
    event Action? Clicked;

    /// <summary>Raised once at the end of every show, also of one that failed.</summary>
    event Action<T>? Finished;
}

/// <summary>Prepares and shows the ads of one format. A failure is a result, never an exception.</summary>
public interface IAdUnitController<T> : IAdUnitControllerBase, IAdStateChangeEvents<T> where T : IAdResult
{
    /// <summary>The selector's latest choice; null again when a show has ended.</summary>
    IAdUnitProvider<T>? CurrentProvider { get; }

    IReadOnlyList<IAdUnitProvider<T>> Providers { get; }

    /// <summary>The callback hears, once, whether an ad became ready.</summary>
    void Prepare(Action<bool>? callback, string placement);

    /// <summary>
    /// The callback hears the result, once. A request made during another show is refused, but its callback hears that
    /// show's result too.
    /// </summary>
    void Show(Action<T>? callback, string placement);

    void Show(Action<T>? callback, string placement, string? customData);
    void Prepare(Action<bool>? callback);
    void Show(Action<T>? callback);
    void Initialize(List<IAdUnitProvider<T>> suppliedProviders, ISelector<T>? selector);
}

public interface IBannerController : IAdUnitController<IBannerAdResult>
{
    void Hide();
    void Destroy();
}

public interface IInterstitialController : IAdUnitController<IInterstitialAdResult>;

public interface IRewardedController : IAdUnitController<IRewardedAdResult>;
