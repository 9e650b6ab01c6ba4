using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Briefing;

/// <summary>
/// The supplies order. It fixes the flight's budget when the cabin loads, opens when the player picks up the phone,
/// and raises "OrderRequested" when the last page is left.
/// </summary>
public sealed class PreFlightBriefingUI : Component
{
    const string NextLabel = "Next", FlightLabel = "Flight";

    /// <summary>Real seconds after a turn in which a click was still meant for the page before.</summary>
    const float TurnSeconds = 0.4f;

    [Child("Panel")] PanelOpenCloseAnimator briefingPanel = null!;
    [Child("Pages")] BriefingPager pager = null!;
    [Child("Order")] BriefingOrderPanel order = null!;
    [Child] Label policyTitle = null!;
    [Child] Label policyInfo = null!;
    [Child] Label gemAmount = null!;
    [Child] Button nextButton = null!;
    [Child] Button backButton = null!;
    [Child] Button rewardedAdButton = null!;
    [Child] SceneObject nextHand = null!;

    bool x2ContentMoneyClaimed;
    float turnedUntil;

    /// <summary>Where a tour's gems fly.</summary>
    public Element GemAmountRect => gemAmount;

    /// <summary>Asks before gems are spent.</summary>
    [Child("GemConfirm")] public PreFlightBriefingGemConfirmPopup GemConfirmPopup { get; private set; } = null!;

    /// <summary>The guided tour of its pages.</summary>
    public IBriefingTutorial? BriefingTutorial => Object.GetInChildren<IBriefingTutorial>();

    /// <summary>Whether the panel is on screen, opening or open.</summary>
    public bool IsBriefingPanelActive => briefingPanel.Object.IsActive;

    static DataManager Data => DataManager.Instance;

    static ContentManager Supplies => ContentManager.Instance;

    bool CanTurn => Clock.RealTime >= turnedUntil && BriefingTutorial is not { IsRunning: true };

    // The first page cannot be left before every guest is sure of a meal, water and a napkin.
    bool CanLeavePage => pager.CurrentIndex > 0 || Supplies.GetAllCategories()
        .Where(category => category.IsService)
        .All(category => category.SubCategories.Exists(Supplies.IsPurchased));

    /// <summary>Places the order, which puts the screen away.</summary>
    public void StartFlight() => EventManager.Trigger(Consts.EventNames.OrderRequested);

    /// <summary>Turns a page back. The order itself cannot be put off, and the first page says so.</summary>
    public void Escape()
    {
        if (pager.CurrentIndex > 0) GoToPage(pager.CurrentIndex - 1);
        else ToastManager.Show("The caterer is waiting for your order", Sprite.Named("phone"));
    }

    protected override void OnStart()
    {
        Data.ContentMoneySet(Data.GetUntrainedBudget() + SkillManager.Instance.GetOwnedBriefingBudgetBonus());

        nextButton.Clicked.Add(OnNextClicked);
        nextButton.Refused += nextButton.Refuse;
        backButton.Clicked.Add(() => GoToPage(pager.CurrentIndex - 1));
        rewardedAdButton.Clicked.Add(() => AddManager.Instance.ShowRewarded(Consts.RewardedNames.X2ContentMoney));
        EventManager.Subscribe(Consts.EventNames.ContentsRequestedEvent, OnContentRequested, WhileAlive);
        EventManager.Subscribe(Consts.EventNames.OrderRequested, OnOrderRequested, WhileAlive);
        EventManager.Subscribe<RewardedAdSuccess>(OnRewardedAdSuccess, WhileAlive);
        EventManager.Subscribe<GemUpdated>(_ => Refresh(), WhileAlive);
        EventManager.Subscribe<LevelEndPanelShown>(_ => CloseIfLeftOpen(), WhileAlive);
        ListenTo(Supplies);
        foreach (var category in Object.AllInChildren<CategoryUI>(includeInactive: true)) category.MakeCards();
        BriefingTutorial?.Completed += () => nextHand.SetActive(true);
        OpenPacks();
        AddManager.Instance.RewardedPrepare();
    }

    void ListenTo(ContentManager supplies)
    {
        supplies.TotalCostChanged += OnTotalCostChanged;
        supplies.MoneyFeedback += SayNotEnoughMoney;
        supplies.BudgetAndGemInsufficientFeedback += OpenShop;
        WhileAlive.Add(() =>
        {
            supplies.TotalCostChanged -= OnTotalCostChanged;
            supplies.MoneyFeedback -= SayNotEnoughMoney;
            supplies.BudgetAndGemInsufficientFeedback -= OpenShop;
        });

        void OnTotalCostChanged(float total) => Refresh();
        void SayNotEnoughMoney() => ToastManager.Show(ToastManager.ToastPreset.NotEnoughMoney);
    }

    static void OpenShop()
    {
        if (IShop.Current is { } shop) shop.Open(Consts.StoreSources.PreFlightBriefing);
        else ToastManager.Show(ToastManager.ToastPreset.NotEnoughBudgetOrGems);
    }

    /// <summary>Opens a pack of each kind that the player has, and says what to call those that are open.</summary>
    static string? OpenPacks() => (Data.TryUseComfortPackForBriefing(), Data.TryUseEmergencyPackForBriefing()) switch
    {
        (true, true) => "Comfort and Emergency Packs are",
        (true, false) => "Comfort Pack is",
        (false, true) => "Emergency Pack is",
        _ => null,
    };

    void OnContentRequested()
    {
        if (OpenPacks() is { } packs)
            ToastManager.Show($"Your {packs} aboard", Sprite.Named("gift"), style: ToastManager.ToastStyle.Success);
        briefingPanel.Open();
        pager.Reset(Data.GetLastUnlockedBriefingPageIndex(pager.PageCount - 1));
        ShowPage();
    }

    void OnOrderRequested()
    {
        if (IsBriefingPanelActive) briefingPanel.Close();
    }

    // A tester can force the flight to its end without placing the order.
    void CloseIfLeftOpen()
    {
        if (IsBriefingPanelActive) briefingPanel.CloseImmediate();
    }

    void OnNextClicked()
    {
        if (!CanTurn) return;
        if (pager.IsOnLastPage) StartFlight();
        else GoToPage(pager.CurrentIndex + 1);
    }

    void GoToPage(int index)
    {
        if (!CanTurn) return;
        pager.GoToPage(index);
        ShowPage();
    }

    void ShowPage()
    {
        turnedUntil = Clock.RealTime + TurnSeconds;
        nextHand.SetActive(false);
        Refresh();
        BriefingTutorial?.TryStartTutorial(pager.CurrentIndex);
    }

    void OnRewardedAdSuccess(RewardedAdSuccess reward)
    {
        if (reward.RewardedName != Consts.RewardedNames.X2ContentMoney || x2ContentMoneyClaimed) return;
        x2ContentMoneyClaimed = true;
        Data.ContentMoneySet(2 * Data.ContentMoney);
        Supplies.ConvertAffordableGemPurchasesToBudget();
        Refresh();
    }

    void Refresh()
    {
        if (!IsBriefingPanelActive) return;
        policyTitle.Text = pager.Current.PolicyTitle;
        policyInfo.Text = pager.Current.PolicyInfo;
        gemAmount.Text = $"{Data.CurrentGem}";
        order.Show(Supplies, Data.ContentMoney);

        rewardedAdButton.Text = $"MAKE {2 * Data.ContentMoney:0}$";

        // For a celebrity all is on board already, and twice the money would buy nothing.
        rewardedAdButton.Object.SetActive(
            !x2ContentMoneyClaimed && Data is { IsX2ContentMoneyRewardedUnlocked: true, IsCelebrityFlight: false });
        backButton.Object.SetActive(pager.CurrentIndex > 0);
        nextButton.Text = pager.IsOnLastPage ? FlightLabel : NextLabel;
        nextButton.Icon = Sprite.Named(pager.IsOnLastPage ? "plane-departure" : "arrow-right");
        nextButton.Interactable = CanLeavePage;
    }

    // Nothing here calls what follows.

    /// <summary>Whether the panel is fully open and takes input.</summary>
    public bool IsBriefingPanelOpen => IsBriefingPanelActive && briefingPanel.IsOpen;
}
