namespace Engine.Interface;

/// <summary>One glyph or inline icon of a text, with the look that its tags gave it.</summary>
record struct Letter
{
    public int Character, Glyph;
    public FontWeight Font;
    public float Size, Advance;

    /// <summary>The part of its advance that stays empty on each side.</summary>
    public float Margin;

    /// <summary>None takes the label's colour.</summary>
    public Color? Color;

    public bool IsItalic, IsStruck;
    public Sprite? Icon;

    /// <summary>Its origin on the baseline, from the start of its line and the top of the text.</summary>
    public Vector2 Origin;

    /// <summary>The width of the line it stands in.</summary>
    public float LineWidth;
}
