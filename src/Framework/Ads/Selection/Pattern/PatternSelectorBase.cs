using Tervani.CrossPromo;

namespace Tervani.Ads;

/// <summary>Loads a pattern selector's parameters, and lists those of all formats for the tester overlay.</summary>
public abstract class PatternSelectorBase(AdUnit crossPromoAdUnit, IPatternParameterProvider? parameters)
{
    /// <summary>Stands for a format that has no house ads of its own.</summary>
    public const AdUnit NonLoadedAdUnit = AdUnit.InteractiveIcon;

    /// <summary>Raised when a format has loaded its parameters, and whenever they change.</summary>
    public static event Action ParameterDictUpdated
    {
        add => World.Local<Registry>().Updated += value;
        remove => World.Local<Registry>().Updated -= value;
    }

    public static IReadOnlyDictionary<AdUnit, IPatternParameterProvider> ParameterDict =>
        World.Local<Registry>().Parameters;

    /// <summary>Null until the first selection.</summary>
    protected IPatternParameterProvider? Parameters { get; private set; } = parameters;

    protected string LogPrefix => $"[PatternSelector : {crossPromoAdUnit}]";

    public static AdUnit GetAdUnitFromType<T>() where T : IAdResult =>
        typeof(T) == typeof(IInterstitialAdResult) ? AdUnit.Interstitial
        : typeof(T) == typeof(IRewardedAdResult) ? AdUnit.Rewarded
        : typeof(T) == typeof(IBannerAdResult) ? AdUnit.Banner
        : NonLoadedAdUnit;

    /// <summary>Prepares them side by side, and ends when each has answered, ready or not.</summary>
    public static Task WaitForAllProvidersReady<T>(
        IEnumerable<IAdUnitProvider<T>?> providers, string placement, int timeoutMs, CancellationToken token)
        where T : IAdResult =>
        Task.WhenAll(providers.Select(provider => provider.PrepareOrTimeout(placement, timeoutMs, token)));

    /// <summary>Only the first caller waits. One that comes meanwhile goes on with defaults and no players.</summary>
    protected async Task EnsureConfigLoaded(CancellationToken token)
    {
        if (Parameters is not null) return;
        var loader = Parameters = new ParametersLoader(crossPromoAdUnit);
        await loader.EnsureConfigLoaded(token);

        var registry = World.Local<Registry>();
        registry.Parameters[crossPromoAdUnit] = loader;
        loader.ParametersChanged += () => registry.Updated?.Invoke();
        loader.CurrentPlayer = loader.DefaultPatternPlayer;
    }

    sealed class Registry
    {
        public OrderedDictionary<AdUnit, IPatternParameterProvider> Parameters { get; } = [];
        public Action? Updated { get; set; }
    }
}
