namespace Engine;

/// <summary>A result that somebody else will bring. Waiters resume in the next frame, never inside the call.</summary>
public class Promise<T>
{
    int fulfilledIn;

    public bool IsFulfilled { get; private set; }

    /// <summary>The result, once there is one.</summary>
    public T? Result { get; private set; }

    /// <summary>Brings the result. Only the first call counts; later ones return false.</summary>
    public bool Fulfil(T result)
    {
        if (IsFulfilled) return false;
        (IsFulfilled, Result, fulfilledIn) = (true, result, Clock.Frame);
        return true;
    }

    /// <summary>Waits for the result; if it is there already, not at all.</summary>
    public async Task<T> Wait(CancellationToken owner)
    {
        if (!IsFulfilled) await Engine.Wait.Until(() => IsFulfilled && Clock.Frame > fulfilledIn, owner);
        return Result!;
    }
}

/// <summary>A <see cref="Promise{T}"/> that only says "done".</summary>
public sealed class Promise : Promise<bool>
{
    /// <inheritdoc cref="Promise{T}.Fulfil"/>
    public bool Fulfil() => Fulfil(true);
}
