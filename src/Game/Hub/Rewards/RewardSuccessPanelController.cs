using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>
/// The popup that celebrates a reward, with one large amount or a chip for each of its lines. It grants nothing.
/// </summary>
public sealed class RewardSuccessPanelController : Component
{
    static readonly Vector3 NarrowStrip = new(0.1f, 1, 1);

    /// <summary>The part that pops in.</summary>
    [Authored] SceneObject contentRoot = null!;

    /// <summary>The scale that it starts from.</summary>
    [Authored(Min = 0)] float openFromScale = 0.7f;

    /// <summary>Real seconds of the pop.</summary>
    [Authored(Min = 0)] float openAnimDuration = 0.35f;

    /// <summary>How the pop settles.</summary>
    [Authored] Ease openAnimEase = Ease.OutBack;

    /// <summary>One chip.</summary>
    [Authored] Template itemTemplate = null!;

    /// <summary>Lends its icon to the coins of a world tour reward.</summary>
    [Authored] CurrencySO goldCurrency = null!;

    /// <summary>Lends its icon to the gems.</summary>
    [Authored] CurrencySO gemCurrency = null!;

    /// <summary>The large picture of a world tour reward.</summary>
    [Authored] Sprite? worldTourHeroSprite;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Button closeButton = null!;
    [Child] Label header = null!;
    [Child] Label title = null!;
    [Child] SceneObject headerIcon = null!;
    [Child] SceneObject showcase = null!;
    [Child] Image heroImage = null!;
    [Child] Label singleAmountText = null!;
    [Child] SceneObject itemListRoot = null!;

    readonly List<RewardSuccessItemView> chips = [];
    Tween? popping;

    /// <summary>Shows the coins and gems of a region or a chapter; an amount of 0 is left out.</summary>
    public void ShowWorldTourReward(string? regionName, int gems, int coins)
    {
        List<RewardDisplayEntry> entries = [];
        if (coins > 0)
            entries.Add(new(goldCurrency.Icon, $"{coins}", IsCurrency: true));
        if (gems > 0)
            entries.Add(new(gemCurrency.Icon, $"{gems}", IsCurrency: true));
        Show(regionName ?? "", "", worldTourHeroSprite ?? heroImage.Sprite, entries);
    }

    /// <summary>Shows what a reward holds, under its own picture.</summary>
    public void Show(RewardSO reward, string headerText, string titleText)
    {
        List<RewardDisplayEntry> entries = [];
        reward.CollectDisplayEntries(entries);
        Show(headerText, titleText, reward.SuccessHeroSprite, entries);
    }

    /// <summary>Shows any lines, under a picture if there is one.</summary>
    public void Show(string headerText, string titleText, Sprite? hero, IReadOnlyList<RewardDisplayEntry> entries)
    {
        var isSingle = hero is not null && entries is [{ IsCurrency: true }];
        heroImage.Sprite = hero;
        showcase.SetActive(hero is not null);
        singleAmountText.Object.SetActive(isSingle);
        if (isSingle)
            (singleAmountText.Icon, singleAmountText.Text) = (entries[0].Icon, entries[0].Text);
        itemListRoot.SetActive(entries.Count > 0 && !isSingle);
        chips.ShowEach(entries, itemTemplate, itemListRoot, (chip, entry) => chip.Bind(entry));
        OpenPanel(headerText, titleText);
    }

    /// <summary>Opens the panel in front of its siblings, with the lines that it was last given.</summary>
    public void OpenPanel(string headerText, string titleText)
    {
        (header.Text, title.Text) = (headerText, titleText);
        title.Object.SetActive(titleText.Length > 0);
        popping?.Kill();
        (contentRoot.LocalScale, headerIcon.LocalScale) = (new Vector3(openFromScale), NarrowStrip);
        ESoundType.MissionCompleted1.Play();
        panelAnimator.OpenInFront();
    }

    /// <summary>Closes it, also in the middle of the pop.</summary>
    public void ClosePanel()
    {
        Rest();
        panelAnimator.Close();
    }

    protected override void OnCreate()
    {
        closeButton.Clicked.Add(ClosePanel);
        panelAnimator.PanelIsOpened.Add(PopIn);
    }

    protected override void OnDisable() => Rest();

    void PopIn() => popping = new Sequence(this)
        .Append(contentRoot.TweenScale(1, openAnimDuration).Eased(openAnimEase))
        .Join(headerIcon.TweenScale(1, openAnimDuration).Eased(openAnimEase))
        .Unscaled();

    void Rest()
    {
        popping?.Kill();
        contentRoot.LocalScale = Vector3.One;
    }
}

/// <summary>One chip of a reward on screen.</summary>
public sealed class RewardSuccessItemView : Component
{
    [Child] Image icon = null!;
    [Child] Label amountText = null!;

    /// <summary>Shows an entry, hiding the icon or the text that it lacks.</summary>
    public void Bind(RewardDisplayEntry entry)
    {
        icon.Sprite = entry.Icon;
        icon.Object.SetActive(entry.Icon is not null);
        amountText.Text = entry.Text;
        amountText.Object.SetActive(entry.Text.Length > 0);
    }
}
