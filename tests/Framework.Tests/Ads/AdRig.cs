using Platform.Vendors;
using Tervani;
using Tervani.Ads;

namespace Tests.Ads;

/// <summary>The services without the game, and with only those ad providers that a test is about.</summary>
public sealed class AdRig : IDisposable
{
    /// <param name="pattern">Fields of the pattern selector's parameters.</param>
    /// <param name="settings">More sections of the configuration.</param>
    /// <param name="hasMediation">Whether the real mediation takes part.</param>
    public AdRig(string pattern = "", string settings = "", bool hasMediation = true, TemporaryFolder? data = null,
        bool asksServer = false, params (string, string)[] files)
    {
        Host = new ServicesHost($$"""
            "PatternSelectorConfigNode": {
              "loadRemoteSelectorConfiguration": {{(asksServer ? "true" : "false")}},
              "selectorConfigManual": { {{(pattern is "" ? "\"defaultPattern\": \"m\"" : pattern)}} } }
            {{(hasMediation ? "" : """, "AdvertisementsConfigNode": { "mediationProviderSource": "" }""")}}
            {{(settings is "" ? "" : $", {settings}")}}
            """, data, files);
        ReflectionUtility.Ignore(type => type.IsAssignableTo(typeof(ICrossPromoProvider))
            || (asksServer && type.IsAssignableTo(typeof(Tervani.CrossPromo.ISelectorDataSource)))
            || (!hasMediation && type.IsAssignableTo(typeof(IMediationProvider))));
    }

    public ServicesHost Host { get; }
    public IAdvertisementsService Service => ServicesHost.Get<IAdvertisementsService>();
    public IRewardedController Rewarded => Service.GetRewardedController()!;
    public MediationVendor Vendor => (MediationVendor)Tervani.Native.Phone.Sdk<ILevelPlaySdk>();

    /// <summary>Starts the services and lets no time pass.</summary>
    /// <param name="extras">Providers and services of the test's own.</param>
    public AdRig Start(params Type[] extras)
    {
        ReflectionUtility.Discover(extras);
        Tervani.Core.Initialize();
        return this;
    }

    public T Provider<T>() => Rewarded.Providers.OfType<T>().Single();

    /// <summary>Asks for a rewarded ad. The list gains every result that the request is given.</summary>
    public List<IRewardedAdResult> Show(string placement = "test")
    {
        List<IRewardedAdResult> results = [];
        Rewarded.Show(results.Add, placement);
        return results;
    }

    /// <summary>Waits for a rewarded ad of the mediation and watches it to its end.</summary>
    public IRewardedAdResult Watch()
    {
        Host.RunUntil(() => Rewarded.IsReady);
        var results = Show();
        Host.RunUntil(() => results.Count > 0);
        return results.Single();
    }

    public void Dispose() => Host.Dispose();
}
