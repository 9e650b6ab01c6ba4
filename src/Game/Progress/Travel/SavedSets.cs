namespace Sunmerra.Progress;

/// <summary>The saved record keeps its sets as ascending lists.</summary>
static class SavedSets
{
    /// <summary>False when the value was there already.</summary>
    public static bool AddSorted(this List<int> set, int value)
    {
        if (set.Contains(value))
            return false;
        set.Add(value);
        set.Sort();
        return true;
    }
}
