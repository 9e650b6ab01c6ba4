/*
 * Rewrites the whole ticket from one route on each call to Show, so nothing from the previous
 * route stays behind. The player's location, the cities and the salary are read afresh from
 * DataManager, and both ends of the route go through ShowEnd. An invalid route still shows the
 * origin, while the target and the pay are blanked.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The ticket under the world map: from where, to where, how far, and for how much.</summary>
public sealed class FlightSummaryView : Component
{
    const string Nothing = "—";

    [Child] Image fromIcon = null!;
    [Child] Label fromText = null!;
    [Child] Label fromSubText = null!;
    [Child] Image toIcon = null!;
    [Child] Label toText = null!;
    [Child] Label toSubText = null!;
    [Child] Label distanceText = null!;
    [Child] Label salaryTotalText = null!;
    [Child] Label baseAndBonusText = null!;
    [Child] SceneObject hop = null!;
    [Child] SceneObject hint = null!;

    /// <summary>Fills the ticket in; for the invalid route only where the player is.</summary>
    public void Show(FlightRouteInfo route)
    {
        var player = DataManager.Instance;
        ShowEnd(player.GetDestination(player.CurrentLocation), fromIcon, fromText, fromSubText);
        // Target is read only from a valid route; otherwise null makes ShowEnd draw the blank end.
        ShowEnd(route.IsValid ? player.GetDestination(route.Target) : null, toIcon, toText, toSubText);
        hop.SetActive(route.IsValid);
        hint.SetActive(!route.IsValid);
        distanceText.Text = route.MilesText;

        // Runs for an invalid route too, so GetFlightSalary has to accept one; its result is then
        // not shown.
        var salary = player.GetFlightSalary(route);
        salaryTotalText.Text = route.IsValid ? Money.InThousands(salary.Total) : Nothing;
        baseAndBonusText.Text = route.IsValid
            ? $"Base<size=18><b> {Money.InThousands(salary.Base)} </b></size><size=22><b>+</b></size><br>"
                + $"Long Flight Bonus<size=18><b> {Money.InThousands(salary.LongFlightBonus)}</b></size>"
            : "";
    }

    static void ShowEnd(FlightDestinationSO? city, Image icon, Label name, Label country)
    {
        icon.ShowCity(city);
        // A null city skips the whole chain, upper-casing included, and leaves the dash.
        name.Text = city?.DisplayName.ToUpperInvariant() ?? Nothing;
        country.Text = city?.Country ?? "";
    }
}
