/*
 * Holds values in a fixed array used as a ring. Add writes at writeIndex and, once the ring is
 * full, overwrites the oldest value; the indexer turns a position into a slot, and enumeration
 * goes through it from oldest to latest. Through the untyped IList, values can be read by index,
 * while setting one is ignored and searching, copying or changing the list throws.
 */
using System.Collections;

namespace Tervani.Tester;

/// <summary>Keeps the latest values, up to a fixed number. Position 0 is the oldest; positions wrap around.</summary>
public class Buffer<T>(int size) : IReadOnlyList<T>, IList
{
    /// <summary>
    /// The size must be at least 1, since Add needs a slot and positions are taken modulo Length.
    /// </summary>
    readonly T[] slots = new T[size];
    int writeIndex;

    public int Length => slots.Length;

    public int Count { get; private set; }

    /// <summary>Outlives <see cref="Clear"/>.</summary>
    public T? LastAddedValue { get; private set; }

    /// <summary>
    /// Until the ring is full, position and slot are the same. After that the oldest value lies at
    /// writeIndex: with 4 slots and writeIndex 1, position 0 is slot 1 and position 3 is slot 0.
    /// The second modulo brings negative positions into range, so -1 is then the latest.
    /// </summary>
    public T this[int position] =>
        slots[((Count == Length ? position + writeIndex : position) % Length + Length) % Length];

    public void Add(T value)
    {
        slots[writeIndex] = LastAddedValue = value;
        (writeIndex, Count) = ((writeIndex + 1) % Length, Math.Min(Count + 1, Length));
    }

    public void Clear()
    {
        // Emptying the slots also lets go of the old values, which the array would otherwise keep
        // alive.
        Array.Clear(slots);
        (writeIndex, Count) = (0, 0);
    }

    public IEnumerator<T> GetEnumerator() => Enumerable.Range(0, Count).Select(at => this[at]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // To a view that takes any list it is one that can only be read.

    bool IList.IsFixedSize => true;
    bool IList.IsReadOnly => true;
    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => null!;

    object? IList.this[int index]
    {
        get => this[index];
        set { }
    }

    int IList.Add(object? value) => throw new NotSupportedException(
        "Please use a typed Add (this overload takes an object and is not implemented)");

    bool IList.Contains(object? value) => throw new NotSupportedException();
    int IList.IndexOf(object? value) => throw new NotSupportedException();
    void IList.Insert(int index, object? value) => throw new NotSupportedException();
    void IList.Remove(object? value) => throw new NotSupportedException();
    void IList.RemoveAt(int index) => throw new NotSupportedException();
    void ICollection.CopyTo(Array array, int index) => throw new NotSupportedException();
}
