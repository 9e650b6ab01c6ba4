using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A postcard of a city.</summary>
public sealed class JobApplyMapItemView : Component
{
    [Child("mapImage")] Image mapIcon = null!;
    [Child("routeName")] Label routeNameText = null!;

    /// <summary>Shows a city's picture and name.</summary>
    public void Bind(FlightDestinationSO city) =>
        (mapIcon.Sprite, routeNameText.Text) = (city.MapPreviewSprite, city.DisplayName);
}
