using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The logbook: a marker for every city, a postcard from each that was seen, and the totals.</summary>
public sealed class MapController : Component
{
    /// <summary>The marker of a city that is yet to be seen.</summary>
    [Authored] Sprite lockedPoint = null!;

    /// <summary>The marker of a visited one.</summary>
    [Authored] Sprite unlockedPoint = null!;

    /// <summary>One marker.</summary>
    [Authored] Template markerPrefab = null!;

    /// <summary>One postcard.</summary>
    [Authored] Template postcardPrefab = null!;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SceneObject markerRoot = null!;
    [Child] SceneObject postcardRoot = null!;
    [Child] Label visitedCountryProgressText = null!;
    [Child] Label flightCount = null!;
    [Child] Label mileCount = null!;

    readonly List<Image> markers = [];
    readonly List<JobApplyMapItemView> postcards = [];

    /// <summary>The window has closed.</summary>
    public event Action? MapPanelClosed;

    static DataManager Player => DataManager.Instance;

    /// <summary>Opens the window.</summary>
    public void OpenMapPanel()
    {
        panelAnimator.OpenInFront();
        RefreshFlightPointVisuals();
    }

    /// <summary>Makes markers, postcards and totals agree with the player's travels.</summary>
    public void RefreshFlightPointVisuals()
    {
        var cities = Player.GetAllDestinations();
        var visited = cities.Where(city => Player.IsDestinationVisited(city.Destination)).ToList();
        markers.ShowEach(cities.Except(visited).Concat(visited), markerPrefab, markerRoot, (marker, city) =>
        {
            marker.Anchor = MapView.PlaceOf(city);
            marker.Sprite = visited.Contains(city) ? unlockedPoint : lockedPoint;
        });
        postcards.ShowEach(visited, postcardPrefab, postcardRoot, (card, city) => card.Bind(city));
        visitedCountryProgressText.Text = $"{visited.Count}/{cities.Count}";
        (flightCount.Text, mileCount.Text) = ($"{SaveGameBridge.GetPlaythroughCount():N0}", $"{Player.TotalMiles:N0}");
    }

    protected override void OnCreate() => panelAnimator.Closed += () => MapPanelClosed?.Invoke();

    // Nothing here calls what follows.

    /// <summary>Closes the map as its button does.</summary>
    public void CloseMapPanel() => panelAnimator.Close();
}
