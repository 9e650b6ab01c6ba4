using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The world with a pin for each city. It zooms in on a new route and flies a plane along it.</summary>
public sealed class WorldTourMap : Component
{
    /// <summary>One pin.</summary>
    [Authored] Template mapPinPrefab = null!;

    /// <summary>Seconds of a zoom.</summary>
    [Authored(Min = 0)] float zoomDuration = 0.35f;

    /// <summary>The share of the map that stays free on each side of a route's two cities.</summary>
    [Authored(Min = 0)] float zoomPadding = 0.22f;

    /// <summary>The smallest share of the map that fills the window.</summary>
    [Authored(Min = 0.01, Max = 1)] float minZoomSpan = 0.28f;

    /// <summary>The largest zoom.</summary>
    [Authored(Min = 1)] float maxZoomFactor = 2.75f;

    /// <summary>
    /// Units that the pins of a route keep between their middles; neighbouring cities are moved apart.
    /// </summary>
    [Authored(Min = 0)] float closestPins = 84;

    [Child] Element viewport = null!;
    [Child] Element mapInner = null!;
    [Child] SceneObject otherPins = null!;
    [Child] SceneObject routePins = null!;
    [Child] UIBezierFlightPath flightPath = null!;
    [Child] Label mapDistanceText = null!;
    [Child] Button screenSizeButton = null!;

    readonly Dictionary<FlightDestination, WorldTourMapPin> pins = [];
    FlightRouteInfo route = FlightRouteInfo.Invalid;
    MapView view = MapView.WholeWorld;
    Tween? zooming;
    bool isZoomedIn;

    static DataManager Player => DataManager.Instance;

    /// <summary>
    /// Draws all pins, and the route if it is valid. The same route again leaves zoom and plane alone.
    /// </summary>
    public void Show(FlightRouteInfo shown)
    {
        var isNew = shown != route;
        route = shown;
        foreach (var city in Player.GetAllDestinations())
            ShowPin(city);
        mapDistanceText.Text = route.MilesText;
        mapDistanceText.Object.SetActive(route.IsValid);
        screenSizeButton.Interactable = route.IsValid;
        if (isNew || !route.IsValid)
            Zoom(route.IsValid);
    }

    protected override void OnCreate() => screenSizeButton.Clicked.Add(() => Zoom(!isZoomedIn));

    protected override void OnDisable()
    {
        zooming?.Kill();
        (route, view) = (FlightRouteInfo.Invalid, MapView.WholeWorld);
    }

    void ShowPin(FlightDestinationSO city)
    {
        if (!pins.TryGetValue(city.Destination, out var pin))
            pins[city.Destination] = pin = mapPinPrefab.Spawn<WorldTourMapPin>(otherPins);

        var state = Player.GetDestinationState(city.Destination, out _) switch
        {
            DestinationLockState.Current => PinState.Current,
            DestinationLockState.Unlocked when route.IsValid && route.Target == city.Destination => PinState.Selected,
            DestinationLockState.Unlocked => PinState.Unlocked,
            _ => PinState.Locked,
        };
        var layer = state is PinState.Current or PinState.Selected ? routePins : otherPins;
        pin.Object.SetParent(layer, keepWorldPose: false);
        if (state == PinState.Locked)
            pin.Object.SiblingIndex = 0; // Under the open cities.
        pin.Bind(city, state);
    }

    void Zoom(bool isIn)
    {
        isZoomedIn = isIn;
        otherPins.SetActive(!isIn);
        screenSizeButton.Icon = Sprite.Named(isIn ? "magnifying-glass-minus" : "magnifying-glass-plus");
        flightPath.Stop();
        zooming?.Kill();

        var from = view;
        var to = isIn
            ? MapView.Framing(
                pins[route.Origin].Place, pins[route.Target].Place, zoomPadding, minZoomSpan, maxZoomFactor)
            : MapView.WholeWorld;
        zooming = Tween.Progress(this, from == to ? 0 : zoomDuration, share => Look(MapView.Lerp(from, to, share)))
            .Eased(Ease.OutCubic)
            .OnComplete(FlyRoute);
    }

    void Look(MapView at)
    {
        view = at;
        var window = viewport.Size;
        mapInner.Size = window * view.Zoom;
        mapInner.Position = window * view.Shift;
        foreach (var pin in pins.Values)
            pin.Arrange(Vector2.Zero, isBarAbove: false, view, window);
        if (!route.IsValid)
            return;

        var (origin, target) = (pins[route.Origin], pins[route.Target]);
        var apart = (target.Place - origin.Place) * window * view.Zoom;
        var leastAcross = MathF.Sqrt(Math.Max(0, closestPins * closestPins - apart.Y * apart.Y));
        var inland = Vector2.UnitX * Math.Max(0, leastAcross - Math.Abs(apart.X));

        // Short routes start from western coasts, so the eastern pin gives way, and eastwards: elsewhere lies sea.
        var (originShift, targetShift) = apart.X > 0 ? (Vector2.Zero, inland) : (inland, Vector2.Zero);
        var areBarsInTheWay = Math.Abs(apart.X) < Math.Max(origin.BarWidth, target.BarWidth);
        origin.Arrange(originShift, isBarAbove: areBarsInTheWay && apart.Y > 0, view, window);
        target.Arrange(targetShift, isBarAbove: areBarsInTheWay && apart.Y <= 0, view, window);
    }

    void FlyRoute()
    {
        if (!route.IsValid)
            return;
        flightPath.SetEndpoints(pins[route.Origin].Head, pins[route.Target].Head);
        flightPath.PlayFlight();
    }
}
