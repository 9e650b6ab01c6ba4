namespace Tervani.CrossPromo;

/// <summary>The kinds of place in which another game can be promoted.</summary>
public enum AdUnit { EmbeddedSquare, Banner, Interstitial, Rewarded, MoreGames, InteractiveIcon }
