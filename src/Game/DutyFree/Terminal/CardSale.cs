/*
 * Sorts a card payment by its sub-key, then by the payer's coffee order, to choose the multiplier
 * and the summary row that go with the money.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Progress;

namespace Sunmerra.DutyFree;

/// <summary>Books what the terminal has taken, with the bonus that the player's training adds.</summary>
static class CardSale
{
    public const string Coffee = "Coffee";

    /// <summary>
    /// A non-empty sub-key wins even if the payer also ordered coffee. With neither, the bare
    /// amount is paid, with no multiplier and no summary row.
    /// </summary>
    public static void Book(float amount, string manifestSubKey, NpcPassenger payer)
    {
        var skills = SkillManager.Instance;
        if (manifestSubKey.Length > 0)
            Record(amount * skills.GetDutyFreeEarningMultiplier(), EarningType.DutyFreeSales, manifestSubKey);
        else if (payer.HasOrder(OrderType.Coffee))
            Record(amount * skills.GetSpecialRequestEarningMultiplier(), EarningType.SpecialRequests, Coffee);
        else
            DataManager.Instance.MoneyUpdated(amount);
    }

    static void Record(float money, EarningType type, string row)
    {
        // The money goes in unrounded but the summary gets whole numbers: 8.99 at a multiplier of
        // 1 pays 8.99 and is recorded as 9.
        DataManager.Instance.MoneyUpdated(money);
        FlightEndSummaryTracker.Instance.RecordEarningEvent(
            type, row, Maths.RoundToInt(money), EarningRowHighlightType.SpecialRequest);
    }
}
