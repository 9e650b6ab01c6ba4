namespace Tervani;

/// <summary>Hands out elements, and keeps those that come back for the next time.</summary>
public abstract class BaseObjectPool<T> where T : class
{
    readonly Stack<T> stack = [];
    readonly List<T> objectsInUse = [];

    public int Count => Active + Inactive;

    public int Active => objectsInUse.Count;

    public int Inactive => stack.Count;

    /// <summary>How many are kept; 0 for all.</summary>
    public uint MaximumInactiveElements { get; set; }

    public T Get()
    {
        T? element;
        while (stack.TryPop(out element) && !Exists(element)) { }
        objectsInUse.Add(element ??= CreateElement());
        OnObjectTaken(element);
        return element;
    }

    /// <summary>Takes an element back; one that is not in use is ignored.</summary>
    public void Release(T element)
    {
        if (!objectsInUse.Remove(element)) return;
        var isKept = Exists(element) && (MaximumInactiveElements == 0 || Inactive < MaximumInactiveElements);
        if (isKept) stack.Push(element);
        OnObjectReturned(element);
        if (!isKept) DestroyElement(element);
    }

    /// <summary>Destroys the elements that are not in use.</summary>
    public void Clear()
    {
        while (stack.TryPop(out var element)) DestroyElement(element);
    }

    protected abstract T CreateElement();

    protected abstract void DestroyElement(T element);

    protected virtual void OnObjectTaken(T element) { }

    protected virtual void OnObjectReturned(T element) { }

    static bool Exists(T element) => element is not Entity entity || entity.IsAlive();

    // Nothing here calls what follows.

    /// <summary>Makes elements until so many lie ready.</summary>
    public void Populate(int size)
    {
        while (Inactive < size) stack.Push(CreateElement());
    }
}
