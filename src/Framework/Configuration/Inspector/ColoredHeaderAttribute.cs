namespace Tervani;

/// <summary>An editor shows a heading above the field.</summary>
public sealed class ColoredHeaderAttribute : PropertyAttribute
{
    public string Label { get; set; } = "";

    public Color Color { get; set; }

    /// <summary>
    /// Reads as six digits. Takes the forms of HTML: 3, 4, 6 or 8 digits, or a name; all else is black.
    /// </summary>
    public string HexColor
    {
        get => Color.ToString()[..6];
        set
        {
            var text = value.TrimStart('#');
            var digits = text.Length is 3 or 4 ? string.Concat(text.Select(digit => $"{digit}{digit}")) : text;
            Color = Color.TryParse(digits, null, out var color)
                ? color
                : Color.Hex((uint)System.Drawing.Color.FromName(text).ToArgb());
        }
    }
}
