namespace Tervani.Native;

/// <summary>A group of notifications that the user can switch on and off. Importance 4 makes a sound.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description, int Importance);

/// <summary>A message that the device shows at a later time, whether or not the app runs then.</summary>
public sealed record LocalNotification(string Title, string Text, string SmallIcon, string LargeIcon, DateTime FireTime)
{
    /// <summary>Whether a tap removes it.</summary>
    public bool ShouldAutoCancel { get; init; }

    /// <summary>Whether it also shows while the app is in front.</summary>
    public bool ShowInForeground { get; init; }
}

/// <summary>The device's own notifications.</summary>
public interface ILocalNotifications
{
    void RegisterNotificationChannel(NotificationChannel channel);

    /// <summary>Schedules one on a channel that has been registered.</summary>
    void SendNotification(LocalNotification notification, string channelId);

    void CancelAllScheduledNotifications();
}
