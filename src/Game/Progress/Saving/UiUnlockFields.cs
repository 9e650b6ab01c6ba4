/*
 * Reads and writes the unlock numbers of a save by string key, through one table that pairs each
 * key with a getter and a setter. Get and Set look the key up there and run the delegate on the
 * record they are handed. Set changes only that record in memory, so saving it is left to the
 * caller.
 */
using System.Collections.Frozen;
using static Sunmerra.Core.Consts.PlayerPrefKeys.UiUnlocks;

namespace Sunmerra.Progress;

/// <summary>Which field of the saved record belongs to which unlock key.</summary>
public static class UiUnlockFields
{
    /// <summary>
    /// A new unlock needs its line here, or Get answers 0, just as for a saved 0, and Set drops the
    /// value silently. Two equal keys would not throw: the later line wins. A frozen dictionary
    /// promises no order, so Keys may not follow these lines.
    /// </summary>
    static readonly FrozenDictionary<string, Field> Fields = new Dictionary<string, Field>
    {
        [JobsUnlocked] = new(data => data.JobsUnlocked, (data, to) => data.JobsUnlocked = to),
        [MailUnlocked] = new(data => data.MailUnlocked, (data, to) => data.MailUnlocked = to),
        [SkillsUnlocked] = new(data => data.SkillsUnlocked, (data, to) => data.SkillsUnlocked = to),
        [MapUnlocked] = new(data => data.MapUnlocked, (data, to) => data.MapUnlocked = to),
        [MapRouteUnlocked] = new(data => data.MapRouteUnlocked, (data, to) => data.MapRouteUnlocked = to),
        [MoneyUiUnlocked] = new(data => data.MoneyUiUnlocked, (data, to) => data.MoneyUiUnlocked = to),
        [DailyTasksUnlocked] = new(data => data.DailyTasksUnlocked, (data, to) => data.DailyTasksUnlocked = to),
        [DailyRewardUnlocked] = new(data => data.DailyRewardUnlocked, (data, to) => data.DailyRewardUnlocked = to),
        [OffersPanelUnlocked] = new(data => data.OffersPanelUnlocked, (data, to) => data.OffersPanelUnlocked = to),
        [SecondFlightUnlocked] = new(data => data.SecondFlightUnlocked, (data, to) => data.SecondFlightUnlocked = to),
        [PromotionUnlocked] = new(data => data.PromotionUnlocked, (data, to) => data.PromotionUnlocked = to),
    }.ToFrozenDictionary();

    /// <summary>Every unlock key.</summary>
    public static IReadOnlyList<string> Keys => Fields.Keys;

    /// <summary>The saved number of a key; 0 for an unknown one.</summary>
    public static int Get(SaveData data, string key) => Fields.GetValueOrDefault(key)?.Get(data) ?? 0;

    /// <summary>Stores a key's number; an unknown key is ignored.</summary>
    public static void Set(SaveData data, string key, int value) => Fields.GetValueOrDefault(key)?.Set(data, value);

    /// <summary>
    /// Both delegates must name the same field, or a number stored under a key is not the one read
    /// back.
    /// </summary>
    sealed record Field(Func<SaveData, int> Get, Action<SaveData, int> Set);
}
