/*
 * Keeps the scheduled notifications as one JSON array under a single preference key, and reports
 * scheduling and cancelling to the journal through Record. Sending reads the whole array, adds one
 * entry and stores it again. The channels live only in this instance's memory, so they must be
 * registered again in each run before anything is sent.
 */
using System.Text.Json;
using Tervani.Native;

namespace Platform.Device;

/// <summary>Plays the phone's notifications. They stay pending from one run to the next, and none is shown.</summary>
public sealed class LocalNotifications() : StandIn("notifications"), ILocalNotifications
{
    const string PendingKey = "standIn_notifications_pending";

    readonly HashSet<string> channelIds = [];

    /// <summary>What has been scheduled and not withdrawn.</summary>
    public static IReadOnlyList<LocalNotification> Pending
    {
        get
        {
            try
            {
                return JsonSerializer.Deserialize<LocalNotification[]>(Preferences.GetString(PendingKey, "[]")) ?? [];
            }
            catch (JsonException)
            {
                // Text that cannot be parsed counts as an empty list, so the next notification
                // sent replaces it.
                return [];
            }
        }
    }

    public void RegisterNotificationChannel(NotificationChannel channel) => channelIds.Add(channel.Id);

    public void SendNotification(LocalNotification notification, string channelId)
    {
        // Checked first, so that a refused notification is neither stored nor recorded.
        if (!channelIds.Contains(channelId))
            throw new NativeCallException($"No notification channel '{channelId}' has been registered.");
        Preferences.SetString(PendingKey, JsonSerializer.Serialize(Pending.Append(notification)));
        Record("scheduled", channelId, new Dictionary<string, object?>
        {
            ["title"] = notification.Title, ["text"] = notification.Text, ["fireTime"] = notification.FireTime,
        });
    }

    public void CancelAllScheduledNotifications()
    {
        // With nothing stored, no cancellation reaches the journal.
        if (!Preferences.Has(PendingKey))
            return;
        Preferences.Delete(PendingKey);
        Record("cancelled", "all");
    }
}
