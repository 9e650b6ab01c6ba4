using System.Collections;

namespace Tervani.Tester;

/// <summary>Keeps the latest values, up to a fixed number. Position 0 is the oldest; positions wrap around.</summary>
public class Buffer<T>(int size) : IReadOnlyList<T>
{
    readonly T[] slots = new T[size];
    int writeIndex;

    public int Length => slots.Length;

    public int Count { get; private set; }

    /// <summary>Outlives <see cref="Clear"/>.</summary>
    public T? LastAddedValue { get; private set; }

    public T this[int position] =>
        slots[((Count == Length ? position + writeIndex : position) % Length + Length) % Length];

    public void Add(T value)
    {
        slots[writeIndex] = LastAddedValue = value;
        (writeIndex, Count) = ((writeIndex + 1) % Length, Math.Min(Count + 1, Length));
    }

    public void Clear()
    {
        Array.Clear(slots);
        (writeIndex, Count) = (0, 0);
    }

    public IEnumerator<T> GetEnumerator() => Enumerable.Range(0, Count).Select(at => this[at]).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
