namespace Tervani;

/// <summary>What a routine yields to wait for something that the engine is doing, and hear of its progress.</summary>
public sealed class OperationWait(Func<bool> isDone, Func<float> progress)
{
    float reported;

    public event Action<float>? ProgressChangedTo;

    public static implicit operator Wait(OperationWait operation) => Wait.Until(operation.IsOver);

    /// <summary>Lets async code wait for it too.</summary>
    public Wait.Awaiter GetAwaiter() => Wait.Until(IsOver, World.Current.Lifetime);

    bool IsOver()
    {
        var now = progress();
        if (now != reported) ProgressChangedTo?.Invoke(reported = now);
        return isDone();
    }

    // Nothing here calls what follows.

    /// <summary>Begins to load a scene.</summary>
    public static OperationWait WaitForSceneLoad(string scene, LoadMode mode = LoadMode.Single)
    {
        var load = Scenes.Load(scene, mode);
        return new OperationWait(() => load.IsDone, () => load.Progress);
    }

    /// <summary>Begins to unload a scene.</summary>
    public static OperationWait WaitForSceneUnload(Scene scene)
    {
        var unloading = Scenes.Unload(scene);
        return new OperationWait(() => unloading.IsCompleted, () => unloading.IsCompleted ? 1 : 0);
    }
}
