namespace Tervani.CrossPromo;

/// <summary>A page and the picture or clip on it. An ad may have several, which take turns.</summary>
public sealed class Content(Asset? htmlAsset, Asset? videoAsset)
{
    public const string HtmlAssetKey = "Html", VideoAssetKey = "video";

    public Asset? HtmlAsset => htmlAsset;

    public Asset? VideoAsset => videoAsset;

    public Dictionary<string, Asset?> Assets => new() { [HtmlAssetKey] = htmlAsset, [VideoAssetKey] = videoAsset };

    public bool IsSplitAd => htmlAsset?.AssetInfo?.isSplitScreen == true;

    public bool IsMoreGames => htmlAsset?.AssetInfo?.isMoreGames == true;

    /// <summary>Only a page about several apps can do without a picture or clip.</summary>
    public bool IsValid =>
        htmlAsset?.HasAddress != false && (IsSplitAd || IsMoreGames || videoAsset?.HasAddress == true);

    // Nothing here calls what follows.

    public Dictionary<string, string?> RemoteAssets => Assets.ToDictionary(it => it.Key, it => it.Value?.RemoteUri);
}
