namespace Tervani.Tester;

/// <summary>A list that sheds its oldest entries a chunk at a time, since each removal moves all the others.</summary>
/// <param name="capacity">How many it keeps at least; below 1 there is no limit.</param>
/// <param name="removeOverlap">How many go at once.</param>
public class LimitedList<T>(int capacity, int removeOverlap)
{
    public List<T> List { get; } = [];

    public int Count => List.Count;

    public void Add(T toAdd)
    {
        List.Add(toAdd);
        if (capacity >= 1 && removeOverlap > 0 && Count > capacity + removeOverlap)
            List.RemoveRange(0, removeOverlap);
    }

    public void Clear() => List.Clear();
}
