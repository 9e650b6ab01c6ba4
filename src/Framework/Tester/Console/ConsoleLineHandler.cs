/*
 * Fills a label with the text and colour of the message at an index. The text is first cut to the
 * zoom or to the longest length allowed, then given its number if numbers are on. Settings are
 * read at each binding, so a change shows once a row is bound again.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Turns a message into a row. Only rows in view come here, so the others cost nothing.</summary>
public sealed class ConsoleLineHandler(ConsoleLineHandlerConfiguration settings)
{
    /// <summary>The messages that are shown.</summary>
    public MessageList Buffer { get; set; } = new();

    public void BindItem(Label row, int index)
    {
        if (index >= Buffer.Count)
        {
            Log.Error($"requested index {index} is larger than {Buffer.Count}");
            return;
        }
        var message = Buffer.List[index];
        string text = Cut(message.Message);
        row.Plain = !settings.LineNumbers;
        // Only a numbered row carries markup, so its message goes through Label.Literal; a plain
        // row gets the text as it is.
        row.Text = row.Plain ? text : $"<color=tester-blue>{message.SequenceNumber}</color> {Label.Literal(text)}";
        row.Color = settings.EnableColorFiltering ? PresetColor(message) : SeverityColor(message);
    }

    static Color SeverityColor(ConsoleMessage message) => message.Entry.Severity switch
    {
        Severity.Error => UIStyles.ErrorColor,
        Severity.Warning => UIStyles.WarningColor,
        _ => UIStyles.NormalColor,
    };

    /// <summary>
    /// The first enabled preset in list order that matches gives the colour.
    /// </summary>
    Color PresetColor(ConsoleMessage message) => settings.Settings.colorFilters
        .Find(preset => preset.enabled && message.Message.Contains(preset.filterString, settings.Comparison))
        ?.color ?? UIStyles.DimColor;

    string Cut(string text)
    {
        if (settings.UseMessageZoom)
        {
            // The clamps keep the cut inside the text: from 20 for 200, a text of 50 characters
            // gives its last 30, and one of 15 gives nothing between the brackets.
            int start = Math.Clamp(settings.ZoomStart, 0, text.Length);
            return $"〖  {text.AsSpan(start, Math.Clamp(settings.ZoomLength, 0, text.Length - start))} 〗";
        }
        // A negative limit turns trimming off.
        int most = settings.Settings.maxMessageLen;
        return most >= 0 && text.Length > most ? text[..most] + " (log trimmed)" : text;
    }
}
