/*
 * Redraws the whole panel from the player's saved state, once at the start and again whenever the
 * character, outfit or employer changes, until the component's life ends.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Says on the tablet who the player is, for whom they work, and where they are.</summary>
public sealed class PlayerOverview : Component
{
    [Child] Image portrait = null!;
    [Child] Label playerName = null!;
    [Child] Label airlineName = null!;
    [Child] Label invitation = null!;

    static DataManager Player => DataManager.Instance;

    protected override void OnStart()
    {
        // Kept in a local so that the removals below reach the same object that was subscribed to,
        // whatever Instance returns by then.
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
        airlineName.Text = Player.GetCurrentCompanyDisplayName();
        // When no destination is found, city is null and the sentence simply ends after "from".
        invitation.Text = $"Choose your next flight from {city?.DisplayName}";
    }
}
