using Engine.Sound;

namespace Sunmerra.Core;

/// <summary>One passenger voice: a clip for each thing it can say.</summary>
public sealed class NpcVoiceProfileSO : Asset
{
    /// <summary>A label for authors.</summary>
    [Authored] public string VoiceId { get; init; } = "";

    /// <summary>The lines of this voice.</summary>
    [Authored] public List<Entry> Sounds { get; init; } = [];

    /// <summary>The first entry of a line, if there is one.</summary>
    public Entry? GetEntry(ENpcSoundType type) => Sounds.Find(entry => entry.Type == type);

    /// <summary>Appends an empty entry for each line that has none. For tools that put a profile together.</summary>
    public void EnsureAllSlots()
    {
        foreach (var type in NpcSoundTypeMapping.AllProfileSoundTypes)
            if (GetEntry(type) is null)
                Sounds.Add(new Entry { Type = type });
    }

    /// <summary>One line of a voice.</summary>
    [Authored]
    public sealed class Entry
    {
        /// <summary>What is said.</summary>
        public ENpcSoundType Type { get; init; }

        /// <summary>The recording; without one the voice keeps quiet.</summary>
        public SoundClip? Clip { get; set; }

        /// <summary>Linear gain.</summary>
        public float Volume { get; init; } = 1;

        /// <summary>Speed of playback.</summary>
        public float Pitch { get; init; } = 1;
    }

    // Nothing here calls what follows.

    /// <summary>Gives a line its clip unless it has one. For tools that put a profile together.</summary>
    public void SetClipIfEmpty(ENpcSoundType type, SoundClip clip)
    {
        EnsureAllSlots();
        if (GetEntry(type) is { } entry)
            entry.Clip ??= clip;
    }
}
