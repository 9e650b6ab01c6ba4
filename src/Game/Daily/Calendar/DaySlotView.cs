using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>One day's card in the calendar.</summary>
public sealed class DaySlotView : Component
{
    /// <summary>The picture of a day that gives an outfit.</summary>
    [Authored] Sprite outfitIcon = null!;

    /// <summary>The picture of a day that gives a VIP outfit.</summary>
    [Authored] Sprite vipOutfitIcon = null!;

    [Child(".")] Element card = null!;
    [Child] Label dayLabel = null!;
    [Child] Label amountLabel = null!;
    [Child] Image rewardIco = null!;
    [Child] SceneObject rays = null!;
    [Child] SceneObject claimedState = null!;
    [Child] SceneObject lockedState = null!;

    /// <summary>Shows a day, from 1, as it stands to the one that is due.</summary>
    public void Show(int day, int dayDue, bool canClaim)
    {
        var service = DailyRewardService.Instance;
        var entry = service.GetRewardForDay(day);
        dayLabel.Text = $"DAY {day}";
        (amountLabel.Text, rewardIco.Sprite) = entry.RewardType switch
        {
            DailyRewardType.RandomHostessOutfit => ("Random", outfitIcon),
            DailyRewardType.VipOutfit => ("Random VIP Outfit", vipOutfitIcon),
            _ => ($"{entry.Amount}", service.GetCurrencyRewardIcon(entry.RewardType)),
        };
        amountLabel.SetClass("prize-name", !entry.IsCurrency);

        var (isClaimed, isOpen) = (day < dayDue, day == dayDue && canClaim);
        card.SetClass("claimed-prize", isClaimed);
        card.SetClass("open-prize", isOpen);
        dayLabel.SetClass("claimed-head", isClaimed);
        dayLabel.SetClass("due-head", day == dayDue);
        rewardIco.SetClass("spent", isClaimed);
        rays.SetActive(isOpen || (!isClaimed && entry.RewardType == DailyRewardType.VipOutfit));
        claimedState.SetActive(isClaimed);
        lockedState.SetActive(!isClaimed && !isOpen);
    }
}
