using System.Diagnostics.CodeAnalysis;
using Engine.Interface;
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

    /// <summary>A picture of it. The game shows the one icon that all lost things share.</summary>
    public Sprite? HudIcon { get; init; }

    /// <summary>Its line. The game goes by <see cref="LostItemDatabaseSo.ResolveLostLine"/>.</summary>
    public ENpcSoundType LostLine { get; init; } = ENpcSoundType.LostPhone;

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

    /// <summary>Whether a thing can also be left behind and gathered.</summary>
    public static bool HasForgottenItemCollectable(Template? template) =>
        template?.Root.GetInChildren<ForgottenItemCollectable>(includeInactive: true) is not null;

    /// <summary>Any one entry that can be chosen, each as likely as the next.</summary>
    public bool TryGetRandomDefinition([NotNullWhen(true)] out LostItemDefinition? definition) =>
        (definition = Eligible.ToList() is [_, ..] entries ? Chance.Pick(entries) : null) is not null;

    /// <summary>Fills a list with up to so many entries of different types, in a random order.</summary>
    public bool TryGetRandomUniqueDefinitions(int count, List<LostItemDefinition> results, bool requireCollectable)
    {
        var entries = Eligible.Where(entry => !requireCollectable || HasForgottenItemCollectable(entry.ItemPrefab))
            .DistinctBy(entry => entry.ItemType).ToList();
        Chance.Shuffle(entries);
        results.Clear();
        results.AddRange(entries.Take(count));
        return results.Count > 0;
    }

    // Nothing here calls what follows.

    /// <summary>The entry of a type; of two, the later.</summary>
    public bool TryGetDefinition(ELostItemType type, [NotNullWhen(true)] out LostItemDefinition? definition) =>
        (definition = Entries.FindLast(entry => entry.ItemType == type)) is not null;
}
