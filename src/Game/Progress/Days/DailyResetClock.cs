namespace Sunmerra.Progress;

/// <summary>The arithmetic of the day that all daily features count in. Every time is in UTC.</summary>
public static class DailyResetClock
{
    /// <summary>The hour at which a new day begins.</summary>
    public const int ResetHourUtc = 0;

    /// <summary>Whole days since 1 January 1970; the key under which a day is saved.</summary>
    public static int GetDayNumberUtc(DateTime utc) => (utc.Date - DateTime.UnixEpoch).Days;

    /// <summary>When the next day begins; at that very instant, the one after it.</summary>
    public static DateTime GetNextResetUtc(DateTime utc) => utc + GetTimeUntilNextReset(utc);

    /// <summary>What is left of the day.</summary>
    public static TimeSpan GetTimeUntilNextReset(DateTime utc)
    {
        var ahead = TimeSpan.FromHours(ResetHourUtc) - utc.TimeOfDay;
        return ahead > TimeSpan.Zero ? ahead : ahead + TimeSpan.FromDays(1);
    }

    /// <summary>The same in whole seconds, rounded down.</summary>
    public static int GetSecondsUntilNextReset(DateTime utc) => (int)GetTimeUntilNextReset(utc).TotalSeconds;

    /// <summary>"07H 42M".</summary>
    public static string FormatHoursAndMinutes(TimeSpan left) =>
        $"{Math.Max(0, (int)left.TotalHours):00}H {Math.Max(0, left.Minutes):00}M";

    /// <summary>"Reset in: 07H 42M".</summary>
    public static string FormatResetIn(TimeSpan left) => $"Reset in: {FormatHoursAndMinutes(left)}";
}
