using Engine.Sound;

namespace Engine.Timelines;

/// <summary>Plays a <see cref="Timelines.Timeline"/> on the objects below it, on the game's clock.</summary>
public sealed class Director : Component
{
    /// <summary>Earlier than any cue, so that one at 0 is heard.</summary>
    const float BeforeStart = -1;

    /// <summary>Whether it plays from its start on.</summary>
    [Authored] bool playOnStart = true;

    /// <summary>Names that <see cref="Bind"/> will give an object before it plays.</summary>
    [Authored] string[] boundLater = [];

    /// <summary>Whether tracks are applied again once figures are posed, so that props keep up with hands.</summary>
    [Authored] bool followsFigures;

    /// <summary>What the timeline's cues call, by name.</summary>
    [Authored] Dictionary<string, Signal> signals = [];

    readonly Dictionary<string, SceneObject> found = [];
    readonly List<SoundSource> sounds = [];
    float appliedTime = BeforeStart;

    /// <summary>What it plays; can be replaced between two runs.</summary>
    [Authored] public Timeline Timeline { get; set; } = null!;

    /// <summary>Raised at the timeline's end, and by <see cref="Stop"/> while it plays.</summary>
    [Authored] public Signal Stopped { get; } = new();

    /// <summary>Seconds into the timeline. Setting it jumps, without raising the cues in between.</summary>
    public float Time
    {
        get;
        set => field = Math.Clamp(value, 0, Timeline.Duration);
    }

    /// <summary>Whether its time runs.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Plays from <see cref="Time"/> on or, after the end, anew.</summary>
    public void Play()
    {
        if (IsPlaying) return;
        if (Time >= Timeline.Duration) Time = 0;
        (IsPlaying, appliedTime) = (true, BeforeStart);
        Evaluate();
        if (Time == 0) RaiseCues(BeforeStart, 0);
    }

    /// <summary>Stops, falls silent and winds back; the objects stay as they are.</summary>
    public void Stop()
    {
        if (!IsPlaying) return;
        (IsPlaying, Time) = (false, 0);
        sounds.ForEach(sound => sound.Stop());
        Stopped.Raise();
    }

    /// <summary>Puts all objects into their state at <see cref="Time"/>.</summary>
    public void Evaluate()
    {
        foreach (var layer in Timeline.Layers)
            foreach (var track in layer.Tracks)
                track.Apply(this, appliedTime, Time);
        appliedTime = Time;
    }

    /// <summary>Gives a track's name another object.</summary>
    public void Bind(string name, SceneObject target) => found[name] = target;

    /// <summary>The object that a track's name stands for; "Body/hand_l" is one anywhere below "Body".</summary>
    public SceneObject Find(string name) => found.TryGetValue(name, out var known) && known.IsAlive()
        ? known
        : found[name] = Search(name) ?? throw new InvalidOperationException($"{Object.Name} directs no \"{name}\".");

    public override void Check(Problems problems)
    {
        if (Timeline is null) return;
        var needs = Timeline.Layers.SelectMany(layer => layer.Tracks).SelectMany(track => track.Needs);
        foreach (var name in needs.Where(name => !boundLater.Contains(name.Split('/')[0]) && Search(name) is null))
            problems.Add(nameof(Timeline), $"the timeline needs an object called \"{name}\"");
        foreach (var cue in Timeline.Layers.SelectMany(layer => layer.Cues.Keys).Except(signals.Keys))
            problems.Add(nameof(signals), $"the timeline's cue \"{cue}\" has no signal");
    }

    /// <summary>Starts a sound that <see cref="Stop"/> cuts short. At the timeline's own end it plays out.</summary>
    internal void Sound(SoundSource source)
    {
        sounds.RemoveAll(sound => !sound.IsPlaying);
        sounds.Add(source);
        source.Play();
    }

    protected override void OnStart()
    {
        if (playOnStart) Play();
    }

    protected override void Step()
    {
        if (!IsPlaying) return;

        var before = Time;
        Time += Clock.Delta;
        Evaluate();
        RaiseCues(before, Time);
        if (!IsPlaying || Time < Timeline.Duration) return;

        IsPlaying = false;
        Stopped.Raise();
    }

    protected override void LateStep()
    {
        if (followsFigures && IsPlaying) Evaluate();
    }

    SceneObject? Search(string name) => name.Split('/') is [var whole, var part]
        ? (found.GetValueOrDefault(whole) ?? Search(whole))?.FindDeep(part)
        : Object.FindDeep(name);

    void RaiseCues(float after, float upTo)
    {
        foreach (var layer in Timeline.Layers)
            foreach (var (name, times) in layer.Cues)
                foreach (var time in times)
                    if (IsPlaying && time > after && time <= upTo) signals.GetValueOrDefault(name)?.Raise();
    }
}
