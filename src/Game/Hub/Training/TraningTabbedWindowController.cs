using System.Diagnostics.CodeAnalysis;
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Where the player buys skills: a tab and a page of cards for each field of training.</summary>
public sealed class TraningTabbedWindowController : Component
{
    /// <summary>From left to right.</summary>
    [Authored] List<TraningTabCategoryBinding> tabs = [];

    /// <summary>The tab that is open at first.</summary>
    [Authored(Min = 0)] int defaultTabIndex;

    /// <summary>Whoever learns something that costs so much is congratulated.</summary>
    [Authored(Min = 0)] int grandCourseCost = 10000;

    [Child] Button overviewButton = null!;
    [Child] Label categoryText = null!;
    [Child] SkillWindow skillWindow = null!;
    [Child] RewardSuccessPanelController purchaseSuccessPanel = null!;

    SkillSo? watchedSkill;

    /// <summary>Raised with its index when another tab is opened.</summary>
    public event Action<int>? TabChanged;

    /// <summary>Raised when Train is pressed for the skill of <see cref="SetSkillPurchaseButtonEvent"/>.</summary>
    [Authored] public Signal OnSkillPurchaseButtonClicked { get; } = new();

    /// <summary>Opens and closes the window.</summary>
    [Child(".")] public PanelOpenCloseAnimator PanelAnimator { get; init; } = null!;

    /// <summary>The open tab; -1 until one has been.</summary>
    public int CurrentTabIndex { get; private set; } = -1;

    TraningCategoryPageController CurrentPage => tabs[CurrentTabIndex].PageController;

    /// <summary>Opens the tab nearest to an index. The one that is open already is redrawn only by force.</summary>
    public void SelectTab(int index, bool force = false)
    {
        var (before, wanted) = (CurrentTabIndex, Math.Clamp(index, 0, tabs.Count - 1));
        if (wanted == before && !force)
            return;

        CurrentTabIndex = wanted;
        foreach (var tab in tabs)
        {
            tab.TabButton.SetSelected(tab == tabs[wanted]);
            tab.PageController.Category = tab.Category;
            tab.PageController.Object.SetActive(tab == tabs[wanted]);
        }
        RefreshCurrentTab();
        if (wanted != before)
            TabChanged?.Invoke(wanted);
    }

    /// <summary>Opens the tab of a category, or else the usual one.</summary>
    public void SelectTabForCategory(SkillCategorySo? category)
    {
        var index = tabs.FindIndex(tab => tab.Category == category);
        SelectTab(index >= 0 ? index : defaultTabIndex, force: true);
    }

    /// <summary>The first card of the open tab that is yet to be learnt.</summary>
    public bool TryGetCurrentTabFirstUnowned([NotNullWhen(true)] out TraningCategoryItemView? card) =>
        CurrentPage.TryGetFirstUnownedItem(out card);

    /// <summary>The card of a skill, if it is in the open tab.</summary>
    public bool TryGetCurrentTabItemForSkill(SkillSo? skill, [NotNullWhen(true)] out TraningCategoryItemView? card) =>
        CurrentPage.TryGetItemForSkill(skill, out card);

    /// <summary>Opens the first card yet to be learnt, in a category if it has one; none when all is learnt.</summary>
    public TraningCategoryItemView? OpenToFirstUnownedSkill(SkillCategorySo? category)
    {
        foreach (var searched in SearchOrder(category))
        {
            SelectTabForCategory(searched);
            if (TryGetCurrentTabFirstUnowned(out var card))
                return card;
        }
        return null;
    }

    /// <summary>Opens the card of a skill, or else one that is yet to be learnt.</summary>
    public TraningCategoryItemView? OpenToSkillOrFirstUnowned(SkillCategorySo? category, SkillSo? target)
    {
        foreach (var searched in SearchOrder(category))
        {
            SelectTabForCategory(searched);
            if (TryGetCurrentTabItemForSkill(target, out var card)
                || searched == category && TryGetCurrentTabFirstUnowned(out card))
                return card;
        }
        return OpenToFirstUnownedSkill(category);
    }

    /// <summary>Makes tabs and cards agree with the player's level, money and skills.</summary>
    public void RefreshCurrentTab()
    {
        foreach (var tab in tabs)
            tab.TabButton.Show(tab.Category);
        categoryText.Text = tabs[CurrentTabIndex].Category.Description;
        CurrentPage.Refresh();
    }

    /// <summary>Opens a skill's tab and buys it if that is possible. Too few coins open no dialog here.</summary>
    public void TryPurchaseSkill(SkillSo skill)
    {
        SelectTabForCategory(SkillManager.Instance.GetCategoryForSkill(skill));
        SkillManager.Instance.TryPurchaseSkill(skill);
    }

    public override void Check(Problems problems) => problems.Require(tabs.Count > 0, nameof(tabs), "there is none");

    protected override void OnCreate()
    {
        foreach (var (index, tab) in tabs.Index())
            tab.TabButton.Button.Changed += _ => SelectTab(index);
        PanelAnimator.Closing += () => IGuidedTour.ReportDeed(TourKeys.TrainingClosed);
        overviewButton.Clicked.Add(() => skillWindow.Open(RefreshCurrentTab));
    }

    protected override void OnEnable()
    {
        SkillManager.Instance.TryAutoGrantFreeSkills();
        CareerChanges.Watch(WhileEnabled, RefreshCurrentTab);
        SkillManager.Instance.WatchPurchases(WhileEnabled, OnSkillBought);
        TraningCategoryItemView.TrainButtonClicked += OnTrainButtonClicked;
        TraningCategoryItemView.NotEnoughCoinsClicked += OfferCoins;
        SelectTab(defaultTabIndex, force: true);
    }

    protected override void OnDisable()
    {
        TraningCategoryItemView.TrainButtonClicked -= OnTrainButtonClicked;
        TraningCategoryItemView.NotEnoughCoinsClicked -= OfferCoins;
        watchedSkill = null;
    }

    IEnumerable<SkillCategorySo> SearchOrder(SkillCategorySo? first) =>
        tabs.Select(tab => tab.Category).Prepend(first).OfType<SkillCategorySo>();

    void OnSkillBought(SkillSo skill)
    {
        IGuidedTour.ReportDeed(TourKeys.SkillBought);
        IGuidedTour.ReportKnown(Consts.PlayerPrefKeys.Tutorials.CharacterRoomSkillsCompleted);
        if (skill.Cost >= grandCourseCost)
            purchaseSuccessPanel.Show(
                $"{skill.SkillName}, with honours!", "The grandest course there is, and yours for good",
                skill.AvailableIcon, []);
    }

    void OnTrainButtonClicked(SkillSo skill)
    {
        if (skill == watchedSkill)
            OnSkillPurchaseButtonClicked.Raise();
    }

    void OfferCoins(SkillSo skill)
    {
        var menu = Object.GetInParents<MainMenu>();
        menu?.NotEnoughCoinsPanel.Open(skill, menu);
    }

    // Nothing here calls what follows.

    /// <summary>Names the skill whose Train button content wants to hear of, until the window closes.</summary>
    public void SetSkillPurchaseButtonEvent(SkillSo skill) => watchedSkill = skill;
}

/// <summary>One tab of the training window.</summary>
[Authored]
public sealed class TraningTabCategoryBinding
{
    /// <summary>What is taught there.</summary>
    public SkillCategorySo Category { get; init; } = null!;

    /// <summary>Opens it.</summary>
    public TraningTabButtonUI TabButton { get; init; } = null!;

    /// <summary>Holds its cards.</summary>
    public TraningCategoryPageController PageController { get; init; } = null!;
}

/// <summary>The tab of one field of training.</summary>
public sealed class TraningTabButtonUI : Component
{
    [Child] Image targetImage = null!;
    [Child] Label titleText = null!;
    [Child] SceneObject badge = null!;

    /// <summary>What the player presses.</summary>
    [Child(".")] public Toggle Button { get; init; } = null!;

    /// <summary>Names the field, and marks the tab while something in it can be bought.</summary>
    public void Show(SkillCategorySo category)
    {
        (targetImage.Sprite, titleText.Text) = (category.Icon, category.CategoryName);
        badge.SetActive(category.Skills.Any(SkillManager.Instance.CanBuy));
    }

    /// <summary>Gives it the look of the open tab, or of the others.</summary>
    public void SetSelected(bool isSelected) => Button.SetWithoutNotice(isSelected);
}
