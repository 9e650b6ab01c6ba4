using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The inbox as rows. It sorts itself anew whenever a mail comes, goes or is read.</summary>
public sealed class MailListView : Component
{
    /// <summary>An opened letter moves down the list, and a second click would open the one in its place.</summary>
    const float DoubleClickSeconds = 0.4f;

    /// <summary>One row.</summary>
    [Authored] Template mailItemTemplate = null!;

    /// <summary>Where a row's letter is opened.</summary>
    [Authored] MailDetailView sharedDetailView = null!;

    [Child] SceneObject contentContainer = null!;
    [Child] SceneObject emptyState = null!;
    [Child] Label unreadText = null!;
    [Child] Button deleteAllButton = null!;

    readonly List<MailItemUI> rows = [];
    float openedAt = float.MinValue;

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
        if (Clock.UnscaledTime < openedAt + DoubleClickSeconds)
            return;
        openedAt = Clock.UnscaledTime;
        IGuidedTour.ReportDeed(TourKeys.MailRow);
        sharedDetailView.ShowMail(mail);
        Refresh();
    }
}

/// <summary>One row of the inbox.</summary>
public sealed class MailItemUI : Component
{
    [Child] Label subjectText = null!;
    [Child] Label fromText = null!;
    [Child] Image statusIconImage = null!;

    Action<MailData>? chosen;

    /// <summary>The whole row.</summary>
    [Child(".")] public Button MailButton { get; init; } = null!;

    /// <summary>What it shows.</summary>
    public MailData Mail { get; private set; } = null!;

    /// <summary>Shows a mail as read, unread or open, and names whom a press on the row tells.</summary>
    public void Setup(MailData mail, bool isOpen, Action<MailData> onChosen)
    {
        (Mail, chosen) = (mail, onChosen);
        (subjectText.Text, fromText.Text) = (mail.Subject, mail.Sender);
        subjectText.SetClass("read-mail", mail.IsRead && !isOpen);
        statusIconImage.Sprite = Sprite.Named(mail.IsRead ? "envelope-open" : "envelope");
        statusIconImage.SetClass("grey", mail.IsRead);
        MailButton.SetClass("selected-row", isOpen);
    }

    protected override void OnCreate() => MailButton.Clicked.Add(() => chosen?.Invoke(Mail));
}
