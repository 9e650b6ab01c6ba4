using Engine.Interface;
using Platform.Vendors;

namespace Platform.Pages;

/// <summary>Where the banner stands and how large it is. Each has a style class, "banner-" and its name.</summary>
public enum BannerLayout { Default, Sheet, BottomPopup, CenterPopup, Fullscreen }

/// <summary>The one question of the first start. Refusing is as easy as accepting, and Escape does neither.</summary>
public sealed class ConsentBanner : Page
{
    [Child] SceneObject sky = null!;
    [Child] Element card = null!;
    [Child] Element emblem = null!;
    [Child] Button accept = null!;
    [Child] Button refuse = null!;
    [Child] Button choose = null!;

    /// <param name="layout">Its place and size.</param>
    /// <param name="answers">How the single switches stand, should the player want to see them.</param>
    /// <param name="answered">Gets the decision for every service.</param>
    public void Show(BannerLayout layout, Dictionary<string, bool> answers, Action<Dictionary<string, bool>> answered)
    {
        card.SetClass($"banner-{layout}".ToLowerInvariant());
        sky.SetActive(layout == BannerLayout.Default);
        emblem.Object.SetActive(layout is BannerLayout.Default or BannerLayout.Fullscreen);
        accept.Clicked.Add(() => Finish(ConsentCatalogue.Current.AllAnswered(true)));
        refuse.Clicked.Add(() => Finish(ConsentCatalogue.Current.AllAnswered(false)));
        choose.Clicked.Add(() =>
        {
            card.Object.SetActive(false);
            Open<PrivacySettings>(pausesGame: true).Show(answers, mayChoose: true, Finish);
        });

        void Finish(Dictionary<string, bool>? chosen)
        {
            card.Object.SetActive(true);
            if (chosen is null) return;
            Close();
            answered(chosen);
        }
    }
}
