/*
 * Keeps the items in a linked list, so that adding and taking at the ends is constant work, while
 * a search or removal by value walks from the front.
 */
using System.Collections;

namespace Tervani.Worker;

/// <summary>A queue from whose middle items can be taken too.</summary>
public sealed class ManagedQueue<T> : IReadOnlyCollection<T>
{
    readonly LinkedList<T> items = [];

    public int Count => items.Count;

    public void Enqueue(T item) => items.AddLast(item);

    /// <inheritdoc cref="Peek"/>
    public T Dequeue()
    {
        var first = Peek();
        items.RemoveFirst();
        return first;
    }

    /// <exception cref="InvalidOperationException">It is empty.</exception>
    public T Peek() => items.First();

    public bool Contains(T item) => items.Contains(item);

    /// <summary>
    /// Takes out only the first equal item, and returns false if there is none.
    /// </summary>
    public bool Remove(T item) => items.Remove(item);

    public void RemoveAllMatching(Func<T, bool> matches)
    {
        // The matches are copied first, because a linked list must not change while it is
        // enumerated.
        foreach (var item in items.Where(matches).ToList()) items.Remove(item);
    }

    public void Clear() => items.Clear();

    public IEnumerator<T> GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
