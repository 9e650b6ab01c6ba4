using Engine.Figures;
using Engine.Sound;

namespace Engine.Timelines;

/// <summary>Plays sounds as their times pass. Its target, if it has one, is the figure who speaks them.</summary>
public sealed class SoundTrack : Track
{
    /// <summary>What is heard when.</summary>
    public Entry[] Sounds { get; set; } = [];

    internal override IEnumerable<string> Needs => IsSpoken ? [Target] : [];

    bool IsSpoken => Target.Length > 0;

    public override void Apply(Director director, float before, float time)
    {
        // The first look at a timeline, or one at another place of it, passes no time.
        if (before < 0 || !director.IsPlaying) return;
        foreach (var sound in Sounds)
        {
            if (sound.At <= before || sound.At > time) continue;
            director.Sound(new SoundSource(sound.Clip) { IsSpeech = IsSpoken });
            if (IsSpoken) director.Find(Target).Require<Figure>().Speak(sound.Clip.Length);
        }
    }

    /// <summary>A sound, and the second at which it begins.</summary>
    [Authored]
    public sealed class Entry
    {
        public float At { get; init; }

        public SoundClip Clip { get; init; } = null!;
    }
}
