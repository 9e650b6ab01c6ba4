using Engine.Interface;
using Engine.Picture;

namespace Platform.Pages;

/// <summary>The strip at the foot of the window, filled by one downloaded picture.</summary>
public sealed class HouseBanner : Page
{
    [Child] Button strip = null!;
    [Child] Image picture = null!;

    public void Show(Texture banner, Action clicked)
    {
        picture.Sprite = new Sprite(banner);
        strip.Clicked.Add(clicked);
    }
}
