using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>One city in the world tour's list, with the one thing that the player can do about it.</summary>
public sealed class WorldTourDestinationRow : Component
{
    /// <summary>The row's own box.</summary>
    [Authored] Element background = null!;

    [Child] Image iconImage = null!;
    [Child] Label nameText = null!;
    [Child] Label countryText = null!;
    [Child] SceneObject lockedState = null!;
    [Child] SceneObject selectedState = null!;
    [Child] Button buyButton = null!;

    WorldTourUI? panel;

    /// <summary>Picks the city for the next flight.</summary>
    [Child] public Button SelectButton { get; init; } = null!;

    /// <summary>The row's city.</summary>
    public FlightDestination Destination { get; private set; }

    /// <summary>What its route costs, while it is for sale.</summary>
    public int? Price { get; private set; }

    /// <summary>Whether the pointer or the keyboard is on the price.</summary>
    public bool IsPriceLit => Price is not null && (buyButton.State & (ControlState.Hover | ControlState.Focus)) != 0;

    /// <summary>Shows a city as it stands now; the buttons act on the screen.</summary>
    public void Bind(FlightDestinationSO city, bool isSelected, WorldTourUI screen)
    {
        (panel, Destination) = (screen, city.Destination);
        var state = DataManager.Instance.GetDestinationState(Destination, out var cost);
        var isLocked = state == DestinationLockState.NeedsAirline;
        Price = state == DestinationLockState.NeedsGold ? cost : null;

        Object.Name = Destination.ToString();
        background.SetClass("selected-row", isSelected);
        background.SetClass("locked-row", isLocked);
        iconImage.ShowCity(city);
        iconImage.Object.SetActive(!isLocked);
        nameText.Text = city.DisplayName.ToUpperInvariant();
        countryText.Text = (isLocked ? city.LockedText : city.Country).ToUpperInvariant();
        countryText.SetClass("on-selected", isSelected);

        lockedState.SetActive(isLocked);
        selectedState.SetActive(isSelected);
        SelectButton.Object.SetActive(state == DestinationLockState.Unlocked && !isSelected);
        buyButton.Object.SetActive(Price is not null);
        buyButton.Text = Money.Whole(cost);
        buyButton.SetClass("too-dear", DataManager.Instance.CurrentMoney < cost);
    }

    protected override void OnCreate()
    {
        SelectButton.Clicked.Add(Select);
        buyButton.Clicked.Add(Buy);
    }

    void Select()
    {
        panel?.SelectDestination(Destination);
        IGuidedTour.ReportDeed(TourKeys.RouteSelected);
        IGuidedTour.ReportDeed(TourKeys.SecondFlightSelect);
    }

    void Buy()
    {
        IGuidedTour.ReportDeed(TourKeys.SecondFlightUnlock);
        panel?.BuyDestination(Destination);
    }
}
