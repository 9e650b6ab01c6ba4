using Engine.Interface;

namespace Tervani.CrossPromo;

/// <summary>Fills all images of the class "icon" in a layout. A tap opens an app's page, and the icon stays.</summary>
public sealed class InteractiveIconsUiOverlay : Component
{
    public const string IconClassname = "icon";

    const float MmInInch = 25.4f, SecondsToNextTry = 0.25f;

    [Authored] bool showIconsOnStart;

    /// <summary>Whether <see cref="iconSizeInMm"/> counts, or the layout's own sizes.</summary>
    [Authored] bool overrideIconSizeInLayout;

    /// <summary>Defines the size of an icon in mm.</summary>
    [Authored] float iconSizeInMm = 15;

    /// <summary>The layout's units to the inch.</summary>
    [Authored] float referenceDpi = 160;

    /// <summary>The top of the layout.</summary>
    [Authored] Group iconLayoutDocument = null!;

    List<Image> icons = [];
    InteractiveIcon?[]? ads;
    Routine? showing;

    /// <summary>Raised whenever an overlay has been enabled and has found its images.</summary>
    public static event Action? Init
    {
        add => World.Local<Shared>().Init += value;
        remove => World.Local<Shared>().Init -= value;
    }

    /// <summary>The one that was made last.</summary>
    public static InteractiveIconsUiOverlay? Instance => World.All<InteractiveIconsUiOverlay>(true).LastOrDefault();

    public void ShowAll()
    {
        showing?.Stop();
        showing = Run(ShowWhenReady());
    }

    public void HideAll()
    {
        showing?.Stop();
        iconLayoutDocument.SetActive(false);
    }

    /// <summary>Lets go of the icons; the next <see cref="ShowAll"/> fetches new ones.</summary>
    public void UnloadAll()
    {
        HideAll();
        foreach (var ad in ads ?? []) ad?.Destroy();
        ads = null;
    }

    protected override void OnCreate() => WhileAlive.Add(UnloadAll);

    protected override void OnEnable()
    {
        icons = iconLayoutDocument.Object.AllInChildren<Image>().FindAll(image => image.IsStyledAs(IconClassname));
        foreach (var (slot, icon) in icons.Index())
        {
            if (overrideIconSizeInLayout) icon.Size = new Vector2(referenceDpi * iconSizeInMm / MmInInch);
            icon.Released += Click;
            WhileEnabled.Add(() => icon.Released -= Click);

            void Click(Press press)
            {
                if (press.IsClick) ads?.ElementAtOrDefault(slot)?.Click();
            }
        }

        HideAll();
        World.Local<Shared>().Init?.Invoke();
        if (ads is not null) ShowAll();
    }

    protected override void OnStart()
    {
        if (showIconsOnStart && ads is null) ShowAll();
    }

    IEnumerator<Wait> ShowWhenReady()
    {
        while (ads is null)
        {
            yield return Wait.Until(IconViews.IsAnyAvailable);
            var found = Core.GetService<CrossPromoService>()!.GetAdsInBulk<InteractiveIcon>(icons.Count);

            // On a first start few pictures are here yet, and another display may just have taken the last of them.
            if (found is [_, ..] && Array.TrueForAll(found, ad => ad is null))
            {
                yield return Wait.Seconds(SecondsToNextTry);
                continue;
            }
            ads = found;
            foreach (var ad in ads) ad?.Show();
        }

        yield return Wait.Until(() => !Array.Exists(ads, ad => ad?.Display?.IsLoading == true));
        foreach (var (icon, ad) in icons.Zip(ads)) icon.Mirror(ad);
        iconLayoutDocument.SetActive(Array.Exists(ads, ad => ad is { IsReady: true }));
    }

    sealed class Shared
    {
        public Action? Init { get; set; }
    }
}
