namespace Sunmerra.Progress;

/// <summary>One letter in the player's inbox, as it is saved.</summary>
public sealed class MailData
{
    /// <summary>A GUID, or the fixed id of the welcome mail.</summary>
    public string Id { get; init; } = "";

    /// <summary>For an airline its display name, by which the logo is found again.</summary>
    public string Sender { get; init; } = "";

    /// <summary>At most 25 characters.</summary>
    public string Subject { get; init; } = "";

    /// <summary>The finished text.</summary>
    public string Body { get; init; } = "";

    /// <summary>The player's name at the time of sending; an unread welcome follows a new one.</summary>
    public string Recipient { get; set; } = "";

    /// <summary>Whether it has been opened.</summary>
    public bool IsRead { get; set; }

    /// <summary>Seconds since 1970, raised where needed so that a later mail always has a larger one.</summary>
    public long Timestamp { get; init; }

    // Nothing here calls what follows.

    /// <summary>The file has a place for a logo, which stays empty: logos are looked up when they are shown.</summary>
    public object SenderLogo { get; } = new();
}
