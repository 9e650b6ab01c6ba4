namespace Tervani;

/// <summary>Lends the engine's frames, routines and application events to code that is no component.</summary>
[ServiceIdentifyingType]
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/frameHostServiceType", "Tervani.FrameHostService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
[FormerlyKnownAs("Tervani.IFrameHostModule")]
public interface IFrameHostService : ICoreService
{
    /// <summary>
    /// Raised every frame, before the main-thread queue is drained; not while the world is suspended.
    /// </summary>
    event Action? FrameUpdate;

    event Action? LateFrameUpdate;

    event Action<bool>? ApplicationPause;

    event Action<bool>? ApplicationFocus;

    event Action? ApplicationQuit;

    /// <summary>Raised when the host itself ends.</summary>
    event Action? Disable;

    /// <summary>Calls back in the frame after so many seconds have passed, whatever the time scale.</summary>
    void InvokeAfterRealtime(Action? callback, float time);

    /// <summary>Calls back in the frame after so many seconds of game time have passed.</summary>
    void InvokeAfter(Action? callback, float time);

    /// <summary>Cancels the latest wait for this callback.</summary>
    void CancelInvokeAfter(Action callback);

    /// <summary>
    /// Null if the host is not running. A routine that is stopped never reports that it has finished.
    /// </summary>
    Routine? StartRoutine(IEnumerator<Wait> routine, Action<IEnumerator<Wait>>? onFinished = null);

    void StopRoutine(IEnumerator<Wait> routine);
}
