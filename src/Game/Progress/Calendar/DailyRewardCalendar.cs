namespace Sunmerra.Progress;

/// <summary>
/// The rules of the seven days, over their part of the saved record, as they stand on the day with that number. Only a
/// claim changes the record: a start with a wrong date must not cost the week.
/// </summary>
public sealed class DailyRewardCalendar(
    DailyRewardState state, DailyRewardConfig config, IOutfitRewardGateway outfits, int today)
{
    /// <summary>Which of the seven is due, from 1. After a whole day without a claim it is the first again.</summary>
    public int DayDue => state.LastClaimDayNumber >= 0 && DaysSinceClaim > 1
        ? 1
        : Math.Clamp(state.NextClaimDayIndex, 1, DailyRewardConfig.DayCount);

    public bool CanClaim => DaysSinceClaim != 0;

    int DaysSinceClaim => today - state.LastClaimDayNumber;

    /// <summary>Pays the day that is due and moves on to the next.</summary>
    public DailyRewardClaimResult Claim()
    {
        var result = Pay(config.GetEntryForDay(DayDue));
        var continuesStreak = state.LastClaimDayNumber >= 0 && DaysSinceClaim == 1;
        state.ConsecutiveClaimCount = continuesStreak ? state.ConsecutiveClaimCount + 1 : 1;
        state.NextClaimDayIndex = DayDue % DailyRewardConfig.DayCount + 1;
        state.LastClaimDayNumber = today;
        return result;
    }

    /// <summary>Counts a flight against the VIP mark; false when there is none. The outfit itself stays.</summary>
    public bool CountVipFlight()
    {
        if (state.VipFlightsRemaining < 1)
            return false;
        if (--state.VipFlightsRemaining == 0)
        {
            state.VipOutfitId = "";
            outfits.ClearVipOutfit();
        }
        return true;
    }

    DailyRewardClaimResult Pay(DailyRewardEntry entry)
    {
        DailyRewardClaimResult paid = new()
        {
            ClaimedDayIndex = DayDue, RewardType = entry.RewardType, Amount = entry.Amount,
        };
        if (!entry.IsCurrency)
        {
            var outfit = entry.RewardType == DailyRewardType.VipOutfit ? PickVipOutfit() : PickRegularOutfit();
            if (outfit is null)
                return Pay(config.FallbackReward) with { UsedFallback = true };
            paid = paid with { OutfitId = outfit.OutfitId };
            if (outfits.TryUnlock(outfit))
                return paid;
            DataManager.Instance.GemUpdated(config.OwnedVipOutfitGems);
            return paid with { ExtraGems = config.OwnedVipOutfitGems };
        }

        if (entry.RewardType == DailyRewardType.HardCurrency)
            DataManager.Instance.GemUpdated(Math.Max(0, entry.Amount));
        else
            DataManager.Instance.MoneyUpdated(Math.Max(0, entry.Amount));
        return paid;
    }

    OutfitRewardDefinition? PickRegularOutfit() =>
        OutfitRewardPicker.TryGetRandomLocked(outfits, DailyRewardOutfitPoolMode.ExcludeVipPrefix, out var outfit)
            ? outfit
            : null;

    /// <summary>Picks one, also among those owned, and marks it as the active one.</summary>
    OutfitRewardDefinition? PickVipOutfit()
    {
        const DailyRewardOutfitPoolMode Pool = DailyRewardOutfitPoolMode.VipPrefixOnly;
        if (!OutfitRewardPicker.TryGetRandomLocked(outfits, Pool, out var outfit)
            && !OutfitRewardPicker.TryGetRandomAny(Pool, out outfit))
        {
            Log.Warning("[DailyReward] VIP outfit reward pool is empty. Falling back to currency reward.");
            return null;
        }
        (state.VipOutfitId, state.VipFlightsRemaining) = (outfit.OutfitId, config.VipFlightDuration);
        outfits.SetVipOutfit(outfit.OutfitId);
        return outfit;
    }
}
