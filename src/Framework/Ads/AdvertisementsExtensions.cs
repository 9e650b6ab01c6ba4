using System.Reflection;

namespace Tervani.Ads;

/// <summary>What controllers and selectors do with any provider.</summary>
public static class AdvertisementsExtensions
{
    public static AdvertisementsConfigNode ConfigNode =>
        Core.Config.GetConfigNode<AdvertisementsConfigNode>(AdvertisementsConfigNode.ConfigKey);

    /// <summary>A time stamp for log lines.</summary>
    public static string TimeSinceStartup => $"(Realtime={Clock.RealTime:F2}s)";

    /// <summary>Whether one of a controller's providers is of a kind, and ready.</summary>
    public static bool IsProviderReady<T>(
        this IAdUnitController<T>? controller, Type? providerType, bool includeDerivedTypes) where T : IAdResult =>
        providerType is not null && controller?.Providers.Any(provider =>
            provider.MatchesProviderType(providerType, includeDerivedTypes) && provider.IsReady) == true;

    extension<T>(IAdUnitProvider<T>? provider) where T : IAdResult
    {
        /// <summary>
        /// Asks for an ad and waits for the outcome, the time-out or the token; true if one is ready then. It never
        /// throws, and the provider goes on loading in any case.
        /// </summary>
        public Task<bool> PrepareOrTimeout(string placement, long timeoutMs, CancellationToken token) =>
            provider is { IsReady: false }
                ? new PrepareWatch<T>(provider, token).Run(placement, timeoutMs)
                : Task.FromResult(provider is not null);

        /// <summary>The same, with the configured time-out.</summary>
        public Task<bool> PrepareOrTimeout(string placement, CancellationToken token) =>
            provider.PrepareOrTimeout(placement, ConfigNode.timeoutPrepareAfterMs, token);

        /// <summary>The provider once it is ready; null if it does not become so.</summary>
        public async Task<IAdUnitProvider<T>?> PrepareAsync(string placement, CancellationToken token) =>
            await provider.PrepareOrTimeout(placement, token) ? provider : null;

        [Obsolete("please use an overload with CancellationToken, or even better PrepareOrTimeout")]
        public Task<IAdUnitProvider<T>?> PrepareAsync(string placement) =>
            provider.PrepareAsync(placement, CancellationToken.None);

        public bool MatchesProviderType(Type providerType, bool includeDerivedTypes) =>
            providerType.IsInterface || includeDerivedTypes
                ? providerType.IsInstanceOfType(provider)
                : provider?.GetType() == providerType;
    }

    /// <summary>A format's name, such as "Rewarded".</summary>
    public static string GetAdUnitName(this Type resultType) =>
        resultType.GetCustomAttribute<AdUnitNameAttribute>()?.AdUnitName ?? resultType.Name;
}
