using Sunmerra.Core;
using Sunmerra.Progress;
using Tervani.Consent;
using Tervani.Native;

namespace Sunmerra.Daily;

/// <summary>Leaves one reminder with the device when the player goes, and withdraws it when they are back.</summary>
public sealed class NotificationScheduler : PersistentSingleton<NotificationScheduler>
{
    const string ConfigResourceName = nameof(NotificationConfig);
    const string PostNotificationsPermission = "android.permission.POST_NOTIFICATIONS";
    const int HighImportance = 4;

    /// <summary>The authored reminder, or else the usual one.</summary>
    public static NotificationConfig Config => Content.FindAsset<NotificationConfig>(ConfigResourceName) ?? new();

    public static int DelayMinutes => Config.DelayTotalMinutes;
    public static string Title => Config.Title;
    public static string Body => Config.Body;
    public static string ChannelId => Config.ChannelId;
    public static string ChannelName => Config.ChannelName;
    public static string ChannelDescription => Config.ChannelDescription;
    public static string SmallIconId => Config.AndroidSmallIconId;
    public static string LargeIconId => Config.AndroidLargeIconId;

    static ILocalNotifications Notifications => Phone.Sdk<ILocalNotifications>();

    static IDevicePermissions Permissions => Phone.Sdk<IDevicePermissions>();

    protected override void OnStart()
    {
        if (!IsInstance)
            return;

        Notifications.RegisterNotificationChannel(new(ChannelId, ChannelName, ChannelDescription, HighImportance));
        if (!Permissions.HasUserAuthorizedPermission(PostNotificationsPermission))
            Permissions.RequestUserPermission(PostNotificationsPermission, granted: _ => { }, denied: _ => { });
        CancelReminder();

        var world = World.Current;
        world.PauseChanged += OnPauseChanged;
        WhileAlive.Add(() => world.PauseChanged -= OnPauseChanged);
        SaveSystemUtility.SaveOnQuitting(ScheduleReminder, WhileAlive);
    }

    static void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
            ScheduleReminder();
        else
            CancelReminder();
    }

    static void ScheduleReminder()
    {
        if (!Permissions.HasUserAuthorizedPermission(PostNotificationsPermission))
            return;
        CancelReminder();
        var fireTime = Clock.UtcNow.AddMinutes(DelayMinutes);
        var reminder = new LocalNotification(Title, Body, SmallIconId, LargeIconId, fireTime)
        { ShouldAutoCancel = true, ShowInForeground = true };
        Notifications.SendNotification(reminder, ChannelId);
    }

    static void CancelReminder() => Notifications.CancelAllScheduledNotifications();
}

/// <summary>The reminder that invites the player back.</summary>
[Authored]
public sealed class NotificationConfig : Asset
{
    /// <summary>The hours between leaving and the reminder.</summary>
    [Authored(Min = 0)] public int DelayHours { get; init; } = 24;

    /// <summary>Minutes of the delay, on top of its hours.</summary>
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
