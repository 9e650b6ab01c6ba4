using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Gate;

/// <summary>The board at the gate: who flies, from where and to where.</summary>
public sealed class AirportFlightInfoUI : Component
{
    [Child] Label companyName = null!, flightInfoText = null!;

    /// <summary>Reads employer and route anew.</summary>
    public void RefreshDisplay()
    {
        var data = DataManager.Instance;
        var route = data.GetCurrentFlightRoute();
        companyName.Text = data.GetCurrentCompanyDisplayName();
        flightInfoText.Text = route.IsValid
            ? $"{route.OriginName} ({route.OriginCode})\nto\n{route.DestinationName} ({route.DestinationCode})"
            : "";
    }

    protected override void OnStart()
    {
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, RefreshDisplay, WhileAlive);
        RefreshDisplay();
    }
}
