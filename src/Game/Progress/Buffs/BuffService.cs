using BuffTable =
    System.Collections.Generic.IReadOnlyDictionary<Sunmerra.Progress.BuffType, Sunmerra.Progress.BuffTotals>;

namespace Sunmerra.Progress;

/// <summary>Collects the buffs of all sources (outfit, celebrity flight, boost) and applies their sum.</summary>
public static class BuffService
{
    /// <summary>Raised when the sum of the buffs may have changed.</summary>
    public static event Action OnBuffsChanged
    {
        add => Current.Changed += value;
        remove => Current.Changed -= value;
    }

    static State Current => World.Local<State>();

    /// <summary>Registers or replaces an owner's buffs. An empty table removes them.</summary>
    public static void SetSource(object owner, BuffTable table)
    {
        if (table.Count == 0)
        {
            RemoveSource(owner);
            return;
        }

        var isUnchanged = Current.Sources.TryGetValue(owner, out var before) && AreEqual(before, table);
        Current.Sources[owner] = table;
        if (!isUnchanged)
            Current.Changed?.Invoke();
    }

    /// <summary>Takes an owner's buffs away.</summary>
    public static void RemoveSource(object owner)
    {
        if (Current.Sources.Remove(owner))
            Current.Changed?.Invoke();
    }

    /// <summary>The summed share of a type; 1 means +100 %.</summary>
    public static float GetPercent(BuffType type) => Combine(type).Percent;

    /// <summary>What a base value comes to under all buffs of a type.</summary>
    public static float Apply(BuffType type, float baseValue) => Combine(type).Apply(baseValue);

    static BuffTotals Combine(BuffType type)
    {
        var sum = BuffTotals.Identity;
        foreach (var table in Current.Sources.Values)
            sum = sum.With(table.GetValueOrDefault(type, BuffTotals.Identity));
        return sum;
    }

    static bool AreEqual(BuffTable first, BuffTable second) =>
        first.Count == second.Count
        && first.All(entry => second.TryGetValue(entry.Key, out var other) && entry.Value.IsCloseTo(other));

    sealed class State
    {
        public Dictionary<object, BuffTable> Sources { get; } = new(ReferenceEqualityComparer.Instance);

        public Action? Changed { get; set; }
    }

    // Nothing here calls what follows.

    /// <summary>The product of a type's multipliers.</summary>
    public static float GetMultiplier(BuffType type) => Combine(type).Multiplier;

    /// <summary>The sum of a type's flat amounts.</summary>
    public static float GetFlat(BuffType type) => Combine(type).Flat;
}
