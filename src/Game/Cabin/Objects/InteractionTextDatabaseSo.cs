namespace Sunmerra.Cabin;

/// <summary>One reworded label.</summary>
[Authored]
public sealed class InteractionTextEntry
{
    /// <summary>The label.</summary>
    public EInteractionText Key { get; init; }

    /// <summary>Its words; empty keeps the default.</summary>
    public string Text { get; init; } = "";
}

/// <summary>Other words for the labels of the action button.</summary>
public sealed class InteractionTextDatabaseSo : Asset
{
    /// <summary>Of two rows for one key the later holds.</summary>
    [Authored] List<InteractionTextEntry> entries = [];

    /// <summary>The rows as authored.</summary>
    public IReadOnlyList<InteractionTextEntry> Entries => entries;

    /// <summary>The words for a key.</summary>
    public string Get(EInteractionText key) =>
        entries.FindLast(entry => entry.Key == key) is { Text.Length: > 0 } row
            ? row.Text
            : InteractionText.GetDefault(key);

    /// <summary>Replaces the rows.</summary>
    public void SetEntries(IEnumerable<InteractionTextEntry> rows) => entries = [.. rows];
}
