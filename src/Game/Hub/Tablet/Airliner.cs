using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The picture of an aircraft in an airline's colours, with its logo on the fin.</summary>
public sealed class Airliner : Component
{
    [Child(".")] Image aircraft = null!;
    [Child] Image finLogo = null!;

    /// <summary>Paints it; an airline without a picture of its own only lends its logo.</summary>
    public void Show(AirlineRequirementObject airline)
    {
        aircraft.Sprite = airline.CompanyCardBackground ?? aircraft.Sprite;
        finLogo.Sprite = airline.CompanyIdLogo;
    }
}
