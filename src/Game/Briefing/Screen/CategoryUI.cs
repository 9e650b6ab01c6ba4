using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Briefing;

/// <summary>The cards of one category, and what a tap on one of them leads to.</summary>
public sealed class CategoryUI : Component
{
    /// <summary>The category shown.</summary>
    [Authored] ContentCategorySo categoryData = null!;

    /// <summary>A card.</summary>
    [Authored] Template subCategoryUIPrefab = null!;

    /// <summary>A small picture of a picked item.</summary>
    [Authored] Template selectedSubCategoryIconPrefab = null!;

    /// <summary>Where the small pictures go; several categories share it.</summary>
    [Authored] SceneObject selectedSubCategoriesContent = null!;

    [Child] Label heading = null!;
    [Child("Cards")] SceneObject subCategoryContainer = null!;

    readonly List<SubCategoryUI> subCategoryUIs = [];
    readonly Dictionary<ContentSubCategorySo, SceneObject> trayIcons = [];
    ContentSubCategorySo? pendingRewardedSub;
    PreFlightBriefingUI? screen;

    /// <summary>The category shown.</summary>
    public ContentCategorySo Category => categoryData;

    static ContentManager Supplies => ContentManager.Instance;

    /// <summary>Buys or gives back an item, after a video or a question where it takes one.</summary>
    public void SubCategoryClicked(ContentSubCategorySo item)
    {
        if (Supplies.ShouldUseRewardedAdUnlock(item))
            AskForUnlockVideo(item);
        else if (screen is not null && !Supplies.IsPurchased(item) && Supplies.CanAffordGemAlternate(item))
            screen.GemConfirmPopup.Show(item, () => CompleteSubCategoryPurchase(item));
        else
            CompleteSubCategoryPurchase(item);
    }

    /// <summary>Tells the guided tour that the player has made a choice here.</summary>
    public void ReportPick() => IGuidedTour.ReportDeed(categoryData.CategoryID);

    /// <summary>Makes its cards, still blank. All categories at once would hold up the frame that opens them.</summary>
    public void MakeCards()
    {
        while (subCategoryUIs.Count < categoryData.SubCategories.Count)
        {
            var card = subCategoryUIPrefab.Spawn(subCategoryContainer).Require<SubCategoryUI>();
            card.Bind(categoryData.SubCategories[subCategoryUIs.Count]);
            subCategoryUIs.Add(card);
        }
    }

    protected override void OnCreate()
    {
        screen = Object.GetInParents<PreFlightBriefingUI>(includeInactive: true);
        heading.Text = categoryData.CategoryName;
        MakeCards();
        foreach (var (card, item) in subCategoryUIs.Zip(categoryData.SubCategories))
            card.SetSubCategoryData(item, this);

        var supplies = Supplies;
        supplies.OnSessionReset += ApplyDefaultPick;
        WhileAlive.Add(() => supplies.OnSessionReset -= ApplyDefaultPick);
        WhileAlive.Add(() => categoryData.SubCategories.ForEach(RemoveTrayIcon));
        ApplyDefaultPick();
    }

    protected override void OnEnable()
    {
        // A pick in any category changes what the budget can pay for in this one.
        var supplies = Supplies;
        supplies.TotalCostChanged += OnTotalCostChanged;
        WhileEnabled.Add(() => supplies.TotalCostChanged -= OnTotalCostChanged);
        EventManager.Subscribe<ContentMoneyUpdated>(_ => Refresh(), WhileEnabled);
        EventManager.Subscribe<GemUpdated>(_ => Refresh(), WhileEnabled);
        EventManager.Subscribe<RewardedAdSuccess>(OnRewardedAdSuccess, WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.RewardedAdClosed, () => Run(ForgetUnrewardedVideo()), WhileEnabled);
        Refresh();

        void OnTotalCostChanged(float total) => Refresh();
    }

    void CompleteSubCategoryPurchase(ContentSubCategorySo item)
    {
        var missing = Supplies.GemsMissingFor(item);
        if (missing > 0) IShop.ExplainMissingGems(item.SubCategoryName, missing);
        if (Supplies.TryPurchase(item)) OnBought();
    }

    void OnBought()
    {
        ESoundType.Purchase.Play();
        ReportPick();
    }

    // Only ever from the budget: nobody has agreed to spend gems or to watch a video.
    void ApplyDefaultPick()
    {
        if (!categoryData.AllowRefund || categoryData.AllowMultipleSubSelectionsInCategory) return;
        var isLearningToOrder = screen is not null && categoryData.IsService && DataManager.Instance.SceneLevel < 2;
        if (isLearningToOrder || categoryData.SubCategories.Exists(Supplies.IsPurchased)) return;

        var first = categoryData.SubCategories.FirstOrDefault();
        if (Supplies.IsUnlocked(first) && Supplies.CanPurchaseWithContentMoney(first)) Supplies.TryPurchase(first);
    }

    void AskForUnlockVideo(ContentSubCategorySo item)
    {
        pendingRewardedSub = item;
        if (!AddManager.Instance.ShowRewarded(Consts.RewardedNames.PreFlightBriefingContentUnlock))
            pendingRewardedSub = null;
    }

    // The reward is announced after the video's end, in the same frame.
    IEnumerator<Wait> ForgetUnrewardedVideo()
    {
        yield return Wait.NextFrame();
        pendingRewardedSub = null;
    }

    void OnRewardedAdSuccess(RewardedAdSuccess reward)
    {
        if (reward.RewardedName != Consts.RewardedNames.PreFlightBriefingContentUnlock) return;
        (var item, pendingRewardedSub) = (pendingRewardedSub, null);
        if (item is null) return;
        if (Supplies.TryPurchaseFromRewardedAd(item)) OnBought();
        AnalyticsService.LogRewardWatched(
            Consts.RvNames.PreFlightBriefing, Consts.RvPlacements.InGame, item.SubCategoryID);
    }

    void Refresh()
    {
        foreach (var card in subCategoryUIs) card.Refresh();
        foreach (var item in categoryData.SubCategories)
        {
            if (!Supplies.IsPurchased(item)) RemoveTrayIcon(item);
            else if (!trayIcons.ContainsKey(item)) AddTrayIcon(item);
        }
    }

    void AddTrayIcon(ContentSubCategorySo item)
    {
        var icon = trayIcons[item] = selectedSubCategoryIconPrefab.Spawn(selectedSubCategoriesContent);
        icon.Require<SelectedSubCategoryIconView>().Apply(item);
    }

    void RemoveTrayIcon(ContentSubCategorySo item)
    {
        if (!trayIcons.Remove(item, out var icon) || !icon.IsAlive()) return;
        icon.SetActive(false);
        icon.Destroy();
    }
}
