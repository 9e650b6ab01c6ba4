using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The inbox as rows. It sorts itself anew whenever a mail comes, goes or is read.</summary>
public sealed class MailListView : Component
{
    /// <summary>One row.</summary>
    [Authored] Template mailItemTemplate = null!;

    /// <summary>Where a row's letter is opened.</summary>
    [Authored] MailDetailView sharedDetailView = null!;

    [Child] SceneObject contentContainer = null!;
    [Child] SceneObject emptyState = null!;
    [Child] Label unreadText = null!;
    [Child] Button deleteAllButton = null!;

    readonly List<MailItemUI> rows = [];

    static MailManager Mailbox => MailManager.Instance;

    /// <summary>Draws the inbox as it is now.</summary>
    public void Refresh()
    {
        var (mails, unread) = (Mailbox.GetAllMails(), Mailbox.GetUnreadMailsCount());
        var open = sharedDetailView.CurrentMail;
        var keyboardWasOn = rows.Find(row => row.MailButton == Screens.Focused)?.Mail;
        rows.ShowEach(mails, mailItemTemplate, contentContainer,
            (row, mail) => row.Setup(mail, mail == open, OpenMail));
        if (rows.Find(row => row.Object.IsActive && row.Mail == keyboardWasOn) is { } moved)
            Screens.Focus(moved.MailButton);

        emptyState.SetActive(mails.Count == 0);
        unreadText.Text = unread > 0 ? $"{unread} unread" : "All read";
        deleteAllButton.Interactable = mails.Count > 0;
    }

    protected override void OnCreate() => deleteAllButton.Clicked.Add(() => Mailbox.DeleteAllMails());

    protected override void OnEnable() => Mailbox.Watch(WhileEnabled, Refresh);

    void OpenMail(MailData mail)
    {
        IGuidedTour.ReportDeed(TourKeys.MailRow);
        sharedDetailView.ShowMail(mail);
        Refresh();
    }
}
