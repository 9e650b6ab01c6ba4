using Engine.Interface;
using Sunmerra.Core;
using static Sunmerra.Core.Consts;

namespace Sunmerra.Progress;

/// <summary>The looks in which a prize is presented.</summary>
public enum RewardDisplayType
{
    Currency = 0,
    Outfit = 1,
    VipOutfit = 2,
}

/// <summary>What the player has really been given, ready to be shown.</summary>
/// <param name="Text">What it is, in a word or two.</param>
/// <param name="Icon">Its picture.</param>
/// <param name="Kind">Its look.</param>
/// <param name="Note">A line on what it is good for.</param>
public sealed record Prize(string Text, Sprite? Icon, RewardDisplayType Kind = default, string Note = "")
{
    const string WardrobeIsFull = "Every outfit is yours already, so here's this instead";

    /// <summary>The outfit that was given, if it was one.</summary>
    public PlayerOutfitSO? Outfit { get; private init; }

    /// <summary>How the log describes that outfit. Only a locked one is ever picked, so its unlock applied.</summary>
    public string OutfitLogText => $"outfitId='{Outfit?.Id}' | unlockApplied=True | icon={Icon?.Name ?? "<null>"}";

    public static Prize Of(PlayerOutfitSO outfit)
    {
        var wearer = OutfitRewardPicker.Database.Characters.Find(one => one.CollectOutfits().Contains(outfit));
        var note = $"{outfit.DisplayName}, for {wearer?.DisplayName}. Try it on at the mirror.";
        return outfit.IsVip
            ? new("VIP Outfit", outfit.Icon, RewardDisplayType.VipOutfit, note) { Outfit = outfit }
            : new("Outfit", outfit.Icon, RewardDisplayType.Outfit, note) { Outfit = outfit };
    }

    /// <summary>A VIP outfit for a player who has them all, with the gems that come on top.</summary>
    public static Prize OfOwned(PlayerOutfitSO outfit, int gems) => Of(outfit) with
    {
        Text = $"VIP Outfit\n+ {gems} Gems",
        Note = "Every VIP outfit is yours already, so gems come on top",
    };

    public static Prize InPlaceOfAnOutfit(int gems) => InPlaceOfAnOutfit($"{gems} Gems", Sprite.Named("prizes/gem"));

    public static Prize InPlaceOfAnOutfit(string text, Sprite? icon) => new(text, icon, Note: WardrobeIsFull);

    /// <summary>Pays a reward of the wheel or the ladder, which shows as given here unless it is an outfit.</summary>
    internal static Prize Grant(RewardSO reward, string text, Sprite? icon)
    {
        if (reward is RandomOutfitRewardSO outfit)
            return outfit.GrantOneByChance();
        reward.Grant();
        return Of(reward, text, icon);
    }

    internal static Prize Of(RewardSO reward, string text, Sprite? icon) =>
        new(text, icon, Note: reward.ItemRewards.FirstOrDefault()?.Item.Description ?? "");

    /// <summary>Reports the video that earned a reward, by its number on the wheel or the ladder.</summary>
    internal static void ReportVideo(string feature, int number, RewardSO reward)
    {
        (string? Name, int? Amount) paid = reward switch
        {
            RandomOutfitRewardSO => (RvRewardTypes.Outfit, null),
            NoAdsTimerRewardSO noAds => (RvRewardTypes.NoAdsTimer, noAds.DurationMinutes),
            { FirstCurrency: { } row } => (AnalyticsService.CurrencyRewardName(row.Currency.CurrencyType), row.Amount),
            _ => (null, null),
        };
        AnalyticsService.LogRewardWatched(feature, RvPlacements.Meta, $"reward-{number}", paid.Name, paid.Amount);
    }
}
