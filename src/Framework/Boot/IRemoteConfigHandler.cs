namespace Tervani;

/// <summary>Brings remote configuration in at the start. The section "servicesFacade" names the one to use.</summary>
public interface IRemoteConfigHandler
{
    /// <summary>Whether it can tell when the configuration has arrived, so that the services may wait for it.</summary>
    bool IsAwaitable { get; }

    /// <summary>Begins to fetch. A callback is called once, on the main thread, however the fetch ends.</summary>
    void Initialize(Action? configDownloaded);

    void Deinitialize(Action finished);
}
