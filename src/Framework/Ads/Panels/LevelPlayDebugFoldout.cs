/*
 * Offers manual control of the LevelPlay ads beneath the controllers. FillContent draws the ads at
 * once if the kit is initialized, and otherwise shows a button that initializes it and then draws
 * them. BuildAds makes a section for each of three formats, and BuildAdUnit adds controls for each
 * ad, then for the format's manager. Event handlers on the ads last until the panel is destroyed.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Drives each of the mediation's ad units by hand, and shows its flags and events.</summary>
[DefaultVisibility(false)]
public sealed class LevelPlayDebugFoldout : ITesterGUIFoldout
{
    const int RefreshMs = 200;

    public string Name => "LevelPlay Debug";

    public void FillContent(IElementFactory factory)
    {
        if (LevelPlayInitializer.LevelPlayInitialized)
        {
            BuildAds(factory);
            return;
        }

        // Assigned in two steps because the handler refers to the button that it belongs to.
        Button start = null!;
        start = factory.AddButton("Ensure LevelPlay initialized", () =>
        {
            (start.Text, start.Interactable) = ("Initializing, wait", false);
            LevelPlayInitializer.EnsureIronSourceIsInitialized(() =>
            {
                // Initialization can end after the panel has gone, and then there is nothing to
                // draw on.
                if (start.IsAlive()) BuildAds(factory);
            });
        });
    }

    static void BuildAds(IElementFactory panel)
    {
        // Takes away the start button before the sections come in.
        panel.Clear();
        BuildAdUnit<IInterstitialAdResult>(panel, panel.AddSubFactory("Interstitials"));
        BuildAdUnit<IRewardedAdResult>(panel, panel.AddSubFactory("Rewardeds"));
        BuildAdUnit<IBannerAdResult>(panel, panel.AddSubFactory("Banners"));
    }

    static void BuildAdUnit<T>(IElementFactory panel, IElementFactory section) where T : class, IAdResult
    {
        var controller = Core.GetService<IAdvertisementsService>()?.GetController<T>();
        // Without a controller, or a LevelPlay provider among its providers, the format's section
        // stays empty.
        if (controller?.Providers.OfType<LevelPlayProviderBase<T>>().FirstOrDefault() is not { } provider) return;

        var manager = provider.AdUnitManager;
        foreach (var ad in manager.Ads) BuildAdUnitControls(panel, section.AddSubFactory(ad.AdUnitId), ad);
        var buttons = section.AddPairs();
        buttons.AddButton("LoadAll", manager.LoadAll);
        buttons.AddButton("Show", () => manager.Show("Test"));
        if (controller is IBannerController banners)
        {
            buttons.AddButton("Hide", banners.Hide);
            buttons.AddButton("Destroy", banners.Destroy);
        }

        section.Add(new AdUnitControllerLogFoldout<T>(panel, controller).GetVisualElement());
    }

    static void BuildAdUnitControls(IElementFactory panel, IElementFactory section, ILevelPlayAd ad)
    {
        // Created first because the buttons write to it, and added last so that it stands below
        // the flags.
        var log = section.GetLogFoldout("Logs");
        var buttons = section.AddPairs();
        buttons.AddButton("Load Ad", () => Send("Load", ad.Load));
        buttons.AddButton("Show Ad", () => Send("Show", () => ad.Show("test")));
        if (ad is ILevelPlayBanner banner)
        {
            // These two go straight to the banner, without a line in the log for the call.
            buttons.AddButton("Hide Ad", banner.HideAd);
            buttons.AddButton("Destroy A", banner.DestroyAd);
        }

        var flags = section.AddLabel(FlagsOf(ad));
        section.ExecuteEvery(() => flags.Text = FlagsOf(ad), RefreshMs, onlyWhenExpanded: true);
        section.Add(log.GetVisualElement());
        // Unsubscribes with the whole panel; otherwise the ad's events would go on holding the log
        // and writing to it.
        panel.Destroyed += LogEvents(ad, log);

        void Send(string call, Action deed)
        {
            log.LogSent(call);
            deed();
        }
    }

    static string FlagsOf(ILevelPlayAd ad) => $"Ready={ad.IsReady}\nLoading={ad.IsLoading}\nWasLoaded={ad.WasLoaded}\n"
        + $"Failed={ad.IsFailed}\nWasShown={ad.WasShown}";

    /// <summary>Returns what ends it.</summary>
    static Action LogEvents(ILevelPlayAd ad, ILogFoldout log)
    {
        // Kept in locals because each call of Line makes a new delegate, and one made afresh for
        // the removal would not match. Passing Invoke gives a delegate of the event's own type,
        // and two such delegates are equal when they wrap the same local, so the removal below
        // finds what was added.
        Action<object> loaded = Line(nameof(ad.OnAdLoaded)), failed = Line(nameof(ad.OnAdLoadFailed)),
            displayed = Line(nameof(ad.OnAdDisplayed)), clicked = Line(nameof(ad.OnAdClicked)),
            closed = Line(nameof(ad.OnAdClosed));
        ad.OnAdLoaded += loaded.Invoke;
        ad.OnAdLoadFailed += failed.Invoke;
        ad.OnAdDisplayed += displayed.Invoke;
        ad.OnAdDisplayFailed += DisplayFailed;
        ad.OnAdClicked += clicked.Invoke;
        ad.OnAdClosed += closed.Invoke;
        return () =>
        {
            ad.OnAdLoaded -= loaded.Invoke;
            ad.OnAdLoadFailed -= failed.Invoke;
            ad.OnAdDisplayed -= displayed.Invoke;
            ad.OnAdDisplayFailed -= DisplayFailed;
            ad.OnAdClicked -= clicked.Invoke;
            ad.OnAdClosed -= closed.Invoke;
        };

        Action<object> Line(string name) => _ => log.LogIncoming(name);
        // Stands apart from Line because this event passes two arguments.
        void DisplayFailed(LevelPlayAdInfo info, LevelPlayAdError error) =>
            log.LogIncoming(nameof(ad.OnAdDisplayFailed));
    }
}
