/*
 * Forwards the events of a scene component to code outside the scene, and runs routines and
 * delayed callbacks on that component. Both delays pass through Delay and WaitOut into
 * StartRoutine, which wraps the routine to notice its end. For stopping, running maps an iterator
 * to its started routine, and waits maps a callback to its newest iterator. Routines start only
 * between Initialize and Deinitialize.
 */
namespace Tervani;

/// <inheritdoc cref="IFrameHostService"/>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService))]
public sealed class FrameHostService : CoreService, IFrameHostService
{
    readonly Dictionary<IEnumerator<Wait>, Routine> running = [];
    readonly Dictionary<Action, IEnumerator<Wait>> waits = [];
    FrameHostComponent? host;

    /// <summary>
    /// Also marks the queue as drained, so ExecuteOnMainThread stops warning.
    /// </summary>
    public FrameHostService() => ThreadUtility.InvokeAwaitingCallbacks();

    public event Action? FrameUpdate, LateFrameUpdate, ApplicationQuit, Disable;

    public event Action<bool>? ApplicationPause, ApplicationFocus;

    public void InvokeAfterRealtime(Action? callback, float time) => Delay(callback, time, () => Clock.UnscaledDelta);

    public void InvokeAfter(Action? callback, float time) => Delay(callback, time, () => Clock.Delta);

    public void CancelInvokeAfter(Action callback)
    {
        if (waits.Remove(callback, out var wait)) StopRoutine(wait);
        else Log.Warning("Could not find delegate. Impossible to cancel invokation.");
    }

    public Routine? StartRoutine(IEnumerator<Wait> routine, Action<IEnumerator<Wait>>? onFinished = null)
    {
        if (!host.IsAlive()) return null;
        var started = host.Run(RunToTheEnd());
        // If the routine ended within Run, its own Remove is already past, and an entry made now
        // would stay behind.
        if (started.IsRunning) running[routine] = started;
        return started;

        IEnumerator<Wait> RunToTheEnd()
        {
            yield return Wait.For(routine);
            running.Remove(routine);
            onFinished?.Invoke(routine);
        }
    }

    public void StopRoutine(IEnumerator<Wait> routine)
    {
        if (running.Remove(routine, out var started)) started.Stop();
    }

    protected override void Initialize()
    {
        host = new SceneObject("Frame Host", Core.Scene).Add<FrameHostComponent>();
        host.Stepped += () => FrameUpdate?.Invoke();
        host.SteppedLate += () => LateFrameUpdate?.Invoke();
        host.PauseChanged += isPaused => ApplicationPause?.Invoke(isPaused);
        host.FocusChanged += hasFocus => ApplicationFocus?.Invoke(hasFocus);
        host.Quitting += () => ApplicationQuit?.Invoke();
        host.Disabled += () => Disable?.Invoke();
    }

    protected override void Deinitialize()
    {
        running.Clear();
        if (!host.IsAlive()) return;
        host.Enabled = false;
        host.Object.Destroy();
        host = null;
    }

    void Delay(Action? callback, float seconds, Func<float> frameSeconds)
    {
        if (callback is null) return;
        StartRoutine(waits[callback] = WaitOut(seconds, frameSeconds), wait =>
        {
            // An older wait for the same callback must leave a newer one's entry alone. Removal
            // comes before the call, so a callback that schedules itself again stays cancellable.
            if (waits.GetValueOrDefault(callback) == wait) waits.Remove(callback);
            callback();
        });
    }

    /// <summary>
    /// Yields at least once, even for zero seconds. Waiting 0.05 s at 0.02 s a frame sums to 0.02,
    /// 0.04, 0.06: three yields.
    /// </summary>
    static IEnumerator<Wait> WaitOut(float seconds, Func<float> frameSeconds)
    {
        var passed = 0.0;
        do
        {
            passed += frameSeconds();
            yield return Wait.NextFrame();
        } while (passed < seconds);
    }
}
