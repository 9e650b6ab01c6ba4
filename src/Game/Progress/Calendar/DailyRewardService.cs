using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// The seven-day reward: one claim a day. It asks a server of its own at every claim, and trusts no cached time.
/// </summary>
public sealed class DailyRewardService : DailyService<DailyRewardService>
{
    static readonly SaveDataOutfitRewardGateway OutfitGateway = new();

    /// <summary>The seven days.</summary>
    [Authored] DailyRewardConfig config = null!;

    /// <summary>The server that it asks; the first of the <see cref="TimeServers"/> when blank.</summary>
    [Authored] string timeUrl = "";

    /// <summary>How long the answer is waited for.</summary>
    [Authored(Min = 1)] int requestTimeoutSeconds = 5;

    /// <summary>Raised after the tester's day skip.</summary>
    public Signal DaySkipped { get; } = new();

    public DailyRewardState State => SaveGameBridge.GetDailyRewardState();

    /// <inheritdoc cref="DailyRewardCalendar.DayDue"/>
    public int CurrentDayToClaim => Calendar.DayDue;

    DailyRewardCalendar Calendar => new(State, config, OutfitGateway, Time.DayNumber);

    /// <inheritdoc cref="DailyResetClock.GetDayNumberUtc"/>
    public static int GetDayNumberUtc(DateTime utc) => DailyResetClock.GetDayNumberUtc(utc);

    public bool CanClaimToday() => IsInitialized && Calendar.CanClaim;

    /// <inheritdoc cref="DailyRewardConfig.GetEntryForDay"/>
    public DailyRewardEntry GetRewardForDay(int dayIndex) => config.GetEntryForDay(dayIndex);

    /// <inheritdoc cref="DailyRewardConfig.GetCurrencyIcon"/>
    public Sprite? GetCurrencyRewardIcon(DailyRewardType type) => config.GetCurrencyIcon(type);

    /// <summary>Asks for the time and pays the day that is due. Of two overlapping claims the later fails.</summary>
    public async Task<DailyRewardClaimResult> ClaimTodayAsync()
    {
        await RefreshServerTimeAsync(notifyStateChanged: false);
        if (!CanClaimToday())
            return new() { FailureReason = "Already claimed today." };

        DailyRewardClaimResult result;
        using (SaveManager.Instance.AsOneWrite())
        {
            result = Calendar.Claim();
            SaveGameBridge.Persist();
        }
        Log.Info(BuildClaimDebugLog(result));
        EventManager.Trigger(new DailyRewardClaimed(result));
        Announce();
        return result;
    }

    /// <inheritdoc cref="DailyRewardCalendar.CountVipFlight"/>
    public void RegisterCompletedFlight()
    {
        if (!IsInitialized || !Calendar.CountVipFlight())
            return;
        SaveGameBridge.Persist();
        Announce();
    }

    private protected override async Task CatchUpAsync()
    {
        var answer = await new HeadServerTimeProvider(timeUrl, requestTimeoutSeconds).GetServerUtcNowAsync();
        State.LastKnownServerUnix = Time.SyncOrRecall(answer, State.LastKnownServerUnix);
        SaveGameBridge.Persist();
    }

    private protected override void Announce() => EventManager.Trigger(new DailyRewardStateChanged(State));

    private protected override void OnInitialized() => Log.Debug(
        $"[DailyReward] Initialized. SaveData={(SaveGameBridge.HasDailyRewardState() ? "loaded" : "fresh")} | "
        + $"nextDay={CurrentDayToClaim} | lastClaimDay={State.LastClaimDayNumber} | canClaim={CanClaimToday()}");

    private protected override Task DebugAdvanceOneDayAsync()
    {
        (State.NextClaimDayIndex, State.LastClaimDayNumber) = (CurrentDayToClaim, Time.DayNumber - 1);
        SaveGameBridge.Persist();
        Announce();
        Log.Info(
            $"[DailyReward] DEBUG advanced one day. nextClaimDayIndex={CurrentDayToClaim}, canClaim={CanClaimToday()}");
        DaySkipped.Raise();
        return Task.CompletedTask;
    }

    static string BuildClaimDebugLog(DailyRewardClaimResult claim)
    {
        var paid = claim.RewardType switch
        {
            DailyRewardType.SoftCurrency => $"+{claim.Amount} soft currency",
            DailyRewardType.HardCurrency => $"+{claim.Amount} hard currency",
            DailyRewardType.VipOutfit => $"VIP outfit={claim.OutfitId}",
            _ => $"outfit={claim.OutfitId}",
        };
        return $"[DailyReward] Claimed Day {claim.ClaimedDayIndex}: {paid}{(claim.UsedFallback ? " (fallback)" : "")}";
    }

    // Nothing here calls what follows.

    public DailyRewardEntry GetCurrentDayReward() => GetRewardForDay(CurrentDayToClaim);
}
