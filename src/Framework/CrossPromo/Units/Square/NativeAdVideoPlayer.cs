/*
 * Looks for an ad at each step as long as it holds none, has it play into a texture of its own,
 * and passes clicks on the image to it. The callback given to Show clears CurrentAd and turns the
 * image off, so a later step starts looking again.
 */
using Engine.Interface;
using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>Shows the embedded square in an image, whenever there is one to show.</summary>
public sealed class NativeAdVideoPlayer : Component
{
    [Authored] string placement = "default";

    /// <summary>Pixels along an edge; best that of the clips.</summary>
    [Authored(Min = 1)] int renderTextureResolution = 512;

    [Authored] Image image = null!;

    Texture renderTexture = null!;

    public EmbeddedSquare? CurrentAd { get; private set; }

    protected override void OnCreate()
    {
        var edge = renderTextureResolution;
        // Four bytes for each pixel: an edge of 512 takes 1,048,576.
        renderTexture = new Texture(edge, edge, new byte[edge * edge * 4]) { HasSmallerVersions = false };
        (image.Sprite, image.Enabled) = (new Sprite(renderTexture), false);
        if (placement.Length == 0) placement = "default";
        image.Released += press =>
        {
            if (!press.IsClick) return;
            Log.Info("[CP] Clicked an ad");
            CurrentAd?.Click();
        };
    }

    protected override void Step()
    {
        if (CurrentAd is not null || Core.GetService<CrossPromoService>() is not { } service) return;
        if (!service.IsAdAvailable(AdUnit.EmbeddedSquare, placement)) return;

        Log.Info("[CP] Show Ad");
        CurrentAd = service.GetAd<EmbeddedSquare>(placement);
        // Subscribed before Show, so that the event is not missed if Show raises it before
        // returning.
        CurrentAd?.Shown += () => image.Enabled = true;
        CurrentAd?.Show(renderTexture, Object, _ => (CurrentAd, image.Enabled) = (null, false));
    }

    protected override void OnDestroy() => CurrentAd?.Hide();
}
