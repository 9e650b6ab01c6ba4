namespace Engine.Timelines;

/// <summary>What happens when in a cinematic. A <see cref="Director"/> plays it on the objects of a scene.</summary>
public sealed class Timeline : Asset
{
    /// <summary>A timeline whose tracks and cues come before its own.</summary>
    [Authored] public Timeline? BasedOn { get; set; }

    /// <summary>Seconds; unless given, those of the timeline that it is based on.</summary>
    [Authored(Min = 0)] public float Duration { get => field > 0 ? field : BasedOn?.Duration ?? 0; set; }

    /// <summary>Applied in this order, so a camera is aimed after what it looks at has moved.</summary>
    [Authored] public List<Track> Tracks { get; set; } = [];

    /// <summary>Seconds at which the director's signals are raised, by their names.</summary>
    [Authored] public Dictionary<string, float[]> Cues { get; set; } = [];

    /// <summary>What it is based on, from the ground up, and last itself.</summary>
    internal Timeline[] Layers => field ??= [.. BasedOn?.Layers ?? [], this];

    public override void Check(Problems problems)
    {
        foreach (var track in Tracks.Where(track => !track.IsInOrder))
            problems.Add(
                nameof(Tracks), $"the keys of a track on \"{track.Target}\" are not in the order of their times");
    }
}
