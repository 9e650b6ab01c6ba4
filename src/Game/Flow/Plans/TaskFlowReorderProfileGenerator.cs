namespace Sunmerra.Flow;

/// <summary>Makes random orders of a window's slots. It lists all n! of them first, so keep windows small.</summary>
public static class TaskFlowReorderProfileGenerator
{
    /// <summary>So many orders, all different until every possible one has been used.</summary>
    public static string[][] GenerateSlotKeys(string[] movableKeys, int count)
    {
        if (movableKeys.Length == 0 || count < 1) return [];
        var orders = BuildUniquePermutations(movableKeys);
        Chance.Shuffle(orders);
        return [.. Enumerable.Range(0, count).Select(number => orders[number % orders.Count].ToArray())];
    }

    /// <summary>Every different order of the keys.</summary>
    public static List<string[]> BuildUniquePermutations(string[] keys)
    {
        var orders = new List<string[]>();
        Permute([.. keys], 0, orders);
        return [.. orders.DistinctBy(order => string.Join('|', order))];
    }

    static void Permute(string[] keys, int start, List<string[]> orders)
    {
        if (start == keys.Length) orders.Add([.. keys]);
        for (var other = start; other < keys.Length; other++)
        {
            (keys[start], keys[other]) = (keys[other], keys[start]);
            Permute(keys, start + 1, orders);
            (keys[start], keys[other]) = (keys[other], keys[start]);
        }
    }
}
