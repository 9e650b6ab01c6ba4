using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The mailbox: the letters at the left, the open one at the right.</summary>
public sealed class MailWindow : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] MailListView mailListView = null!;
    [Child] MailDetailView sharedDetailView = null!;

    /// <summary>Opens the window.</summary>
    public void Open()
    {
        panelAnimator.OpenInFront();
        ShowOverview();
    }

    /// <summary>Lists the inbox. A new player finds the welcome mail open already.</summary>
    public void ShowOverview()
    {
        var mailbox = MailManager.Instance;
        if (mailbox.GetAllMails().Count == 0)
            sharedDetailView.ShowWelcomeMessage();
        else if (mailbox.GetUnreadWelcomeMail() is { } welcome)
            sharedDetailView.ShowMail(welcome);
        else
            sharedDetailView.ClearContent();
        mailListView.Refresh();
    }

    /// <summary>For testers: a letter of any kind from any airline.</summary>
    public static void SendTestMail()
    {
        if (MailManager.InstanceIfExists is not { } mailbox)
        {
            Log.Error("MailManager.Instance is null!");
            return;
        }
        var (kind, player) = (Chance.Pick(Enum.GetValues<MailType>()), DataManager.Instance);
        var (sender, subject) = (Chance.Pick(player.GetAllAirlines()).CompanyDisplayName, $"{kind}");
        var bonus = kind == MailType.FlightPerformance ? "250" : null;
        mailbox.SendEmail(
            kind, sender, subject, player.PlayerName, senderLogo: null, player.GetCurrentLevelTitle(), sender, bonus);
        Log.Info($"Test mail sent: Type={kind}, Sender={sender}, Subject={subject}, Recipient={player.PlayerName}");
    }

    protected override void OnCreate() => panelAnimator.Closing += () => IGuidedTour.ReportDeed(TourKeys.MailClosed);

    // Nothing here calls what follows.

    /// <summary>Closes the window as its button does.</summary>
    public void CloseWindow() => panelAnimator.Close();
}
