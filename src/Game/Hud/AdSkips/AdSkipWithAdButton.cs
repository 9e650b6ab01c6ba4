using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>
/// The panel under the crosshair that offers an ad or gems while the player looks at a drop point whose supply is not
/// on board. What either buys is the drop point's business.
/// </summary>
public sealed class AdSkipWithAdButton : LocalSingleton<AdSkipWithAdButton>
{
    /// <summary>The price in gems, where the offer names none.</summary>
    [Authored] int defaultGemCost = 50;

    [Child("Offer")] SceneObject root = null!;
    [Child("WatchAd")] ActionPrompt button = null!;
    [Child("PayGems")] ActionPrompt gemButton = null!;
    [Child("ItemFrame")] SceneObject iconRoot = null!;
    [Child("Item")] Image icon = null!;
    [Child] Label requestNameText = null!;

    BaseObject? shown;
    float hiddenUntil;

    static Interactor? Hands => Interactor.InstanceIfExists;

    /// <summary>Hides it for as long as a drop point would ignore a second press.</summary>
    public void HideInstantly()
    {
        hiddenUntil = Clock.UnscaledTime + AdSkipReleaseArea.MinSecondsBetweenAdRequests;
        Present(null);
    }

    /// <summary>Hands the press to the drop point, which asks for its ad.</summary>
    public void OnAdPressed()
    {
        if (Hands?.OfferingTarget is not { } target) return;
        AdSkipUi.HideAll();
        if (target is FirePointRelease fire) fire.TryStartAdExtinguish();
        else (target as IInteractable)?.Interact();
    }

    /// <summary>Pays and skips, or opens the shop for a player who cannot pay.</summary>
    public void OnGemPressed()
    {
        if (Hands?.OfferingTarget is not { } target) return;
        var (data, cost) = (DataManager.Instance, GemCostOf(target));
        if (data.CurrentGem < cost)
        {
            IShop.ExplainMissingGems(NameOf(target), cost - data.CurrentGem);
            IShop.Current?.Open(Consts.StoreSources.GemSkip);
        }
        else if (data.TrySpendGem(cost, forFlight: true))
        {
            AdSkipUi.HideAll();
            if (!GemSkipExecutor.TryExecute(target)) data.GemUpdated(cost, forFlight: true);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        button.Button.Clicked.Add(OnAdPressed);
        gemButton.Button.Clicked.Add(OnGemPressed);
        root.SetActive(false);
    }

    // Tasks arm and disarm an offer under a resting crosshair without any notice, so it is compared each frame.
    protected override void Step()
    {
        var target = Clock.UnscaledTime < hiddenUntil ? null : Hands?.OfferingTarget;
        if (target != shown) Present(target);
        if (shown is null) return;
        if (button.TakeKeyPress()) OnAdPressed();
        else if (gemButton.TakeKeyPress()) OnGemPressed();
    }

    int GemCostOf(BaseObject target) =>
        (target as IGemSkipOffer)?.GetGemSkipCost() is > 0 and int own ? own : defaultGemCost;

    static string NameOf(BaseObject target) => ((AdSkipReleaseArea)target).Supply is { } supply
        ? ContentManager.Instance.NameOf(supply)
        : RequestOf(target)!;

    static string? RequestOf(BaseObject target) =>
        SpecialRequestDatabaseSo.GetRequestDisplayNameForOrder(((ReleaseAreaGrid)target).GetOrderType());

    void Present(BaseObject? target)
    {
        shown = target;
        root.SetActive(target is not null);
        if (target is null)
        {
            IngameCurrencyHud.Instance.Hide();
            return;
        }

        IngameCurrencyHud.Instance.Show();
        var isEmergency = ((IAdSkipOffer)target).GetAdSkipBucket() == TaskRunner.AdSkipBucket.Emergency;
        button.Describe(isEmergency ? "Get" : "Serve", Sprite.Named("film"));
        gemButton.Describe($"{GemCostOf(target)}", Sprite.Named("gem"));

        var name = RequestOf(target);
        requestNameText.Text = $"{name} requested";
        requestNameText.Object.SetActive(!string.IsNullOrEmpty(name));
        icon.Sprite = BaseObject.ResolveInteractionHoldIcon(Hands!.Current);
        iconRoot.SetActive(icon.Sprite is not null);
    }

    // Nothing here calls what follows.

    public bool IsPanelVisible() => root.IsActiveSelf;
}
