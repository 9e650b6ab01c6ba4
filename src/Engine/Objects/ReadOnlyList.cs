using System.Collections;

namespace Engine;

/// <summary>A view of a list that cannot change it and that <c>foreach</c> walks without allocating.</summary>
public readonly struct ReadOnlyList<T>(List<T> list) : IReadOnlyList<T>
{
    public int Count => list.Count;

    public T this[int index] => list[index];

    public List<T>.Enumerator GetEnumerator() => list.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => list.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => list.GetEnumerator();
}
