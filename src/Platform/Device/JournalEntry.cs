using System.Text.Json.Nodes;

namespace Platform.Device;

/// <summary>One line of the <see cref="Journal"/>.</summary>
/// <param name="At">When it was sent, in universal time.</param>
/// <param name="To">Who would have received it, such as "analytics".</param>
/// <param name="Kind">What sort of thing it is, such as "event".</param>
/// <param name="Name">Which one, such as "flight_complete".</param>
/// <param name="Data">Its parameters, if it has any.</param>
public sealed record JournalEntry(DateTime At, string To, string Kind, string Name, JsonObject? Data)
{
    /// <summary>A parameter as text, or null if there is none of this name.</summary>
    public string? this[string parameter] => Data?[parameter]?.ToString();
}
