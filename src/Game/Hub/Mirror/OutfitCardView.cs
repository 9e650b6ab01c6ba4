using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>An outfit at the mirror: how it looks, what it brings and what it costs.</summary>
public sealed class OutfitCardView : Component
{
    /// <summary>Give the prices their signs.</summary>
    [Authored] CurrencySO coinCurrency = null!, gemCurrency = null!;

    /// <summary>One for each buff that has room on the card.</summary>
    [Authored] List<BuffBadgeView> buffBadges = [];

    [Child(".")] Button cardButton = null!;
    [Child(".")] DressButtonPreset marks = null!;
    [Child] Image icon = null!;
    [Child] Label nameText = null!, priceText = null!;
    [Child] SceneObject equippedFrame = null!, vipBadge = null!;

    Action? onClick;

    /// <summary>Shows an outfit; the click takes the place of the one before.</summary>
    public void Bind(PlayerOutfitSO outfit, OutfitState state, bool isPreviewing, Action click)
    {
        bool isLocked = state is OutfitState.Purchasable or OutfitState.Locked;
        (Object.Name, icon.Sprite, nameText.Text, onClick) = (outfit.Id, outfit.Icon, outfit.DisplayName, click);
        icon.SetClass("two-stars", !isLocked);
        marks.SetHighlighted(isPreviewing);
        marks.SetLocked(isLocked);
        equippedFrame.SetActive(state == OutfitState.Equipped);
        vipBadge.SetActive(outfit.IsVip);

        priceText.Object.SetActive(state == OutfitState.Purchasable);
        priceText.Icon = (outfit.UnlockType == OutfitUnlockType.Gem ? gemCurrency : coinCurrency).Icon;
        priceText.Text = Money.Whole(outfit.Price);
        foreach (var (index, badge) in buffBadges.Index()) badge.Bind(outfit.Buffs.ElementAtOrDefault(index));
    }

    protected override void OnCreate() => cardButton.Clicked.Add(() => onClick?.Invoke());
}

/// <summary>The two marks on an outfit's card: that it is being tried on, and that it is not the player's.</summary>
public sealed class DressButtonPreset : Component
{
    /// <summary>The frame round what is tried on.</summary>
    [Authored] SceneObject? highlight;

    /// <summary>The padlock.</summary>
    [Authored] SceneObject? locked;

    public void SetHighlighted(bool isHighlighted) => highlight?.SetActive(isHighlighted);

    public void SetLocked(bool isLocked) => locked?.SetActive(isLocked);
}
