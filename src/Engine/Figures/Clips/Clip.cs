namespace Engine.Figures;

/// <summary>A movement of the whole skeleton or of a part of it. Shared, so it never changes.</summary>
public sealed class Clip
{
    readonly int[] channels;
    readonly Vector4[] frames;

    /// <param name="channels">The channels of a <see cref="Pose"/> that it moves.</param>
    /// <param name="frames">Their values, frame after frame, evenly from the first moment to the last.</param>
    internal Clip(int[] channels, Vector4[] frames) => (this.channels, this.frames) = (channels, frames);

    /// <summary>Its name in the file.</summary>
    public required string Name { get; init; }

    /// <summary>Seconds.</summary>
    public required float Length { get; init; }

    /// <summary>Whether it begins anew at its end; otherwise it stays there.</summary>
    public bool Loops { get; init; }

    /// <summary>Metres a second for which its feet are made; 0 when it stays in place.</summary>
    public float Speed { get; init; }

    /// <summary>What it announces, in order of time.</summary>
    public ClipEvent[] Events { get; init; } = [];

    internal (float Time, Expression Value)[] Faces { get; init; } = [];

    internal (float Time, Bone? Value)[] Mouths { get; init; } = [];

    /// <summary>Lays a moment of the clip over a pose. Time counts passes: 1 is the end of the first.</summary>
    internal void LayOver(Pose pose, float time, bool mirrored, float share = 1)
    {
        var steps = frames.Length / channels.Length - 1;
        var place = Within(time) * steps;
        var frame = Math.Min((int)place, steps - 1);
        var both = frames.AsSpan(frame * channels.Length, 2 * channels.Length);
        for (var i = 0; i < channels.Length; i++)
        {
            var channel = channels[i];
            var value = Vector4.Lerp(both[i], both[i + channels.Length], place - frame);
            if (mirrored) pose.Blend(Pose.Twin(channel), Pose.Reflected(channel, value), share);
            else pose.Blend(channel, value, share);
        }
    }

    /// <summary>What the face does at a moment; what the clip leaves open stays as it is.</summary>
    internal FaceCue LayOver(FaceCue cue, float time)
    {
        var seconds = Within(time) * Length;
        if (Latest(Faces, seconds) is { } expression) cue = new FaceCue(expression, null);
        return cue with { Mouth = Latest(Mouths, seconds) ?? cue.Mouth };
    }

    static T? Latest<T>((float Time, T Value)[] changes, float seconds)
    {
        for (var i = changes.Length - 1; i >= 0; i--)
            if (changes[i].Time <= seconds) return changes[i].Value;
        return default;
    }

    float Within(float time) => Loops ? time - MathF.Floor(time) : Maths.Clamp01(time);
}

/// <summary>A moment of a clip at which an operation is called by name.</summary>
/// <param name="Time">Seconds from the clip's beginning.</param>
/// <param name="Operation">The name of a public method.</param>
/// <param name="Number">Its argument, if it takes one.</param>
public sealed record ClipEvent(float Time, string Operation, int? Number);
