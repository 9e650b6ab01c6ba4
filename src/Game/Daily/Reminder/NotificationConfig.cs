namespace Sunmerra.Daily;

/// <summary>The reminder that invites the player back.</summary>
[Authored]
public sealed class NotificationConfig : Asset
{
    /// <summary>The hours between leaving and the reminder.</summary>
    [Authored(Min = 0)] public int DelayHours { get; init; } = 24;

    /// <summary>Minutes on top of them.</summary>
    [Authored(Min = 0)] public int DelayMinutes { get; init; }

    public string Title { get; init; } = "Your next flight is boarding \u2708\uFE0F";

    public string Body { get; init; } = "Passengers are waiting. Get back on board and complete your next service!";

    public string ChannelId { get; init; } = "comeback_reminders";

    /// <summary>What the device's settings call the channel.</summary>
    public string ChannelName { get; init; } = "Reminders";

    public string ChannelDescription { get; init; } = "Reminders to come back and finish your next flight.";

    /// <summary>The icon in the status bar; the app's own when empty.</summary>
    public string AndroidSmallIconId { get; init; } = "small";

    public string AndroidLargeIconId { get; init; } = "large";

    internal int DelayTotalMinutes => Math.Max(1, DelayHours * 60 + DelayMinutes);
}
