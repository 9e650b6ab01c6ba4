using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>What every satisfaction type is worth, and how it is shown.</summary>
public sealed class SatisfactionSettings : Asset
{
    /// <summary>The share of its points that a missed result costs, where nothing else is said.</summary>
    public const float DefaultMissMultiplier = 0.5f;

    /// <summary>An entry for every type that is scored.</summary>
    [Authored] public Dictionary<SatisfactionType, SatisfactionEntry> SatisfactionValues { get; init; } = [];

    /// <summary>The types that must have an entry.</summary>
    public static IEnumerable<SatisfactionType> ScoredTypes =>
        Enum.GetValues<SatisfactionType>().Where(type => type != SatisfactionType.Others && !type.IsReservedSlot());

    /// <summary>The points of one result.</summary>
    public int GetSatisfactionValue(SatisfactionType type)
    {
        if (type == SatisfactionType.Others)
            return 0;
        if (SatisfactionValues.TryGetValue(type, out var entry))
            return entry.Value;

        Log.Warning($"Satisfaction value for {type} not found in settings! Returning 0.");
        return 0;
    }

    /// <summary>The share of its points that a missed result costs.</summary>
    public float GetMissMultiplier(SatisfactionType type) =>
        Maths.Clamp01(SatisfactionValues.GetValueOrDefault(type)?.MissMultiplier ?? DefaultMissMultiplier);

    /// <summary>The points that a missed result costs: its share, rounded up.</summary>
    public int GetMissPenaltyMagnitude(SatisfactionType type) =>
        (int)MathF.Ceiling(GetMissMultiplier(type) * Math.Abs(GetSatisfactionValue(type)));

    /// <summary>A type's icon, if it has one.</summary>
    public Sprite? GetSatisfactionIcon(SatisfactionType type) => SatisfactionValues.GetValueOrDefault(type)?.Icon;

    /// <summary>What the player reads for a type, if it has a name.</summary>
    public string? GetSatisfactionDisplayName(SatisfactionType type) =>
        SatisfactionValues.GetValueOrDefault(type)?.DisplayName is { } name && !string.IsNullOrWhiteSpace(name)
            ? name
            : null;

    // A gap in this table fails silently in play: the work is done, and the tip never moves.
    public override void Check(Problems problems)
    {
        foreach (var type in ScoredTypes)
        {
            if (!SatisfactionValues.ContainsKey(type) || GetMissPenaltyMagnitude(type) == 0)
                problems.Add($"{type}", "needs points and a miss multiplier above 0");
            else if (GetSatisfactionIcon(type) is null || GetSatisfactionDisplayName(type) is null)
                problems.Add($"{type}", "needs an icon and a display name");
        }
    }

    /// <summary>Worth and look of one type.</summary>
    public sealed class SatisfactionEntry
    {
        /// <summary>Points for one result.</summary>
        [Authored] public int Value { get; init; }

        /// <summary>The share of the points that a miss costs.</summary>
        [Authored(Min = 0, Max = 1)] public float MissMultiplier { get; init; } = DefaultMissMultiplier;

        /// <summary>The icon of its row at the level end.</summary>
        [Authored] public Sprite? Icon { get; init; }

        /// <summary>The name of that row.</summary>
        [Authored] public string DisplayName { get; init; } = "";
    }
}
