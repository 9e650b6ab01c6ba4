/*
 * Runs one square ad from its first clip to its end, changing clips inside the same object. Show
 * passes to Begin on the main thread, which puts a VideoPlayer on the host; ShowInternal then
 * plays, raises the shown event and may execute the impression. The player's LoopPointReached
 * leads through OnClipEnded to Next, which takes over another ad's clip and Info, or to Hide,
 * which gives up the player and tells the holder. Clicks run beside this and may hide the ad or
 * move it on.
 */
using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>Plays the clips of a placement one after the other, into a texture that its holder shows.</summary>
public sealed class EmbeddedSquare : Ad
{
    string assetUrl;
    VideoPlayer? player;
    Action<EmbeddedSquare>? hideElementDisplayingAd;
    bool isClickRunning;

    internal EmbeddedSquare(CrossPromoService service, string assetUrl, DisplayedAdInfo info)
        : base(service, AdUnit.EmbeddedSquare, info) => this.assetUrl = assetUrl;

    /// <summary>Whether each clip reports its impression by itself.</summary>
    public bool AutoExecuteImpression { get; set; } = true;

    public bool AutoDisplayNextCreation { get; set; } = true;

    /// <summary>Whether a clip that no other follows loops. If not, the ad hides at its end.</summary>
    public bool LoopCreationInManualMode { get; set; } = true;

    public override IAdInfo DisplayedAdInfo => Info;

    public override void Show() => Exceptions.Throw(new NotSupportedException(
        "An embedded square needs a render texture and a host object: use the Show that takes them."));

    /// <summary>Starts playing. The last argument is called when there is nothing more to show.</summary>
    public void Show(Texture? targetTexture, SceneObject? host, Action<EmbeddedSquare>? hideElementDisplayingAdHandler)
    {
        if (!CanBeUsed()) RaiseShowFailed();
        else if (hideElementDisplayingAdHandler is null) Miss(nameof(hideElementDisplayingAdHandler));
        else if (host is null) Miss(nameof(host));
        else if (targetTexture is null) Miss(nameof(targetTexture));
        else ThreadUtility.ExecuteOnMainThread(() => Begin(targetTexture, host, hideElementDisplayingAdHandler));

        static void Miss(string parameter) => Exceptions.Throw(new ArgumentNullException(parameter));
    }

    /// <summary>Goes on to the placement's next clip, or hides if there is none.</summary>
    public void Next()
    {
        Log.Info("[CP] Attempt to create the next ad in Embedded square.");
        if (!CanBeUsed())
        {
            RaiseShowFailed();
        }
        else if (Service.GetAd<EmbeddedSquare>(Info.PlacementIdentifier) is { } next)
        {
            (assetUrl, Info) = (next.assetUrl, next.Info);
            ShowInternal();
        }
        else
        {
            OnNoAdAvailable();
        }
    }

    public override void Click()
    {
        if (!CanBeUsed() || isClickRunning) return;
        try
        {
            // Runs up to its first await before returning, so isClickRunning is already set when
            // RaiseClicked calls out, and Info is passed before Hide or Next below can change it.
            WaitForClick(Info).Forget();
            RaiseClicked();
            var settings = CrossPromoConfigNode.Current.embeddedSquareConfiguration;
            if (settings.behaviourOnClick == EmbeddedSquareBehaviourOnClick.Hide) Hide();
            if (settings.behaviourOnClick == EmbeddedSquareBehaviourOnClick.ShowNextVideo)
                DelayedNext(settings.nextVideoDelay).Forget();
        }
        catch (Exception failure) { Log.Error($"[CP] Exception during click.\n{failure}"); }
    }

    public override void Impress()
    {
        // With automatic impressions ShowInternal has executed this one already, so a call here
        // does nothing rather than count it twice.
        if (CanBeUsed() && !AutoExecuteImpression) Service.ExecuteImpression(Unit, Info, doAdvanceQueue: true);
    }

    /// <summary>Ends the ad for good.</summary>
    public override void Hide()
    {
        if (!CanBeUsed()) return;
        IsDestroyed = true;
        player?.Stop();
        player?.Destroy();
        hideElementDisplayingAd?.Invoke(this);
        (player, hideElementDisplayingAd) = (null, null);
        RaiseHidden();
        Log.Info("[CP] Hiding embedded square.");
    }

    public override void Destroy() => Hide();

    void Begin(Texture target, SceneObject host, Action<EmbeddedSquare> hideElement)
    {
        // A second Show keeps the player and only changes texture and callback; subscribing again
        // would run OnClipEnded twice for one end.
        if (player is null)
        {
            player = host.Add<VideoPlayer>();
            player.LoopPointReached += OnClipEnded;
        }
        (player.TargetTexture, hideElementDisplayingAd) = (target, hideElement);
        ShowInternal();
    }

    void ShowInternal()
    {
        if (player is null) return;
        // By default both settings are true, so this is false and the clip's end leads to Next;
        // only with the first off and the second on does the player repeat.
        player.IsLooping = !AutoDisplayNextCreation && LoopCreationInManualMode;
        player.Play(assetUrl);
        RaiseShown();
        Log.Info($"[CP] Show embedded square with promoted app id {Info.PromotedAppId}.");
        if (AutoExecuteImpression) Service.ExecuteImpression(Unit, Info, doAdvanceQueue: true);
    }

    void OnClipEnded()
    {
        // The player raises its event for a looping clip too, which has by then begun again, so
        // that case needs nothing here.
        if (AutoDisplayNextCreation) Next();
        else if (!LoopCreationInManualMode) OnNoAdAvailable();
    }

    void OnNoAdAvailable()
    {
        Log.Info("[CP] No ad is available for embedded square.");
        Hide();
    }

    async Task DelayedNext(float delayInSeconds)
    {
        // Next puts another Info in place, so the one held here tells after the wait whether the
        // clicked clip is still current.
        var clicked = Info;
        // A delay of 2.5 waits that many real seconds; 0 and -1 go on at once, the latter with a
        // warning.
        if (delayInSeconds < 0) Log.Warning("[CP] Delay has been set to be less than 0!");
        if (delayInSeconds > 0) await Wait.RealSeconds(delayInSeconds, World.Current.Lifetime);

        // Meanwhile the clip may have ended by itself.
        if (!IsDestroyed && ReferenceEquals(Info, clicked)) Next();
    }

    async Task WaitForClick(DisplayedAdInfo clicked)
    {
        isClickRunning = true;
        // The result goes to the Info that was clicked, even if the ad has moved on to another
        // clip meanwhile.
        clicked.AlreadyClicked = await Service.ExecuteClickAsync(Unit, clicked);
        isClickRunning = false;
    }
}
