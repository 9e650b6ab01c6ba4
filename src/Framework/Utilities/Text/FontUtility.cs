using Engine.Interface;

namespace Tervani;

/// <summary>Checks that a font can draw a text.</summary>
public static class FontUtility
{
    /// <summary>The font to fall back on.</summary>
    public static FontWeight DefaultFont
    {
        get => World.Local<Fallback>().Font;
        set => World.Local<Fallback>().Font = value;
    }

    /// <summary>Characters that are not drawn, or that every font is trusted with, always pass.</summary>
    public static bool FontHasCharacter(FontWeight font, char character) =>
        character is '\t' or '\n' or '\r' or '\x7F' or '\u00A0' or '\u2019' || font.HasGlyph(character);

    /// <summary>The font itself if it has every character of the text; else, with a warning, the default.</summary>
    public static FontWeight ValidateText(FontWeight sourceFont, string text)
    {
        foreach (var character in text)
        {
            if (char.IsSurrogate(character) || FontHasCharacter(sourceFont, character)) continue;
            Log.WarningFormat("Unsupported character {0} ({1}) in text \"{2}\"", character, (int)character, text);
            return DefaultFont;
        }
        return sourceFont;
    }

    sealed class Fallback
    {
        public FontWeight Font { get; set; } = FontWeight.Tester;
    }
}
