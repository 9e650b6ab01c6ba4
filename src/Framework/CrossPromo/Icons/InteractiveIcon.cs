using Engine.Picture;

namespace Tervani.CrossPromo;

/// <summary>A small, often animated picture that promotes one app. Its holder draws <see cref="Tex"/>.</summary>
public sealed class InteractiveIcon : Ad
{
    readonly InteractiveIconsController controller;
    readonly string asset;

    internal InteractiveIcon(InteractiveIconsController controller, string asset, DisplayedAdInfo info)
        : base(controller.Service, AdUnit.InteractiveIcon, info) => (this.controller, this.asset) = (controller, asset);

    /// <summary>Null until it is shown.</summary>
    public IconDisplay? Display { get; private set; }

    public bool IsVisible { get; private set; }

    public Texture? Tex => Display?.Tex;

    public bool IsReady => Tex is not null;

    public override void Show()
    {
        Display?.Dispose();
        Display = new IconDisplay(Id, asset, OnIconDisplayed);
    }

    public override void Click()
    {
        Log.Info($"CP Interactive icon {Id} has been clicked.");
        base.Click();
    }

    public override void Hide()
    {
        if (!IsVisible) return;
        IsVisible = false;
        RaiseHidden();
    }

    /// <summary>Also frees its app to be promoted by another icon.</summary>
    public override void Destroy()
    {
        (IsVisible, IsDestroyed) = (false, true);
        controller.OnAdUnloaded(this);
        Display?.Dispose();
    }

    void OnIconDisplayed(bool success)
    {
        if (!(IsVisible = success))
        {
            RaiseShowFailed();
            return;
        }
        Impress();
        RaiseShown();
    }

    // Nothing here calls what follows.

    public bool IsUnloaded => IsDestroyed;
}
