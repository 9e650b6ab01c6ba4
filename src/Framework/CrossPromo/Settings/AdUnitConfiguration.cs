namespace Tervani.CrossPromo;

/// <summary>The settings of one <see cref="AdUnit"/>.</summary>
public class AdUnitConfiguration
{
    /// <summary>The queue that serves a caller who names none, or one that does not exist.</summary>
    public string? defaultPlacementIdentifier = "default";

    /// <summary>How many ads of each queue have their files fetched ahead.</summary>
    public int adsDownloadedInAdvance = 1;
}

public sealed class BannerAdUnitConfiguration : AdUnitConfiguration;

public sealed class InterstitialConfiguration : AdUnitConfiguration;

public sealed class RewardedConfiguration : AdUnitConfiguration;

public sealed class MoreGamesConfiguration : AdUnitConfiguration;

public sealed class InteractiveIconsConfiguration : AdUnitConfiguration;

public enum EmbeddedSquareBehaviourOnClick { DoNothing, ShowNextVideo, Hide }

public sealed class EmbeddedSquareAdUnitConfiguration : AdUnitConfiguration
{
    public EmbeddedSquareBehaviourOnClick behaviourOnClick = EmbeddedSquareBehaviourOnClick.ShowNextVideo;

    /// <summary>Seconds from a click to the next clip.</summary>
    public float nextVideoDelay = 0.5f;

    public EmbeddedSquareAdUnitConfiguration() => adsDownloadedInAdvance = 2;
}
