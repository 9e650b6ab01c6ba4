using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The line over the Play button, which says where the player is, and that city's skyline.</summary>
public sealed class FlightInvitation : Component
{
    /// <summary>The picture along the bottom of the page.</summary>
    [Authored] Image skyline = null!;

    protected override void OnStart()
    {
        var city = DataManager.Instance.GetDestination(DataManager.Instance.CurrentLocation);
        Object.Require<Label>().Text = $"Choose your next flight from {city?.DisplayName}";
        var panorama = PanaromicController.PanoramaOf(DataManager.Instance.CurrentLocation);
        skyline.Sprite = panorama is null ? null : new Sprite(panorama);
    }
}
