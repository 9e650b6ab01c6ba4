using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Where the player buys routes and picks the next flight. Every opening starts with nothing picked.</summary>
public sealed class WorldTourUI : Component
{
    /// <summary>How many rows above the first that can be bought are also in view.</summary>
    const int RowsAbove = 3;

    /// <summary>Opens and closes the screen.</summary>
    [Authored] PanelOpenCloseAnimator panelAnimator = null!;

    /// <summary>One city in the list.</summary>
    [Authored] Template rowPrefab = null!;

    /// <summary>What a player with too few coins is told.</summary>
    [Authored] string notEnoughCoinsTitle = "You need more coins to unlock this destination.";

    /// <summary>What that dialog calls the price.</summary>
    [Authored] string notEnoughCoinsCostLabel = "Unlock Cost";

    /// <summary>The most that a video pays towards a route.</summary>
    [Authored(Min = 0)] int notEnoughCoinsAdMaxCoins = 2000;

    /// <summary>The first of two things that can be shown in turn, to draw the eye.</summary>
    [Authored] SceneObject? alternatingObjectA;

    /// <summary>The second of them.</summary>
    [Authored] SceneObject? alternatingObjectB;

    /// <summary>Marks the row of the route that was bought last.</summary>
    [Authored] SceneObject? purchaseAlignTarget;

    [Child] ScrollView listContent = null!;
    [Child] WorldTourMap map = null!;
    [Child] FlightSummaryView summary = null!;
    [Child] Button startFlightButton = null!;
    [Child] RewardSuccessPanelController purchaseSuccessPanel = null!;

    readonly List<WorldTourDestinationRow> rows = [];
    Action? onStartFlight;
    FlightDestinationSO? picked, priced;
    Routine? alternating;

    static DataManager Player => DataManager.Instance;

    MainMenu? Menu => Object.GetInParents<MainMenu>();

    FlightRouteInfo PanelRoute => RouteTo(picked);

    /// <summary>Opens the screen; <paramref name="startFlight"/> is called once a route is chosen and stored.</summary>
    public void Open(Action startFlight)
    {
        (onStartFlight, picked) = (startFlight, null);
        purchaseAlignTarget?.SetActive(false);
        panelAnimator.OpenInFront();
        Refresh();
        ScrollToFirstForSale();
        string[] tours = [TourKeys.WorldTourOpenFirst, TourKeys.WorldTourOpenSecond];
        if (Array.Find(tours, tour => !SaveGameBridge.IsTutorialCompleted(tour)) is { } due)
            Menu?.NotifyTutorialPanelOpened(due);
    }

    /// <summary>Closes it at once.</summary>
    public void CloseScreenImmediate() => panelAnimator.CloseImmediate();

    /// <summary>Picks an unlocked city for the next flight.</summary>
    public void SelectDestination(FlightDestination destination)
    {
        if (Player.GetDestinationState(destination, out _) != DestinationLockState.Unlocked)
            return;
        picked = Player.GetDestination(destination);
        Player.SelectDestination(destination);
    }

    /// <summary>Buys the route to a city, without picking it.</summary>
    public void BuyDestination(FlightDestination destination)
    {
        Player.GetDestinationState(destination, out var cost);
        if (cost > 0 && Player.CurrentMoney < cost)
            OpenNotEnoughCoins(destination, cost);
        else
            TryUnlock(destination);
    }

    /// <summary>Tells the tablet's tour of a deed on this screen.</summary>
    public void NotifyStepTutorialCondition(string key) => Menu?.NotifyTutorialStepCondition(key);

    /// <summary>Moves the mark of a purchase onto a city's row, if it has one.</summary>
    public void AlignPurchaseTargetToDestination(FlightDestination destination)
    {
        if (purchaseAlignTarget is null || RowOf(destination) is not { } row)
            return;
        purchaseAlignTarget.SetParent(row.Object, keepWorldPose: false);
        purchaseAlignTarget.LocalPosition = Vector3.Zero;
        purchaseAlignTarget.SetActive(true);
    }

    /// <summary>Shows the two alternating objects in turn, so many seconds each, until the screen closes.</summary>
    public void StartAlternatingObjects(float delay)
    {
        StopAlternatingObjects();
        if (alternatingObjectA is not null && alternatingObjectB is not null)
            alternating = Run(Alternate(alternatingObjectA, alternatingObjectB, Math.Max(delay, 0.01f)));
    }

    /// <summary>Leaves the two as they are.</summary>
    public void StopAlternatingObjects() => alternating?.Stop();

    protected override void OnCreate()
    {
        startFlightButton.Clicked.Add(OnStartFlightClicked);
        startFlightButton.Refused += startFlightButton.Refuse;
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, Refresh, WhileEnabled);
        EventManager.Subscribe<MoneyUpdated>(_ => Refresh(), WhileEnabled);
    }

    protected override void Step()
    {
        var pointedAt = rows.Find(static row => row.IsPriceLit) is { } row ? Player.GetDestination(row.Destination) : null;
        if (pointedAt == priced)
            return;
        priced = pointedAt;
        ShowTicket();
    }

    static FlightRouteInfo RouteTo(FlightDestinationSO? city) =>
        FlightRouteInfo.Between(Player.GetDestination(Player.CurrentLocation), city);

    static IEnumerator<Wait> Alternate(SceneObject shown, SceneObject hidden, float seconds)
    {
        while (true)
        {
            shown.SetActive(true);
            hidden.SetActive(false);
            yield return Wait.Seconds(seconds);
            (shown, hidden) = (hidden, shown);
        }
    }

    WorldTourDestinationRow? RowOf(FlightDestination destination) => rows.Find(row => row.Destination == destination);

    bool TryUnlock(FlightDestination destination)
    {
        if (!Player.TryUnlockDestination(destination))
            return false;
        ESoundType.Purchase.Play();
        IGuidedTour.ReportKnown(TourKeys.WorldTourOpenSecond);
        AlignPurchaseTargetToDestination(destination);
        if (RowOf(destination) is { } row) IGuidedTour.Recommend(row.SelectButton);
        var city = Player.GetDestination(destination)!;
        purchaseSuccessPanel.Show(
            $"{city.DisplayName} is yours!", "Fly there as often as you like", city.MapPreviewSprite, []);
        return true;
    }

    void OpenNotEnoughCoins(FlightDestination destination, int cost) =>
        Menu?.NotEnoughCoinsPanel.Open(new NotEnoughCoinsRequest
        {
            Title = notEnoughCoinsTitle, Cost = cost, CostLabel = notEnoughCoinsCostLabel,
            AdRule = NotEnoughCoinsAdRule.MaxAmount, AdRewardMaxCoins = notEnoughCoinsAdMaxCoins,
            RewardedPlacement = Consts.RewardedNames.WorldTourNotEnoughCoins, RvName = Consts.RvNames.WorldTour,
            TryCompletePurchase = () => TryUnlock(destination),
            OnPlay = () => { }, // The flights are chosen on this very screen.
        });

    void Refresh()
    {
        var others = Player.GetAllDestinations().Where(city => city.Destination != Player.CurrentLocation);
        foreach (var (index, city) in others.Index())
        {
            if (index == rows.Count)
                rows.Add(rowPrefab.Spawn<WorldTourDestinationRow>(listContent.Object));
            rows[index].Bind(city, isSelected: city == picked, this);
        }

        map.Show(PanelRoute);
        ShowTicket();
    }

    /// <summary>The ticket is for the picked city, or for one whose price is being looked at: that is for sale only.</summary>
    void ShowTicket()
    {
        summary.Show(RouteTo(priced ?? picked));
        startFlightButton.Interactable = priced is null && PanelRoute.IsValid;
    }

    /// <summary>The first that the player can pay, or else the first that costs anything.</summary>
    void ScrollToFirstForSale()
    {
        listContent.Offset = 0;
        var first = rows.FindIndex(row => row.Price <= Player.CurrentMoney);
        if (first < 0)
            first = rows.FindIndex(row => row.Price is not null);
        if (first > RowsAbove)
            listContent.Offset = TopOf(rows[first - RowsAbove]) - TopOf(rows[0]);

        float TopOf(WorldTourDestinationRow row) => listContent.ToLocal(row.Object.Require<Element>().ScreenRect.Min).Y;
    }

    void OnStartFlightClicked()
    {
        NotifyStepTutorialCondition(TourKeys.RouteStart);
        NotifyStepTutorialCondition(TourKeys.SecondFlightStart);
        if (PanelRoute is not { IsValid: true } route)
            return;
        Player.SelectDestination(route.Target);

        // Whoever has found the way to a flight alone needs no lesson about it on the next visit.
        SaveGameBridge.MarkTutorialCompleted(TourKeys.WorldTourOpenFirst);
        onStartFlight?.Invoke();
    }

    // Nothing here calls what follows.

    /// <summary>Closes the screen with its animation.</summary>
    public void CloseScreen() => panelAnimator.Close();

    /// <summary>For content: <see cref="SelectDestination"/> by the city's asset.</summary>
    public void SelectRoute(FlightDestinationSO city) => SelectDestination(city.Destination);

    /// <summary>For content: <see cref="BuyDestination"/> by the city's asset.</summary>
    public void UnlockRoute(FlightDestinationSO city) => BuyDestination(city.Destination);
}
