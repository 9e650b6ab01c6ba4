namespace Engine.Picture;

/// <summary>
/// Divides a shadow map into upright strips and knows in which of them something has changed, so that a trolley that
/// rolls does not have the whole cabin drawn anew.
/// </summary>
public sealed class ShadowStrips
{
    /// <summary>How many there are.</summary>
    public const int Count = 16;

    readonly int[] present = new int[Count];
    readonly int?[] drawn = new int?[Count];
    Matrix4x4 sunView;

    /// <summary>Takes the next neighbouring strips that need drawing, which count as drawn from now on.</summary>
    public bool TryTakeStale(out int first, out int end)
    {
        first = 0;
        while (first < Count && drawn[first] == present[first]) first++;
        for (end = first; end < Count && drawn[end] != present[end]; end++) drawn[end] = present[end];
        return first < Count;
    }

    /// <summary>Makes all stale: the map is new, or something was left out of it.</summary>
    public void Forget() => Array.Clear(drawn);

    internal void Begin(in Matrix4x4 viewProjection)
    {
        sunView = viewProjection;
        Array.Fill(present, viewProjection.GetHashCode());
    }

    /// <summary>Takes note of a thing, in any order, by a number that changes when its shadow does.</summary>
    internal void Add(in Bounds box, int fingerprint)
    {
        var seen = box.Transformed(sunView);
        for (var strip = StripAt(seen.Min.X); strip <= StripAt(seen.Max.X); strip++) present[strip] += fingerprint;
    }

    static int StripAt(float x) => Math.Clamp((int)((x + 1) / 2 * Count), 0, Count - 1);
}
