namespace Tervani;

/// <summary>Crosses between the main thread, which is the world's, and the workers that it has started.</summary>
public static class ThreadUtility
{
    /// <summary>What is added here runs once, at the next drain, even if it is added on the main thread.</summary>
    public static event Action AwaitingCallbacks
    {
        add => Queue.Add(value);
        remove => Queue.Remove(value);
    }

    public static bool IsMainThread => World.CurrentOrNone is not null;

    static MainThreadQueue Queue => Surroundings.Current.Queue;

    /// <summary>On the main thread, runs a callback at once; from any other, in the next frame.</summary>
    public static void ExecuteOnMainThread(Action? callback)
    {
        if (callback is null) return;
        if (!IsMainThread)
        {
            Queue.Add(callback);
            return;
        }
        if (!Queue.WasDrained)
            Log.Warning($"The main thread dispatcher was never called. Invoke {nameof(InvokeAwaitingCallbacks)} every "
                + $"frame or install the {nameof(FrameHostService)}.");
        callback();
    }

    /// <summary>Runs what waits for the main thread. The frame host does so once a frame.</summary>
    public static void InvokeAwaitingCallbacks() => Queue.Drain();

    /// <summary>Runs a method on a worker and then the callback, there too. A failure is logged.</summary>
    public static Task RunMethodInThread(Action targetMethod, Action? callback = null) =>
        RunLogged(targetMethod.Method.Name, targetMethod, callback);

    static Task RunLogged(string name, Action work, Action? callback)
    {
        Log.Prepare();
        return Jobs.Run(() =>
        {
            var result = "Success";
            Log.InfoFormat("[Thread / {0}] Started", name);
            try { work(); }
            catch (OperationCanceledException) { result = "Async task cancelled."; }
            catch (Exception failure)
            {
                Log.ErrorFormat("Exception while executing thread:\n{0}", failure);
                result = "Unexpected error";
            }
            Log.InfoFormat("[Thread / {0}] Result: {1}", name, result);
            callback?.Invoke();
        });
    }

    // Nothing here calls what follows.

    /// <summary>The same for a method that returns a task, which the worker waits for.</summary>
    public static Task RunMethodInThreadAsync(Func<Task> targetMethod, Action? callback = null) =>
        RunLogged(targetMethod.Method.Name, () => targetMethod().GetAwaiter().GetResult(), callback);
}
