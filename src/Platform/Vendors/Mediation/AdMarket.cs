using Platform.Pages;
using Tervani.Ads;

namespace Platform.Vendors;

/// <summary>Who bids for the game's ads, how much and how quickly, and what they have to show.</summary>
public sealed class AdMarket : Asset
{
    public static AdMarket Current => Content.Asset<AdMarket>(nameof(AdMarket));

    [Authored] public string[] Networks { get; private set; } = [];

    /// <summary>The lowest and the highest bid of each format, in US dollars for a thousand impressions.</summary>
    [Authored] public Dictionary<LevelPlayAdFormat, Vector2> Bids { get; private set; } = [];

    /// <summary>The same for single ad units that are worth more or less than the rest of their format.</summary>
    [Authored] public Dictionary<string, Vector2> UnitBids { get; private set; } = [];

    /// <summary>The share of auctions in which anybody bids at all.</summary>
    [Authored(Min = 0, Max = 1)] public float FillRate { get; set; } = 1;

    /// <summary>The fewest and the most seconds until an ad is loaded.</summary>
    [Authored] public Vector2 FillSeconds { get; set; } = Vector2.One;

    /// <summary>The same until a load has failed. It sets the pace of retries, which follow without a pause.</summary>
    [Authored] public Vector2 NoFillSeconds { get; set; } = Vector2.One;

    /// <summary>Seconds of silence after which the kit gives up a load, and a show.</summary>
    [Authored(Min = 1)] public float LoadPatience { get; private set; } = 20;

    /// <inheritdoc cref="LoadPatience"/>
    [Authored(Min = 1)] public float ShowPatience { get; private set; } = 3;

    /// <summary>How often a placement may show an ad in one run; one that is not listed has no limit.</summary>
    [Authored] public Dictionary<string, int> Caps { get; private set; } = [];

    /// <summary>Templates with a <see cref="Spot"/> at their root.</summary>
    [Authored] public Template[] Spots { get; set; } = [];

    [Authored] public BannerCreative[] Banners { get; private set; } = [];

    /// <summary>Has a worker decode the pictures of all ads, which takes longer than a frame.</summary>
    public static void ReadAhead()
    {
        var options = World.Current.Options;
        if (!options.IsStepped) Jobs.Run(() => ReadOnceIn(options));
    }

    public override void Check(Problems problems)
    {
        problems.Require(Networks.Length > 0, nameof(Networks), "somebody must bid");
        problems.Require(Enum.GetValues<LevelPlayAdFormat>().All(Bids.ContainsKey), nameof(Bids), "one is missing");
        problems.Require(NoFillSeconds.X >= 1, nameof(NoFillSeconds), "under a second, retries would be a hot loop");
        problems.Require(Spots.Length > 0 && Banners.Length > 0, nameof(Spots), "there must be something to show");
    }

    static void ReadOnceIn(WorldOptions options)
    {
        using var world = new World(options);
        _ = Current;
    }
}
