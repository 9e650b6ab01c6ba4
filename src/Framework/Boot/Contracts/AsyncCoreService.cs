namespace Tervani;

/// <summary>A service that says by a callback when it has started or stopped. The next one waits for that.</summary>
public abstract class AsyncCoreService : IAsyncCoreService
{
    public event Action? WillInitialize, InitializationSucceeded, InitializationFailed, WillDeinitialize, Deinitialized;

    public bool IsInitialized { get; private set; }

    void ICoreServiceBase.Initialize()
    {
        if (!ServiceGuards.MayStart(this)) return;
        WillInitialize?.Invoke();
        var hasReported = false;
        Initialize(succeeded =>
        {
            if (hasReported)
            {
                Log.ErrorFormat("Service of type '{0}' reported the result of its start twice.", GetType());
                return;
            }
            (hasReported, IsInitialized) = (true, succeeded);
            (succeeded ? InitializationSucceeded : InitializationFailed)?.Invoke();
        });
    }

    void ICoreServiceBase.Deinitialize()
    {
        if (!ServiceGuards.MayStop(this))
        {
            Stopped();
            return;
        }
        WillDeinitialize?.Invoke();
        Deinitialize(Stopped);
    }

    /// <param name="finished">To be called once, on the main thread, with whether the service now runs.</param>
    protected abstract void Initialize(Action<bool> finished);

    protected abstract void Deinitialize(Action finished);

    void Stopped()
    {
        IsInitialized = false;
        Deinitialized?.Invoke();
    }
}
