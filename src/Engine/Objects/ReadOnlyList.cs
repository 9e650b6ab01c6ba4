using System.Collections;

namespace Engine;

/// <summary>A view of a list that cannot change it and that <c>foreach</c> walks without allocating.</summary>
public readonly struct ReadOnlyList<T>(List<T>? list) : IReadOnlyList<T>
{
    static readonly List<T> Empty = [];

    public int Count => Items.Count;

    // Written as [] or default, a view has no list behind it.
    List<T> Items => list ?? Empty;

    public T this[int index] => Items[index];

    public List<T>.Enumerator GetEnumerator() => Items.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
