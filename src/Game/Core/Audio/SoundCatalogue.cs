namespace Sunmerra.Core;

/// <summary>The variants of every sound type, and the choice among them.</summary>
sealed class SoundCatalogue(IEnumerable<SoundSO> sounds, Func<EPlayerGender> playerGender)
{
    readonly Dictionary<(ESoundType, EPlayerGender), SoundSO[]> variants = sounds
        .OrderBy(sound => sound.Name, StringComparer.Ordinal)
        .GroupBy(sound => (sound.SoundType, sound.SoundType.IsHostessVoice() ? sound.VoiceGender : default))
        .ToDictionary(group => group.Key, group => group.ToArray());

    readonly Dictionary<ESoundType, SoundSO> lastPicks = [];
    readonly Dictionary<ESoundType, int> turns = [];

    /// <summary>Every variant that is spoken over the loudspeakers, the captain's first.</summary>
    public IEnumerable<SoundSO> Announcements => variants.Values
        .SelectMany(list => list)
        .Where(sound => sound.SoundType.IsExclusiveCrewVoice())
        .OrderBy(sound => sound.SoundType.IsHostessVoice());

    public bool Has(ESoundType type) => VariantsOf(type) is not null;

    /// <summary>A random variant, never the one picked last.</summary>
    public SoundSO? Peek(ESoundType type)
    {
        if (VariantsOf(type) is not { } list)
            return null;
        if (list.Length == 1)
            return list[0];
        var index = Chance.Range(0, list.Length);
        return list[index] == lastPicks.GetValueOrDefault(type) ? list[(index + 1) % list.Length] : list[index];
    }

    /// <summary>Like <see cref="Peek"/>, and remembers the choice.</summary>
    public SoundSO? Pick(ESoundType type) => Peek(type) is { } sound ? lastPicks[type] = sound : null;

    /// <summary>The variants one after the other, in the order of their names.</summary>
    public SoundSO? NextInTurn(ESoundType type)
    {
        if (VariantsOf(type) is not { } list)
            return null;
        var turn = turns.GetValueOrDefault(type) % list.Length;
        turns[type] = turn + 1;
        return list[turn];
    }

    SoundSO[]? VariantsOf(ESoundType type)
    {
        if (!type.IsHostessVoice())
            return variants.GetValueOrDefault((type, default));

        var wanted = playerGender();
        if (variants.TryGetValue((type, wanted), out var list))
            return list;
        var other = wanted == EPlayerGender.Female ? EPlayerGender.Male : EPlayerGender.Female;
        if (variants.TryGetValue((type, other), out list))
            Log.Warning($"Hostess voice {type} has no clips for {wanted}; falling back to {other}.");
        return list;
    }
}
