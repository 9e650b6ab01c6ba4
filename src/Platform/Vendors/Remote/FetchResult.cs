namespace Platform.Vendors;

/// <summary>What a fetch or an update of remote values hands over the bridge.</summary>
/// <param name="Fetched">False when the values are those of an earlier fetch.</param>
/// <param name="Changed">After a fetch all values, since the client starts afresh from them.</param>
/// <param name="Removed">The keys that an update takes away.</param>
public sealed record FetchResult(bool Fetched, List<KeyValuePair<string, string>> Changed, List<string>? Removed)
{
    public NativeList<KeyValuePair<string, string>> GetChangedEntries() => new(Changed);

    public NativeList<string>? GetRemovedEntries() => Removed is null ? null : new(Removed);
}

/// <summary>A list as the phone's side has it.</summary>
public sealed class NativeList<T>(List<T> items)
{
    public int Size() => items.Count;

    public T Get(int index) => items[index];
}
