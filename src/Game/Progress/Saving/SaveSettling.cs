namespace Sunmerra.Progress;

/// <summary>
/// The one step that every loaded record goes through. Play never leaves these ranges; an edited or damaged file may,
/// and would strand the player for good, since the backup soon holds the same.
/// </summary>
static class SaveSettling
{
    /// <summary>Far above what anybody earns or counts, and far below where adding to it overflows.</summary>
    const int Most = 100_000_000;

    /// <summary>How far a saved day may lie ahead: zones and a clock that is a little off explain no more.</summary>
    const int MostDaysAhead = 2;

    /// <summary>The year 9000, in seconds since 1970: a later time is hardly a date any more.</summary>
    const long LatestUnixTime = 221_845_392_000;

    public static void Apply(SaveData record, LevelProgressionData? ladder)
    {
        SettleSettings(record);
        SettleCareer(record, ladder is null ? Most : Math.Max(0, ladder.LevelRequirements.Count - 1));
        SettlePurse(record);
        SettleDays(record);
        SettleWheel(record);
    }

    static void SettleSettings(SaveData record)
    {
        var fresh = new SaveData();
        record.SensitivityX = Share(record.SensitivityX, fresh.SensitivityX);
        record.SensitivityY = Share(record.SensitivityY, fresh.SensitivityY);
        record.MoveSpeed = Share(record.MoveSpeed, fresh.MoveSpeed);
        record.MusicVolume = Share(record.MusicVolume, fresh.MusicVolume);
        record.SfxVolume = Share(record.SfxVolume, fresh.SfxVolume);
        record.PlayerName = SaveGameBridge.TidyName(record.PlayerName);
    }

    static void SettleCareer(SaveData record, int topLevel)
    {
        record.Level = Math.Clamp(record.Level, 0, topLevel);
        record.Xp = Count(record.Xp);
        record.PresentationBaselineLevel = Math.Clamp(record.PresentationBaselineLevel, 0, record.Level);
        record.PresentationBaselineXp = Math.Clamp(record.PresentationBaselineXp, 0, record.Xp);
        record.SceneLevel = Math.Clamp(record.SceneLevel, 1, Most);
        record.PlaythroughCount = Math.Clamp(record.PlaythroughCount, record.SceneLevel - 1, Most);
        record.TotalMiles = Count(record.TotalMiles);
        record.TaskFlowOrderVariantIndex = Count(record.TaskFlowOrderVariantIndex);
        record.SafetyBriefingTimelineIndex = Count(record.SafetyBriefingTimelineIndex);
        record.LastPilotActionIndex = Count(record.LastPilotActionIndex);
        record.CelebrityPairIndex = Count(record.CelebrityPairIndex);
        record.JobApplyOfferCount = Count(record.JobApplyOfferCount);
        record.ContinentFlightCounts.ForEach(arrivals => arrivals.Count = Count(arrivals.Count));

        var fresh = new SaveData();
        if (!Enum.IsDefined((FlightDestination)record.CurrentLocation)) record.CurrentLocation = fresh.CurrentLocation;
        if (!Enum.IsDefined((AirlineCompanies)record.AirlineCompany)) record.AirlineCompany = fresh.AirlineCompany;
    }

    static void SettlePurse(SaveData record)
    {
        record.Money = Amount(record.Money);
        record.PendingLevelEndMoney = Amount(record.PendingLevelEndMoney);
        record.PresentationBaselineMoney = Amount(record.PresentationBaselineMoney);
        record.ContentMoney = Amount(record.ContentMoney);

        // The flight that they were paid in begins anew, without what they bought.
        record.Gem = Count(Count(record.Gem) + Count(record.GemsInFlight));
        record.GemsInFlight = 0;
    }

    static void SettleDays(SaveData record)
    {
        var (reward, tasks) = (record.DailyReward, record.DailyTasks);
        reward.NextClaimDayIndex = Math.Clamp(reward.NextClaimDayIndex, 1, DailyRewardConfig.DayCount);
        reward.ConsecutiveClaimCount = Count(reward.ConsecutiveClaimCount);
        reward.VipFlightsRemaining = Count(reward.VipFlightsRemaining);
        reward.LastKnownServerUnix = UnixTime(reward.LastKnownServerUnix);
        tasks.LastKnownServerUnix = UnixTime(tasks.LastKnownServerUnix);
        record.AdLadderWatchedCount = Count(record.AdLadderWatchedCount);
        tasks.RefreshesUsedToday = Count(tasks.RefreshesUsedToday);
        foreach (var task in tasks.Tasks)
        {
            task.TargetCount = Math.Clamp(task.TargetCount, 1, Most);
            task.CurrentProgress = Math.Clamp(task.CurrentProgress, 0, task.TargetCount);
            task.RewardAmount = Count(task.RewardAmount);
        }
    }

    // One start with a wrong date would lock the wheel, and keep the day from changing, until the clock gets there.
    static void SettleWheel(SaveData record)
    {
        var today = DailyResetClock.GetDayNumberUtc(Clock.UtcNow);
        if (int.TryParse(record.DailyWheelLastSpinDay, out var day) && day > today + MostDaysAhead)
            record.DailyWheelLastSpinDay = $"{today}";
        if (HeadServerTimeProvider.ParseUtc(record.ServerTimeLastSeenUtc) is { } seen
            && DailyResetClock.GetDayNumberUtc(seen) > today + MostDaysAhead)
            record.ServerTimeLastSeenUtc = "";
        if (long.TryParse(record.DailyWheelNoAdsUntilUtcTicks, out var ticks) && ticks > DateTime.MaxValue.Ticks)
            record.DailyWheelNoAdsUntilUtcTicks = "0";
    }

    static int Count(int value) => Math.Clamp(value, 0, Most);

    static long UnixTime(long seconds) => seconds is >= 0 and <= LatestUnixTime ? seconds : 0;

    static float Amount(float value) => float.IsNaN(value) ? 0 : Math.Clamp(value, 0, Most);

    // Not clamped to 0: with that sensitivity the view could not be turned at all.
    static float Share(float value, float usual) => value >= 0 ? Math.Min(value, 1) : usual;
}
