namespace Tervani;

/// <summary>Counts nested users of something. It is no lock between threads.</summary>
public sealed class Semaphore
{
    /// <summary>Raised for the first user, and after the last.</summary>
    public event Action? Locked, Unlocked;

    public int Value { get; private set; }

    public bool IsLocked => Value != 0;

    public bool IsUnlocked => Value == 0;

    public void Raise()
    {
        if (Value++ == 0) Locked?.Invoke();
    }

    public void Release()
    {
        if (IsUnlocked)
            Exceptions.Throw(new InvalidOperationException("Semaphore exception: Value is 0 when trying to release"));
        else if (--Value == 0) Unlocked?.Invoke();
    }
}
