using Sunmerra.Core;

namespace Sunmerra.Care;

/// <summary>What passengers lose or leave behind. Only the first three have a line, and only they are chosen.</summary>
public enum ELostItemType { Phone, Passport, Wallet, Bag, Book, Coin, Glasses }

/// <summary>One thing that can be lost.</summary>
[Authored]
public sealed class LostItemDefinition
{
    public ELostItemType ItemType { get; init; }

    /// <summary>
    /// The thing, with a <see cref="LostItemHoldable"/>, a <see cref="ForgottenItemCollectable"/> or both.
    /// </summary>
    public Template? ItemPrefab { get; init; }

    /// <summary>What the task's row calls it.</summary>
    public string DisplayName { get; init; } = "";
}

/// <summary>The things that can be lost.</summary>
public sealed class LostItemDatabaseSo : Asset
{
    [Authored] public List<LostItemDefinition> Entries { get; init; } = [];

    IEnumerable<LostItemDefinition> Eligible =>
        Entries.Where(entry => entry.ItemPrefab is not null && IsVoicedType(entry.ItemType));

    /// <summary>The shipped one, for tasks that name none.</summary>
    public static LostItemDatabaseSo? Resolve() => Content.FindAsset<LostItemDatabaseSo>("LostItemDatabase");

    /// <summary>How its owner says that it is gone.</summary>
    public static ENpcSoundType ResolveLostLine(ELostItemType type) => type switch
    {
        ELostItemType.Passport => ENpcSoundType.LostPassport,
        ELostItemType.Wallet => ENpcSoundType.LostWallet,
        _ => ENpcSoundType.LostPhone,
    };

    public static bool IsVoicedType(ELostItemType type) => type <= ELostItemType.Wallet;

    /// <summary>Any one entry, each as likely as the next; none when none can be chosen.</summary>
    public LostItemDefinition? PickRandom() =>
        Eligible.ToList() is { Count: > 0 } entries ? Chance.Pick(entries) : null;

    /// <summary>Up to so many entries of different types, in a random order.</summary>
    public List<LostItemDefinition> PickRandomUnique(int count)
    {
        var entries = Eligible.DistinctBy(entry => entry.ItemType).ToList();
        Chance.Shuffle(entries);
        return [.. entries.Take(count)];
    }
}
