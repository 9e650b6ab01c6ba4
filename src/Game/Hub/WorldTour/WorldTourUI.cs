using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Where the player buys routes and picks the next flight. Every opening starts with nothing picked.</summary>
public sealed class WorldTourUI : Component
{
    /// <summary>Opens and closes the screen.</summary>
    [Authored] PanelOpenCloseAnimator panelAnimator = null!;

    /// <summary>One city in the list.</summary>
    [Authored] Template rowPrefab = null!;

    /// <summary>What a player with too few coins is told.</summary>
    [Authored] string notEnoughCoinsTitle = "You need more coins to unlock this destination.";

    [Child] SceneObject listContent = null!;
    [Child] WorldTourMap map = null!;
    [Child] FlightSummaryView summary = null!;
    [Child] Button startFlightButton = null!;

    readonly List<WorldTourDestinationRow> rows = [];
    Action? onStartFlight;
    FlightDestinationSO? picked;

    static DataManager Player => DataManager.Instance;

    FlightRouteInfo PanelRoute => FlightRouteInfo.Between(Player.GetDestination(Player.CurrentLocation), picked);

    /// <summary>Opens the screen; <paramref name="startFlight"/> is called once a route is chosen and stored.</summary>
    public void Open(Action startFlight)
    {
        (onStartFlight, picked) = (startFlight, null);
        panelAnimator.Open();
        Refresh();
    }

    public void CloseScreen() => panelAnimator.Close();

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
        {
            ToastManager.Show(notEnoughCoinsTitle);
        }
        else if (Player.TryUnlockDestination(destination))
        {
            ESoundType.Purchase.Play();
            rows.Find(row => row.Destination == destination)?.Celebrate();
        }
    }

    protected override void OnCreate() => startFlightButton.Clicked.Add(OnStartFlightClicked);

    protected override void OnEnable() =>
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, Refresh, WhileEnabled);

    void Refresh()
    {
        var others = Player.GetAllDestinations().Where(city => city.Destination != Player.CurrentLocation);
        foreach (var (index, city) in others.Index())
        {
            if (index == rows.Count)
                rows.Add(rowPrefab.Spawn<WorldTourDestinationRow>(listContent));
            rows[index].Bind(city, isSelected: city == picked, this);
        }

        var route = PanelRoute;
        map.Show(route);
        summary.Show(route);
        startFlightButton.Interactable = route.IsValid;
    }

    void OnStartFlightClicked()
    {
        if (PanelRoute is not { IsValid: true } route)
            return;
        Player.SelectDestination(route.Target);
        onStartFlight?.Invoke();
    }
}
