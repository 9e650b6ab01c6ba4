using Sunmerra.Core;
using static Sunmerra.Progress.DailyWheelRewardConfig;

namespace Sunmerra.Progress;

/// <summary>A spin of the lucky wheel has begun.</summary>
public readonly record struct DailyWheelSpinned;

/// <summary>
/// The rules of the lucky wheel, one spin a day by the servers' time, and the while without interstitials that can be
/// won on it or earned elsewhere. That one goes by the device's clock.
/// </summary>
public sealed class DailyWheelSystem : PersistentSingleton<DailyWheelSystem>
{
    /// <summary>What is on the wheel.</summary>
    [Authored] public DailyWheelRewardConfig Config { get; init; } = null!;

    /// <summary>Raised with the slice that was claimed.</summary>
    public event Action<Slice>? OnRewardGranted;

    /// <summary>The spin may have been used up, or have come back.</summary>
    public Signal OnAvailabilityChanged { get; } = new();

    /// <summary>The present, as far as wheel and shop can tell without asking.</summary>
    public EstimatedClock Time { get; } = new();

    public bool IsAvailable =>
        !int.TryParse(Record?.DailyWheelLastSpinDay, out var lastSpinDay) || lastSpinDay < Time.DayNumber;

    public TimeSpan TimeUntilNextSpin => IsAvailable ? TimeSpan.Zero : Time.TimeUntilNextReset;

    /// <summary>Whether interstitials are held back just now.</summary>
    public bool IsNoAdsActive => NoAdsRemaining > TimeSpan.Zero;

    /// <summary>For how much longer.</summary>
    public TimeSpan NoAdsRemaining =>
        long.TryParse(Record?.DailyWheelNoAdsUntilUtcTicks, out var until) && until > Clock.UtcNow.Ticks
            ? new TimeSpan(until - Clock.UtcNow.Ticks)
            : TimeSpan.Zero;

    static SaveData? Record => SaveGameBridge.Data;

    /// <summary>Picks a slice by weight, and changes nothing.</summary>
    public Slice RollSlice() => Config.SliceAt(Chance.Value);

    /// <summary>-1 for one that is not on the wheel.</summary>
    public int GetSliceIndex(Slice slice) => Config.Slices.IndexOf(slice);

    /// <summary>Uses today's spin up and pays a slice, in one write. Null, and no change, without a spin.</summary>
    /// <param name="slice">What was rolled.</param>
    /// <param name="grantReward">False for a caller that pays the slice itself.</param>
    public Prize? Claim(Slice slice, bool grantReward = true)
    {
        if (!IsAvailable)
            return null;

        Prize prize;
        using (SaveManager.Instance.AsOneWrite())
        {
            Record?.DailyWheelLastSpinDay = $"{Time.DayNumber}";
            prize = grantReward
                ? Prize.Grant(slice.Reward, slice.PopupText, slice.Icon)
                : Prize.Of(slice.Reward, slice.PopupText, slice.Icon);
            SaveGameBridge.Persist();
        }
        OnRewardGranted?.Invoke(slice);
        OnAvailabilityChanged.Raise();
        EventManager.Trigger(Consts.EventNames.DailyRewardClaimed);
        Prize.ReportVideo(Consts.RvNames.LuckyWheel, GetSliceIndex(slice) + 1, slice.Reward);
        return prize;
    }

    /// <summary>Holds interstitials back for a while, which begins when an earlier one ends.</summary>
    public void ActivateNoAds(TimeSpan duration)
    {
        Record?.DailyWheelNoAdsUntilUtcTicks = $"{Clock.UtcNow.Ticks + NoAdsRemaining.Ticks + duration.Ticks}";
        SaveGameBridge.Persist();
    }

    /// <summary>Sets <see cref="Time"/> by the servers, if one answers. It raises nothing.</summary>
    public async Task RefreshServerTimeAsync() => Time.Sync(await ServerTimeManager.Instance.GetUtcNowAsync());

    /// <summary>Gives the spin back and ends the while without interstitials.</summary>
    public void ResetState()
    {
        Record?.DailyWheelNoAdsUntilUtcTicks = "0";
        SetLastSpinDay("");
        Log.Info("[DailyWheelSystem] State reset (spin available + no-ads cleared).");
    }

    protected override void OnStart()
    {
        if (!IsInstance)
            return;
        DebugConsoleOptions.WatchDaySkips(WhileAlive, () => DebugAdvanceOneDayAsync().Forget());
        RefreshServerTimeAsync().Forget();
    }

    async Task DebugAdvanceOneDayAsync()
    {
        await RefreshServerTimeAsync();
        SetLastSpinDay(IsAvailable ? Record?.DailyWheelLastSpinDay ?? "" : $"{Time.DayNumber - 1}");
        Log.Info($"[DailyWheelSystem] DEBUG advanced one day. IsAvailable={IsAvailable}");
    }

    void SetLastSpinDay(string day)
    {
        Record?.DailyWheelLastSpinDay = day;
        SaveGameBridge.Persist();
        OnAvailabilityChanged.Raise();
    }
}
