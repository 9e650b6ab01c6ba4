using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A city looks the same in every list, pin and summary: its sign on its colour.</summary>
static class CityIcons
{
    const float LightFromAbove = 0.2f;

    static readonly Color Unknown = Color.Hex(0x9DB2BF);

    /// <summary>Without a city: an empty grey tile.</summary>
    public static void ShowCity(this Image tile, FlightDestinationSO? city) =>
        tile.ShowSign(city?.Icon, city?.Color ?? Unknown);

    /// <summary>Any sign on any colour, in the same look.</summary>
    public static void ShowSign(this Image tile, Sprite? sign, Color color)
    {
        tile.Sprite = sign;
        tile.Fill = new Gradient(Color.Lerp(color, Color.White, LightFromAbove), color);
    }
}
