namespace Engine.Timelines;

/// <summary>What happens when in a cinematic. A <see cref="Director"/> plays it on the objects of a scene.</summary>
public sealed class Timeline : Asset
{
    /// <summary>Seconds.</summary>
    [Authored(Min = 0)] public float Duration { get; set; }

    /// <summary>Applied in this order, so a camera is aimed after what it looks at has moved.</summary>
    [Authored] public List<Track> Tracks { get; set; } = [];

    /// <summary>Seconds at which the director's signals are raised, by their names.</summary>
    [Authored] public Dictionary<string, float[]> Cues { get; set; } = [];

    /// <inheritdoc/>
    public override void Check(Problems problems)
    {
        foreach (var track in Tracks.Where(track => !track.IsInOrder))
            problems.Add(
                nameof(Tracks), $"the keys of a track on \"{track.Target}\" are not in the order of their times");
    }
}
