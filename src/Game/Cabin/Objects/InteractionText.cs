namespace Sunmerra.Cabin;

/// <summary>Turns a label's key into words.</summary>
public static class InteractionText
{
    /// <summary>The name of the asset that may reword labels.</summary>
    public const string DatabaseResourcePath = "InteractionTextDatabase";

    /// <summary>The authored words for a key, else its default.</summary>
    public static string Get(EInteractionText key) => GetDatabase()?.Get(key) ?? GetDefault(key);

    /// <summary>The authored table, if there is one.</summary>
    public static InteractionTextDatabaseSo? GetDatabase() =>
        Content.FindAsset<InteractionTextDatabaseSo>(DatabaseResourcePath);

    /// <summary>The built-in words for a key.</summary>
    public static string GetDefault(EInteractionText key) => key switch
    {
        EInteractionText.None => "",
        EInteractionText.PickUp => "Pick Up",
        EInteractionText.PutDown => "Put Down",
        EInteractionText.GetPayment => "Get Payment",
        EInteractionText.WakeUp => "Wake Up",
        _ => key.ToString(),
    };

    /// <summary>The key that a label written as free text stands for.</summary>
    public static EInteractionText FromLegacyString(string? legacy) => legacy?.Trim().ToLowerInvariant() switch
    {
        null or "" => EInteractionText.None,
        "grab" => EInteractionText.PickUp,
        "put" => EInteractionText.PutDown,
        "release here" => EInteractionText.Release,
        var words when Enum.TryParse(words.Replace(" ", ""), ignoreCase: true, out EInteractionText key) => key,
        _ => EInteractionText.Interact,
    };

    // Nothing here calls what follows.

    /// <summary>The rows of a new table: every key with its default.</summary>
    public static IEnumerable<InteractionTextEntry> CreateDefaultEntries() => Enum.GetValues<EInteractionText>()
        .Where(key => key != EInteractionText.None)
        .Select(key => new InteractionTextEntry { Key = key, Text = GetDefault(key) });
}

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
