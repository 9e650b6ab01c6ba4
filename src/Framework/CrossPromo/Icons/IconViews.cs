using Engine.Interface;

namespace Tervani.CrossPromo;

/// <summary>What both ways of putting icons on a screen need.</summary>
static class IconViews
{
    public static bool IsAnyAvailable() =>
        Core.GetService<CrossPromoService>()?.IsAdAvailable<InteractiveIcon>() == true;

    /// <summary>Has an image show an icon's picture of the moment, if it has one.</summary>
    public static void Mirror(this Image image, InteractiveIcon? icon)
    {
        if (icon?.Tex is { } picture && picture != image.Sprite?.Texture) image.Sprite = new Sprite(picture);
    }
}
