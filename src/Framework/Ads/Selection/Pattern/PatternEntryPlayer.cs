/*
 * Turns each letter of a pattern into an entry and keeps a current position among them. All moves
 * go through the Index setter, which keeps the position in range and raises OnStepChanged.
 */
namespace Tervani.Ads;

/// <summary>Steps through a pattern such as "mmc".</summary>
public sealed class PatternEntryPlayer : IPatternPlayer<PatternEntry>
{
    public const string PayerName = "Payer", DefaultName = "Default";

    readonly PatternEntry[] patternEntries;

    public PatternEntryPlayer(string name, string? patternString, bool loop)
    {
        // At least one entry is needed, or CurrentStep would have nothing to read.
        if (string.IsNullOrEmpty(patternString))
        {
            Log.Warning("[PatternSelector] null pattern string provided, using \"m\" as a fallback.");
            patternString = "m";
        }

        (Name, Loop, PatternString) = (name, loop, patternString.ToLowerInvariant());
        patternEntries = [.. PatternString.Select(Read)];
    }

    public string Name { get; }
    public bool Loop { get; }
    public string PatternString { get; }
    public Action? OnStepChanged { get; set; }

    public PatternEntry CurrentStep => patternEntries[Index];

    public int Index
    {
        get;
        set
        {
            // For "mmc", 3 becomes 0 when looping and 2 when not, and -1 becomes 0.
            field = value < patternEntries.Length ? Math.Max(value, 0) : Loop ? 0 : patternEntries.Length - 1;
            OnStepChanged?.Invoke();
        }
    }

    public void Reset() => Index = 0;

    public void AdvanceStep() => Index++;

    static PatternEntry Read(char letter)
    {
        var entry = letter.ToPatternEntry();
        // An unknown letter keeps its place as Invalid, so indexes still match the letters.
        if (entry == PatternEntry.Invalid) Log.Error($"Invalid pattern entry character \"{letter}\".");
        return entry;
    }
}
