using Engine.Interface;

namespace Platform.Pages;

/// <summary>What a banner says.</summary>
[Authored]
public sealed class BannerCreative
{
    public Sprite Picture { get; init; } = null!;
    public string Brand { get; init; } = "";
    public string Line { get; init; } = "";
}

/// <summary>The strip at the foot of the window in which a banner is shown. The game runs on above it.</summary>
public sealed class AdBanner : Page
{
    [Child] Button strip = null!;
    [Child] Image picture = null!;
    [Child] Label brand = null!;
    [Child] Label line = null!;

    public Signal Clicked => strip.Clicked;

    public void Show(BannerCreative creative)
    {
        (picture.Sprite, brand.Text, line.Text) = (creative.Picture, creative.Brand, creative.Line);
        strip.Object.LocalPosition = new Vector3(0, 120, 0);
        strip.Object.TweenLocalMove(Vector3.Zero, 0.35f).Eased(Ease.OutBack).Unscaled();
    }
}
