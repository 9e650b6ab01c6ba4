namespace Tervani;

/// <summary>Something that is started and stopped.</summary>
public interface ICoreServiceBase
{
    bool IsInitialized { get; }

    void Initialize();

    void Deinitialize();
}

/// <summary>A service: found by type, made without arguments, started in the order that its class declares.</summary>
public interface ICoreService : ICoreServiceBase;

/// <summary>A service whose start and stop take time. It reports both on the main thread.</summary>
public interface IAsyncCoreService : ICoreService
{
    event Action? WillInitialize;

    event Action? InitializationSucceeded;

    event Action? InitializationFailed;

    event Action? WillDeinitialize;

    event Action? Deinitialized;
}
