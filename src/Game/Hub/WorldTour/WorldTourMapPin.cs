using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>What a pin says about its city.</summary>
public enum PinState
{
    Current = 0,
    Selected = 1,
    Locked = 2,
    Unlocked = 3,
}

/// <summary>A city on the world map: a round head and, for the two ends of a route, a bar with its name.</summary>
public sealed class WorldTourMapPin : Component
{
    const float BarGap = 6, WindowMargin = 8;

    /// <summary>The pin's own point, from which head and bar hang.</summary>
    [Authored] Element point = null!;

    /// <summary>The look of each state.</summary>
    [Authored] Dictionary<PinState, StateVisual> states = [];

    [Child] Element stem = null!;
    [Child] Element altBar = null!;
    [Child] Label cityNameText = null!;
    [Child] Label statusText = null!;

    /// <summary>The round head, where a route begins or ends.</summary>
    [Child] public Image Head { get; init; } = null!;

    /// <summary>Where its city lies on the map, in shares from the top left corner.</summary>
    public Vector2 Place => point.Anchor;

    /// <summary>Units across the bar with the name.</summary>
    public float BarWidth => altBar.Width;

    /// <summary>Puts the pin on a city, in the look of a state.</summary>
    public void Bind(FlightDestinationSO city, PinState state)
    {
        var look = states[state];
        Object.Name = $"{city.Destination}Pin";
        point.Anchor = MapView.PlaceOf(city);
        Head.ShowCity(look.ShowCityIcon ? city : null);
        foreach (var other in states.Values)
            Head.SetClass(other.HeadClass, other.HeadClass == look.HeadClass);
        altBar.Object.SetActive(look.ShowAltBar);
        cityNameText.Text = city.DisplayName.ToUpperInvariant();
        statusText.Text = look.StatusText;
        statusText.Color = look.StatusColor;
    }

    /// <summary>
    /// Stands east of its place if asked, on a stem, and hangs its bar where all of it is inside the window.
    /// </summary>
    public void Arrange(Vector2 offset, bool isBarAbove, MapView view, Vector2 window)
    {
        point.Position = offset;
        stem.Width = offset.X;
        stem.Object.SetActive(offset.X > Head.Width / 2);
        if (!altBar.Object.IsActive)
            return;

        var seenAt = view.ToWindow(Place) * window + offset;
        var reach = altBar.Size / 2 + new Vector2(WindowMargin);
        var drop = (Head.Height + altBar.Height) / 2 + BarGap;
        isBarAbove |= seenAt.Y + drop + reach.Y > window.Y;
        var wanted = seenAt + new Vector2(0, isBarAbove ? -drop : drop);
        altBar.Position = Vector2.Clamp(wanted, reach, window - reach) - seenAt;
    }

    public override void Check(Problems problems) =>
        problems.Require(
            Enum.GetValues<PinState>().All(states.ContainsKey), nameof(states), "every state needs a look");

    /// <summary>How a pin looks in one state.</summary>
    [Authored]
    public sealed class StateVisual
    {
        /// <summary>Whether the bar with name and status is shown.</summary>
        public bool ShowAltBar { get; init; } = true;

        /// <summary>Whether the head shows the city's sign and colour.</summary>
        public bool ShowCityIcon { get; init; } = true;

        /// <summary>The style class that gives the head its size.</summary>
        public string HeadClass { get; init; } = "";

        /// <summary>The line under the name.</summary>
        public string StatusText { get; init; } = "";

        /// <summary>The colour of that line.</summary>
        public Color StatusColor { get; init; } = Color.Black;
    }
}
