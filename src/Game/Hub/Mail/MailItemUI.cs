using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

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
