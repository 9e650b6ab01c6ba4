namespace Tervani.CrossPromo;

/// <summary>What would be reported for an ad in an editor, where no page can open. No build reads it.</summary>
public enum EditorEventBehaviour { SendSuccessEvents, SendFailedEvents, DoNotSendEvents }

/// <summary>The settings of the house ads.</summary>
public sealed class CrossPromoConfigNode : ConfigNode
{
    public const string ConfigKey = "CrossPromo", ConfigNodeKey = ConfigKey;

    /// <summary>The queue that is kept on disk, with all its files, for when there is no connection.</summary>
    public const string OfflineQueueName = "offline";

    /// <summary>A line that pages contain for browsers, and that is struck out before they are shown here.</summary>
    public const string VideoPauseJsCallString = "document.getElementById('main_video').pause();";

    const string DefaultSource = "Tervani.CrossPromo.WaterfallSource.CrossPromoWaterfallSource";

    /// <summary>The full name of an <see cref="IWaterfallsSource"/>.</summary>
    public string? waterfallsSource = DefaultSource;

    /// <summary>Without it, the queues are asked for when a provider first wants an ad.</summary>
    public bool prepareQueuesOnInit = true;

    /// <summary>Delay in hours between automatic waterfalls refreshes. Set to 0 to disable.</summary>
    public float waterfallsRefreshDelayHours = 12;

    public EmbeddedSquareAdUnitConfiguration embeddedSquareConfiguration = new();
    public BannerAdUnitConfiguration bannerConfiguration = new();
    public InterstitialConfiguration interstitialConfiguration = new();
    public RewardedConfiguration rewardedConfiguration = new();
    public MoreGamesConfiguration moreGamesConfiguration = new();
    public InteractiveIconsConfiguration interactiveIconsConfiguration = new();

    /// <summary>No longer read.</summary>
    public string iosSchemaTranslationUrl = "https://creatives.tervani.example/Schemes/translation.csv";

    public int maximumConcurrentDownloads = 3;
    public EditorEventBehaviour editorEventBehaviour;

    /// <summary>Queues to keep besides the units' default placements.</summary>
    public List<string> additionalQueues = [];

    public static CrossPromoConfigNode Current => Core.Config.GetConfigNode<CrossPromoConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public AdUnitConfiguration? this[AdUnit adUnit] => adUnit switch
    {
        AdUnit.EmbeddedSquare => embeddedSquareConfiguration,
        AdUnit.Banner => bannerConfiguration,
        AdUnit.Interstitial => interstitialConfiguration,
        AdUnit.Rewarded => rewardedConfiguration,
        AdUnit.MoreGames => moreGamesConfiguration,
        AdUnit.InteractiveIcon => interactiveIconsConfiguration,
        _ => throw new ArgumentOutOfRangeException(nameof(adUnit)),
    };

    /// <summary>Puts the usual source back where its name was cleared.</summary>
    public override bool Validate()
    {
        if (!string.IsNullOrEmpty(waterfallsSource)) return false;
        waterfallsSource = DefaultSource;
        return true;
    }
}
