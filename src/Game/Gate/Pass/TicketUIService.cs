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
        DisposeCurrent();
        ActiveTicket?.CloseTicket();
    }

    /// <summary>Leaves the window on the screen, with buttons that decide nothing.</summary>
    public void DisposeCurrent() => ActiveTicket?.DisposeButtons();

    /// <summary>Forgets the window without touching it.</summary>
    public void ClearActiveTicket() => ActiveTicket = null;

    /// <summary>Called by a window as it closes.</summary>
    public void NotifyTicketClosed(TicketUI ticket)
    {
        if (ticket == ActiveTicket) ClearActiveTicket();
    }
}
