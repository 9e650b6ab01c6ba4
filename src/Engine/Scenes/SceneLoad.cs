using System.Diagnostics;

namespace Engine;

/// <summary>One scene on its way in: files are decoded on a worker, objects are built a slice a frame.</summary>
public sealed class SceneLoad
{
    const float Decoded = 0.3f;
    const float Ready = 0.9f;

    static readonly TimeSpan Slice = TimeSpan.FromMilliseconds(6);

    readonly Task decoding = Task.CompletedTask;
    readonly IEnumerator<float>? building;
    float progress;

    internal SceneLoad(string name, LoadMode mode)
    {
        Scene = new Scene(name);
        Mode = mode;
        var options = World.Current.Options;
        if (!options.Content.Scenes.TryGetValue(name, out var source))
        {
            EngineLog.Error($"There is no scene called '{name}'.");
            IsDone = HasFailed = true;
            return;
        }

        // A job even when there is nothing left to decode: the first load must take as many frames as a later one.
        decoding = Jobs.Run(() =>
        {
            if (source.ClaimRehearsal()) ContentCheck.Rehearse(options, source);
        });
        building = new ObjectReader(source, Problems.Logged).ReadScene(Scene).GetEnumerator();
    }

    /// <summary>Its objects are inactive until the load is done.</summary>
    public Scene Scene { get; }

    public LoadMode Mode { get; }

    /// <summary>Climbs to 0.9, stays there while activation is held back, and is 1 when done.</summary>
    public float Progress => IsDone ? 1 : progress;

    /// <summary>Set it to false to hold the scene back when it is ready.</summary>
    public bool AllowActivation { get; set; } = true;

    public bool IsReady => progress >= Ready;

    /// <summary>Whether the load is over: activated, failed or abandoned.</summary>
    public bool IsDone { get; internal set; }

    public bool HasFailed { get; private set; }

    /// <summary>Gives up a load that has not been activated; none of its objects is ever created.</summary>
    public void Abandon()
    {
        if (IsDone) return;
        IsDone = HasFailed = true;
        progress = 0;
        Scene.Holder.Destroy();
    }

    internal void Build()
    {
        if (IsDone || IsReady || !decoding.IsCompleted) return;
        try
        {
            // A stepped world builds one root a frame, since equal runs must not depend on the machine's speed.
            var began = Stopwatch.GetTimestamp();
            do progress = building!.MoveNext() ? float.Lerp(Decoded, Ready - 0.05f, building.Current) : Ready;
            while (!IsReady && !World.Current.Options.IsStepped && Stopwatch.GetElapsedTime(began) < Slice);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure, $"The scene '{Scene.Name}' could not be built");
            Abandon();
        }
    }
}
