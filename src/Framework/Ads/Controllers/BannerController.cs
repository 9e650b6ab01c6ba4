/*
 * Runs a loop that puts up a banner, waits refreshTime and puts up the next. ShowAsync and
 * ShowInternal start it as SwapTimer, each round goes through ShowBannerAsync to SwapTo, and
 * StopSwapping ends it by cancelling the token in swapping. The wish for a banner is kept in
 * wasBannerShown apart from the loop, so OnAdEvent can hide the banner for a full-screen ad and
 * restart it later; OnApplicationFocus does the same with isAwayForFocus. Provider states reach
 * the inherited handler through HandleBannerProviderStateChanged.
 */
using BannerProvider = Tervani.Ads.IAdUnitProvider<Tervani.Ads.IBannerAdResult>;

namespace Tervani.Ads;

/// <summary>
/// Shows a banner and swaps it for a fresh one now and then, until it is hidden. It steps aside for a full-screen ad,
/// and comes back afterwards.
/// </summary>
public sealed class BannerController : AdUnitController<IBannerAdResult>, IBannerController,
    IAdEventHandler<FullscreenAdShownEvent>, IAdEventHandler<FullscreenAdHiddenEvent>
{
    const string LogPreamble = $"[{Advertisements}:{nameof(BannerController)}]";

    readonly int refreshTime = ConfigNode.bannerRefreshTimeMs;
    readonly Scope untilStopped = new();
    CancellationTokenSource? swapping;

    /// <summary>Whether a banner is wanted: it was asked for, and nobody has asked to hide it since.</summary>
    bool wasBannerShown;

    bool isFullscreenAdShown, isAwayForFocus;

    public BannerController()
    {
        if (ConfigNode.destroyBannersOnFocusLost) AfterStart.Run(FollowFocus, untilStopped);
    }

    /// <summary>For debugging: whether it logs why a banner goes and comes.</summary>
    public bool VerboseBannerLogs { get; set; }

    /// <summary>Banners are not loaded ahead.</summary>
    public override void Prepare(string placement) => currentPlacement = placement;

    public override void Deinitialize()
    {
        base.Deinitialize();
        untilStopped.Dispose();
        StopSwapping();
    }

    public void Hide()
    {
        // Cleared so that a hide during the absence also cancels the return; OnApplicationFocus
        // therefore sets it only after its own call.
        isAwayForFocus = false;
        if (!isFullscreenAdShown) wasBannerShown = false;
        Trace("Hiding all banners");
        StopSwapping();
        HideExcluding(null);
    }

    public void Destroy()
    {
        Trace("Destroying banner");
        ForEach<IDestroyableAdProvider>("destroying", provider => provider.Destroy());
        StopSwapping();
    }

    public void OnAdEvent(FullscreenAdShownEvent adEvent)
    {
        Trace("Fullscreen Ad Shown event, hiding ");
        // Set before Hide, which otherwise clears wasBannerShown, and the banner would not come
        // back with the hidden event.
        isFullscreenAdShown = true;
        Hide();
    }

    public void OnAdEvent(FullscreenAdHiddenEvent adEvent)
    {
        Trace($"Fullscreen Ad Hidden event wasBannerShown={wasBannerShown} ");
        // Cleared first, as ShowInternal refuses while it is true.
        isFullscreenAdShown = false;
        if (wasBannerShown) ShowInternal(currentPlacement);
    }

    protected override IBannerAdResult GetDefaultResult() => new BannerAdResult(currentPlacement);

    protected override Task ShowAsync(string placement)
    {
        if (RefusesShow(nameof(ShowAsync))) return Task.CompletedTask;
        isShowPending = true;
        // Once cancelled, the preparation treats its choice as stale and cannot replace the
        // CurrentProvider that the loop sets.
        if (!prepareTask.IsCompleted)
        {
            Log.Info($"{Tag(nameof(ShowAsync))} Cancelling pending prepare before immediate show.");
            cancelTokenSource?.Cancel();
        }

        ShowInternal(placement);
        return Task.CompletedTask;
    }

    protected override void ShowInternal(string placement)
    {
        // Recorded before the check below, so a banner asked for during a full-screen ad appears
        // once that has ended.
        wasBannerShown = true;
        StopSwapping();
        if (isFullscreenAdShown)
        {
            Log.Info($"{Tag(nameof(ShowInternal))} Not showing banner because isFullscreenAdShown is true");
            return;
        }

        // Has to follow StopSwapping, which resets the flag. It is true from here on, even before
        // the first banner has loaded.
        isCurrentlyShowing = true;
        swapping = new CancellationTokenSource();
        SwapTimer(placement, swapping.Token).Forget();
    }

    /// <summary>One banner has ended; the swapping goes on.</summary>
    protected override void HandleFinish(IBannerAdResult? result)
    {
        result ??= GetDefaultResult();
        if (CurrentProvider is { } provider)
        {
            result.ProviderType = provider.GetType();
            provider.StateChanged -= HandleBannerProviderStateChanged;
        }

        currentSelector?.OnFinished(result);
        EmitFinished(result);
    }

    async Task SwapTimer(string placement, CancellationToken token)
    {
        const string tag = $"{LogPreamble} {nameof(SwapTimer)}";
        // The first banner is tried at once, and a failed round only waits for the next. The wait
        // begins after the round: with 30,000 ms and a load of 2,000 ms, the second round starts
        // at 32,000 ms.
        do
        {
            Log.Info($"{tag} Calling {nameof(ShowBannerAsync)}");
            try { await ShowBannerAsync(placement, token); }
            catch (OperationCanceledException) when (token.IsCancellationRequested) { }
            catch (Exception failure)
            {
                Log.Error($"{LogPreamble} Exception while performing ShowInternal in SwapTimer: {failure.Message}");
            }

            Log.Info($"{tag} Starting delay of {refreshTime} ms");
        } while (await AdWaits.Delay(refreshTime, token));

        Log.Info($"{tag} Swap timer cancelled");
    }

    async Task ShowBannerAsync(string placement, CancellationToken token)
    {
        const string tag = $"[{Advertisements}:{nameof(ShowBannerAsync)}]";
        if (currentSelector is not { } selector)
        {
            Log.Info($"{tag} Current selector is nul ");
            return;
        }

        var next = await selector.SelectProvider(providers, placement, immediate: false, token);
        // Checked after each wait, since Hide may have come meanwhile and the banner would appear
        // after all.
        if (token.IsCancellationRequested) return;
        if (next is null)
        {
            Log.Info($"{tag} Current provider is null (returned from selector {NameOf(selector)}), cannot show.");
            return;
        }

        if (!await EnsureProviderReady(next, placement, token) || token.IsCancellationRequested) return;
        Log.Info($"{tag} Selector {NameOf(selector)} returned {NameOf(next)}, isReady = {next.IsReady}");
        Log.Info($"{tag} Calling Show() using provider '{NameOf(next)}'.");
        SwapTo(next, placement);
    }

    void SwapTo(BannerProvider next, string placement)
    {
        // A preparation at the start may still follow its choice, and every click would then count twice.
        Unfollow(CurrentProvider);
        // Detaching before attaching keeps one subscription when the selector returns the same
        // provider again; each click would otherwise be passed on twice.
        CurrentProvider?.StateChanged -= HandleBannerProviderStateChanged;
        CurrentProvider = next;
        next.StateChanged += HandleBannerProviderStateChanged;
        try
        {
            // The new banner is shown before the others are hidden, so if Show throws, the old one
            // is not taken away.
            next.Show(placement, CurrentCustomData);
            HideExcluding(next);
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag(nameof(ShowInternal))} Exception while showing {failure.Message}.");
        }
    }

    void HandleBannerProviderStateChanged(AdState state)
    {
        // Loading states stop here: Ready and PrepareFailed raise no events for a swap and
        // schedule no retry, as SwapTimer tries again anyway.
        if (state is AdState.WillShow or AdState.Showing or AdState.ShowFailed or AdState.Clicked or AdState.Finished)
            StateChangedHandler(state);
    }

    void HideExcluding(BannerProvider? kept) => ForEach<IHideableAdProvider>("hiding", provider =>
    {
        if (provider != kept) provider.Hide();
    });

    void ForEach<TProvider>(string doing, Action<TProvider> deed)
    {
        // Only providers that implement the optional interface take part, and one that throws does
        // not stop the rest.
        foreach (var provider in providers.OfType<TProvider>())
        {
            try { deed(provider); }
            catch (Exception failure)
            {
                Log.Info($"[{LogPreamble}] Exception while {doing} {NameOf(provider)}: {failure.Message}");
            }
        }
    }

    void Trace(string message)
    {
        if (VerboseBannerLogs) Log.Info($"{LogPreamble} {message}");
    }

    /// <summary>
    /// Ends the loop but does not hide the banner itself; it can be called again with no loop
    /// running.
    /// </summary>
    void StopSwapping()
    {
        (isCurrentlyShowing, isShowPending) = (false, false);
        swapping?.Cancel();
        swapping = null;
    }

    void FollowFocus()
    {
        if (Core.FrameHost is not { } host) return;
        host.ApplicationFocus += OnApplicationFocus;
        untilStopped.Add(() => host.ApplicationFocus -= OnApplicationFocus);
    }

    /// <summary>Only a banner that the loss of focus took away comes back with it.</summary>
    void OnApplicationFocus(bool isFocused)
    {
        if (!isFocused)
        {
            // Read before Hide, which clears it. During a full-screen ad Hide keeps it, and on
            // return ShowInternal refuses, so the banner waits for the ad to end.
            var wasWanted = wasBannerShown;
            Hide();
            isAwayForFocus = wasWanted;
        }
        else if (isAwayForFocus)
        {
            Log.Info($"{LogPreamble} Showing banner again");
            isAwayForFocus = false;
            ShowInternal(currentPlacement);
        }
    }
}
