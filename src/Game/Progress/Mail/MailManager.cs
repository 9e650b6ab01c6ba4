using System.Text.Json;
using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>The player's inbox. It is kept as one text inside the save, and written after every change.</summary>
public sealed class MailManager : PersistentSingleton<MailManager>
{
    const string WelcomeMailId = "welcome_mail";
    const int SubjectMaxLength = 25, SubjectTruncateLength = 22;

    /// <summary>The words of each kind of letter; of two for one kind the later holds.</summary>
    [Authored] List<MailTemplateSO> mailTemplates = [];

    /// <summary>The letter that a new player finds.</summary>
    [Authored] WelcomeMailConfig welcomeMailConfig = new();

    (SaveData Record, List<MailData> Mails)? loaded;

    /// <summary>A mail has come, and is saved.</summary>
    public event Action<MailData>? OnMailAdded;

    /// <summary>A mail is gone, also from the save.</summary>
    public event Action<MailData>? OnMailDeleted;

    /// <summary>A mail was opened for the first time.</summary>
    public event Action<MailData>? OnMailRead;

    // Nothing is kept before the save is ready: an inbox begun that early would replace the stored one.
    List<MailData> Inbox
    {
        get
        {
            if (SaveGameBridge.Data is not { } record)
                return [];
            if (loaded?.Record != record)
                loaded = (record, Load(record.MailDataJson));
            return loaded.Value.Mails;
        }
    }

    /// <summary>Calls a listener after every change of the inbox, until the scope ends.</summary>
    public void Watch(Scope scope, Action listener)
    {
        void Tell(MailData mail) => listener();

        OnMailAdded += Tell;
        OnMailDeleted += Tell;
        OnMailRead += Tell;
        scope.Add(() => OnMailAdded -= Tell).Add(() => OnMailDeleted -= Tell).Add(() => OnMailRead -= Tell);
    }

    /// <summary>The unread mails and then the others, each with the newest first.</summary>
    public List<MailData> GetAllMails() =>
        [.. Inbox.OrderBy(mail => mail.IsRead).ThenByDescending(mail => mail.Timestamp)];

    /// <summary>How many mails have not been opened.</summary>
    public int GetUnreadMailsCount() => Inbox.Count(mail => !mail.IsRead);

    /// <summary>Whether a mail has not been opened.</summary>
    public bool HasUnreadMails() => GetUnreadMailsCount() > 0;

    /// <summary>The welcome mail, until it is read.</summary>
    public MailData? GetUnreadWelcomeMail() => Inbox.Find(mail => mail is { Id: WelcomeMailId, IsRead: false });

    /// <summary>The mail of an id, if it is in the inbox.</summary>
    public MailData? GetMailById(string mailId) => Inbox.Find(mail => mail.Id == mailId);

    /// <summary>The badge of the airline that wrote, or the welcome mail's own.</summary>
    public Sprite? GetSenderLogo(MailData mail) => mail.Id == WelcomeMailId
        ? welcomeMailConfig.SenderIcon
        : DataManager.Instance.GetAllAirlines()
            .FirstOrDefault(airline => airline.CompanyDisplayName == mail.Sender)?.CompanyIdLogo;

    /// <summary>Writes a letter from the template of its kind.</summary>
    public void SendEmail(
        MailType mailType, string sender, string subject, string recipient, Sprite? senderLogo,
        string? role, string? companyName, string? bonusAmount)
    {
        if (mailTemplates.FindLast(template => template.MailType == mailType) is not { } words)
        {
            Log.Error($"Mail template not found for type: {mailType}");
            return;
        }
        var body = words.GetFormattedBody(recipient, role, companyName, bonusAmount);
        SendEmail(recipient, sender, subject, body, senderLogo);
    }

    /// <summary>Puts a finished letter into the inbox. The logo is not kept: see <see cref="GetSenderLogo"/>.</summary>
    public void SendEmail(string recipient, string sender, string subject, string body, Sprite? senderLogo = null) =>
        Deliver(null, recipient, sender, subject, body);

    /// <summary>Notes that a mail was opened.</summary>
    public void MarkAsRead(string mailId)
    {
        if (GetMailById(mailId) is not { IsRead: false } mail)
            return;
        mail.IsRead = true;
        SaveMails();
        OnMailRead?.Invoke(mail);
    }

    /// <summary>Throws one mail away.</summary>
    public void DeleteMail(string mailId)
    {
        if (GetMailById(mailId) is { } mail)
            Delete([mail]);
    }

    /// <summary>Empties the inbox.</summary>
    public void DeleteAllMails() => Delete([.. Inbox]);

    protected override void OnStart()
    {
        if (IsInstance) EventManager.Subscribe<PlayerNameChanged>(change => Readdress(change.PlayerName), WhileAlive);
        if (!welcomeMailConfig.Enabled || SaveGameBridge.Data is not { WelcomeMailSent: not 1 } record)
            return;
        record.WelcomeMailSent = 1;
        var welcome = welcomeMailConfig;
        var recipient = DataManager.Instance.PlayerName;
        Deliver(WelcomeMailId, recipient, welcome.Sender, welcome.Subject, welcome.Body);
        Log.Info("[MailManager] Welcome mail sent to new player!");
    }

    /// <summary>The welcome is written before a new player has chosen who to be.</summary>
    void Readdress(string name)
    {
        if (GetUnreadWelcomeMail() is not { } welcome)
            return;
        welcome.Recipient = name;
        SaveMails();
    }

    static List<MailData> Load(string json)
    {
        try
        {
            return json.Length == 0 ? [] : SaveJson.Parse<MailSaveData>(json)?.Mails ?? [];
        }
        catch (JsonException failure)
        {
            Log.Error($"Failed to load mail data: {failure.Message}");
            return [];
        }
    }

    // The timestamp is part of it, because a replayed game draws the same chances again.
    static string NewId(long timestamp)
    {
        byte[] chances = [.. Enumerable.Range(0, 8).Select(_ => (byte)Chance.Range(0, 256))];
        return new Guid([.. chances, .. BitConverter.GetBytes(timestamp)]).ToString();
    }

    void Deliver(string? id, string recipient, string sender, string subject, string body)
    {
        var now = new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds();
        var timestamp = Inbox.Select(earlier => earlier.Timestamp + 1).Append(now).Max();
        var mail = new MailData
        {
            Id = id ?? NewId(timestamp), Sender = sender, Recipient = recipient, Body = body, Timestamp = timestamp,
            Subject = subject.Length > SubjectMaxLength ? $"{subject[..SubjectTruncateLength]}..." : subject,
        };
        Inbox.Add(mail);
        SaveMails();
        OnMailAdded?.Invoke(mail);
    }

    void Delete(List<MailData> unwanted)
    {
        Inbox.RemoveAll(unwanted.Contains);
        SaveMails();
        foreach (var mail in unwanted)
            OnMailDeleted?.Invoke(mail);
    }

    void SaveMails()
    {
        SaveGameBridge.Data?.MailDataJson = SaveJson.Write(new MailSaveData { Mails = Inbox });
        SaveGameBridge.Persist();
    }

    sealed class MailSaveData
    {
        public List<MailData> Mails { get; init; } = [];
    }
}

/// <summary>The letter that a new player finds.</summary>
[Authored]
public sealed class WelcomeMailConfig
{
    /// <summary>Whether it is sent.</summary>
    public bool Enabled { get; init; } = true;

    /// <summary>Who writes.</summary>
    public string Sender { get; init; } = "Cabin Crew Office";

    /// <summary>Stands where an airline's logo would.</summary>
    public Sprite? SenderIcon { get; init; }

    /// <summary>More than 25 characters are cut.</summary>
    public string Subject { get; init; } = "Welcome Aboard!";

    /// <summary>The text.</summary>
    public string Body { get; init; } = "Welcome to your new adventure in the skies!\n\n"
        + "We're thrilled to have you join our cabin crew team. Your journey starts here!\n\nBest regards,\nThe Team";
}
