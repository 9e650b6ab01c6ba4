using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Says on the tablet who the player is, for whom they work, and how far they have come.</summary>
public sealed class PlayerOverview : Component
{
    [Child] Image portrait = null!;
    [Child] Label playerName = null!;
    [Child] Image airlineLogo = null!;
    [Child] Label airlineName = null!;
    [Child] Image locationIcon = null!;
    [Child] Label locationName = null!;
    [Child] Label flightCount = null!;
    [Child] Label mileCount = null!;
    [Child] Label cityCount = null!;

    static DataManager Player => DataManager.Instance;

    protected override void OnStart()
    {
        var player = Player;
        player.OnPlayerCharacterChanged += Show;
        player.OnEquippedOutfitChanged += Show;
        WhileAlive.Add(() => player.OnPlayerCharacterChanged -= Show);
        WhileAlive.Add(() => player.OnEquippedOutfitChanged -= Show);
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, Show, WhileAlive);
        Show();
    }

    void Show()
    {
        var city = Player.GetDestination(Player.CurrentLocation);
        portrait.Sprite = Player.GetEquippedOutfit().Icon;
        playerName.Text = Player.PlayerName;
        airlineLogo.Sprite = Player.GetCurrentAirlineIDLogo();
        airlineName.Text = Player.GetCurrentCompanyDisplayName();
        locationIcon.ShowCity(city);
        locationName.Text = city?.DisplayName ?? "";
        flightCount.Text = $"{Player.GetPlaythroughCount():N0}";
        mileCount.Text = $"{Player.TotalMiles:N0}";
        cityCount.Text = $"{Player.VisitedDestinationCount}/{Player.GetAllDestinations().Count}";
    }
}
