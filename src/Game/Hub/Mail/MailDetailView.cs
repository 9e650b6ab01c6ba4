using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The sheet on which a letter is read.</summary>
public sealed class MailDetailView : Component
{
    const string WelcomeHeader = "Welcome";
    const string WelcomeMessage =
        "Thank you for joining our crew! We wish you the best in your new and exciting career!";

    [Child] SceneObject letter = null!;
    [Child] SceneObject invitation = null!;
    [Child] Label senderText = null!;
    [Child] Label recipientText = null!;
    [Child] Label bodyText = null!;
    [Child] Image senderLogoImage = null!;
    [Child] Button deleteButton = null!;

    /// <summary>The mail that is open, if any.</summary>
    public MailData? CurrentMail { get; private set; }

    static MailManager Mailbox => MailManager.Instance;

    /// <summary>Opens a mail, which marks it as read.</summary>
    public void ShowMail(MailData mail)
    {
        CurrentMail = mail;
        Write(mail.Sender, $"Dear {mail.Recipient},", mail.Body, Mailbox.GetSenderLogo(mail));
        Mailbox.MarkAsRead(mail.Id);
    }

    /// <summary>Puts the letter away, and invites to choose another.</summary>
    public void ClearContent()
    {
        CurrentMail = null;
        Write("", "", "", null);
    }

    /// <summary>Throws the open mail away.</summary>
    public void OnDeleteClicked() => Mailbox.DeleteMail(CurrentMail?.Id ?? "");

    /// <summary>A few friendly words in place of a mail.</summary>
    public void ShowWelcomeMessage()
    {
        CurrentMail = null;
        Write(WelcomeHeader, "", WelcomeMessage, null);
    }

    protected override void OnCreate() => deleteButton.Clicked.Add(OnDeleteClicked);

    protected override void OnEnable() => Mailbox.Watch(WhileEnabled, () =>
    {
        if (CurrentMail is not null && Mailbox.GetMailById(CurrentMail.Id) is null)
            ClearContent();
    });

    void Write(string sender, string greeting, string body, Sprite? logo)
    {
        (senderText.Text, recipientText.Text, bodyText.Text) = (sender, greeting, body);
        senderLogoImage.Sprite = logo;
        senderLogoImage.Object.SetActive(logo is not null);
        deleteButton.Object.SetActive(CurrentMail is not null);
        letter.SetActive(body.Length > 0 || CurrentMail is not null);
        invitation.SetActive(!letter.IsActiveSelf);
    }
}
