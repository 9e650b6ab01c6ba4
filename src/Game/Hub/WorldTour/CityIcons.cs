using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A city looks the same in every list, pin and summary: its sign on its colour.</summary>
static class CityIcons
{
    const float LightFromAbove = 0.2f;

    static readonly Color Unknown = Color.Hex(0x9DB2BF);

    /// <summary>Without a city: an empty grey tile.</summary>
    public static void ShowCity(this Image tile, FlightDestinationSO? city)
    {
        var color = city?.Color ?? Unknown;
        tile.Sprite = city?.Icon;
        tile.Fill = new Gradient(Color.Lerp(color, Color.White, LightFromAbove), color);
    }
}
