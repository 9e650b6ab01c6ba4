using Sunmerra.Core;

namespace Sunmerra.Gate;

/// <summary>Opens the window in which a boarding pass is judged. There is never more than one.</summary>
public sealed class TicketUIService : LocalSingleton<TicketUIService>
{
    /// <summary>The window.</summary>
    [Authored] Template ticketPrefab = null!;

    /// <summary>The window on the screen.</summary>
    public TicketUI? ActiveTicket
    {
        get => field.IfAlive();
        private set;
    }

    /// <summary>Shows a traveller's pass in place of any other. One of the two actions is called, once.</summary>
    public void Show(string passengerName, Action onApproved, Action onDenied)
    {
        Hide();
        var ticket = ActiveTicket = ticketPrefab.Spawn(Object).Require<TicketUI>();
        ticket.Init(passengerName);
        ticket.InitButtons(onApproved, onDenied);
        ticket.CheckAnimation();
    }

    /// <summary>Takes the window away undecided.</summary>
    public void Hide()
    {
        ActiveTicket?.CloseTicket();
        ActiveTicket = null;
    }
}
