using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Briefing;

/// <summary>
/// The card of one supply: picture, name, stars, and how it would be paid for, or what keeps it locked.
/// </summary>
public sealed class SubCategoryUI : Component
{
    [Child(".")] Button button = null!;
    [Child] SupplyPicture picture = null!;
    [Child] Label title = null!;
    [Child] Label description = null!;
    [Child] Label lockedText = null!;
    [Child] Label cost = null!;
    [Child] Label gemPrice = null!;
    [Child] SceneObject adReward = null!;
    [Child] SceneObject stars = null!;
    [Child] SceneObject selectedIcon = null!;
    [Child] SceneObject lockedIcon = null!;

    ContentSubCategorySo item = null!;
    CategoryUI? view;
    bool isLocked;

    static ContentManager Supplies => ContentManager.Instance;

    /// <summary>Makes this the card of an item in a category's view.</summary>
    public void SetSubCategoryData(ContentSubCategorySo shown, CategoryUI categoryView)
    {
        view = categoryView;
        Object.Name = shown.Name;
        Bind(shown);
        Refresh();
    }

    /// <summary>Shows an item as picked, without a price and deaf to taps.</summary>
    public void BindProductPreview(ContentSubCategorySo shown)
    {
        view = null;
        button.Interactable = false;
        Bind(shown);
        Show(picked: true, payment: null);
        description.Object.SetActive(false);
    }

    /// <summary>Writes an item on it. Done early, its picture is on the graphics card when the screen opens.</summary>
    public void Bind(ContentSubCategorySo shown)
    {
        item = shown;
        picture.Show(item);
        title.Text = item.SubCategoryName;
        lockedText.Text = item.LockedDescription;
        cost.Text = Money.Dollars(item.Cost);
        gemPrice.Text = $"<color=grape><icon=gem></color> {ContentManager.GetGemAlternatePrice(item)}";
        foreach (var (number, star) in stars.Children.Index())
            star.Require<Element>().SetClass("earned-star", number < item.StarRating);
    }

    /// <summary>Brings lock, pick and price up to date.</summary>
    public void Refresh()
    {
        // A pack also brings what the player has not trained for yet.
        var isOnBoard = Supplies.IsPurchased(item);
        isLocked = !isOnBoard && !Supplies.IsUnlocked(item);
        Show(isOnBoard, isLocked || Supplies.IsGift(item) ? null : Payment());
    }

    protected override void OnCreate() => button.Clicked.Add(OnSubCategoryClicked);

    void OnSubCategoryClicked()
    {
        if (view is null) return;
        if (!Supplies.IsUnlocked(item)) button.Refuse();
        else if (Supplies.IsPurchased(item) && view.Category.AllowRefund || Supplies.IsGift(item)) view.ReportPick();
        else view.SubCategoryClicked(item);
    }

    ContentPurchaseSource Payment()
    {
        if (Supplies.IsPurchased(item)) return Supplies.GetSubPurchaseSource(item);
        if (Supplies.CanPurchaseWithContentMoney(item)) return ContentPurchaseSource.Money;
        return view!.Category.AlternatePayMode switch
        {
            ContentAlternatePayMode.GemIfBudgetInsufficient => ContentPurchaseSource.Gem,
            ContentAlternatePayMode.RewardedAdIfBudgetInsufficient => ContentPurchaseSource.RewardedAd,
            _ => ContentPurchaseSource.Money,
        };
    }

    void Show(bool picked, ContentPurchaseSource? payment)
    {
        button.SetClass("picked-supply", picked);
        button.SetClass("locked-supply", isLocked);
        picture.IsDimmed = isLocked;
        if (picked && !selectedIcon.IsActiveSelf) selectedIcon.PopIn();
        selectedIcon.SetActive(picked);
        lockedIcon.SetActive(isLocked);
        lockedText.Object.SetActive(isLocked);
        stars.SetActive(!isLocked);
        description.Text = !picked && payment is ContentPurchaseSource.Gem or ContentPurchaseSource.RewardedAd
            ? $"<color=coral-text>{Money.Dollars(item.Cost)} won't fit the budget</color>"
            : item.Description;
        description.Object.SetActive(!isLocked && description.Text.Length > 0);

        cost.Object.SetActive(payment == ContentPurchaseSource.Money);
        cost.SetClass("too-dear", view is not null && !picked && !Supplies.CanPurchaseWithContentMoney(item));
        gemPrice.Object.SetActive(payment == ContentPurchaseSource.Gem);
        gemPrice.SetClass("too-dear", view is not null && !picked && Supplies.GemsMissingFor(item) > 0);
        adReward.SetActive(payment == ContentPurchaseSource.RewardedAd && !picked);
    }
}
