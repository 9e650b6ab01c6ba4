using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The line over the Play button, which says where the player is.</summary>
public sealed class FlightInvitation : Component
{
    protected override void OnStart()
    {
        var city = DataManager.Instance.GetDestination(DataManager.Instance.CurrentLocation);
        Object.Require<Label>().Text = $"Choose your next flight from {city?.DisplayName}";
    }
}
