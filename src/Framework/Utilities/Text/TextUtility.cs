using System.Globalization;

namespace Tervani;

public enum TextCaseFormat { Raw, UpperCase, LowerCase, SentenceCase, TitleCase }

/// <summary>Letter case and other small changes to texts.</summary>
public static class TextUtility
{
    public static string ToCase(string item, TextCaseFormat format, CultureInfo? culture = null) => format switch
    {
        TextCaseFormat.Raw => item,
        TextCaseFormat.UpperCase => item.ToUpper(culture),
        TextCaseFormat.LowerCase => item.ToLower(culture),
        TextCaseFormat.SentenceCase => ToSentenceCase(item, culture: culture),
        TextCaseFormat.TitleCase => ToTitleCase(item, culture),
        _ => throw new ArgumentOutOfRangeException(nameof(format), format, "Unsupported TextCaseFormat"),
    };

    /// <summary>Each sentence with a capital first letter and no other.</summary>
    public static string ToSentenceCase(string item, char delimiter = '.', CultureInfo? culture = null)
    {
        return string.IsNullOrEmpty(item)
            ? item
            : string.Join(delimiter, item.Trim().Split(delimiter).Select(Sentence));

        string Sentence(string piece) => piece.TrimStart() is [var first, .. var rest]
            ? piece[..^(rest.Length + 1)] + $"{first}".ToUpper(culture) + rest.ToLower(culture)
            : "";
    }

    public static string ToTitleCase(string item, CultureInfo? culture = null) =>
        CultureInfo.CurrentCulture.TextInfo.ToTitleCase(item.ToLower(culture));

    /// <summary>Half a surrogate pair is reported through <see cref="Exceptions"/>.</summary>
    public static bool IsAnyCharacterRightToLeft(string? text)
    {
        try
        {
            for (var i = 0; i < text?.Length; i += char.IsSurrogatePair(text, i) ? 2 : 1)
                if (IsCharacterRAndAlCat(text, i)) return true;
        }
        catch (ArgumentException failure)
        {
            var dump = string.Join(' ', text!.Select(unit => $"{(int)unit:X}"));
            Exceptions.Throw(new ArgumentException("Exception in Right-To-Left text validation.\nOriginal string:\n"
                + $"{text}\nHex string dump:\n{dump}\nInner exception:\n{failure.Message}"));
        }
        return false;
    }

    /// <summary>Whether the character at a position is a letter that is written from right to left.</summary>
    public static bool IsCharacterRAndAlCat(string? text, int positionInText) =>
        !string.IsNullOrEmpty(text) && RightToLeftLetters.Contain(char.ConvertToUtf32(text, positionInText));

    // Nothing here calls what follows.

    /// <summary>Only changes the case: nothing is reordered or shaped.</summary>
    public static string GetNonWrappedVisualStringFromBdiString(
        string text, bool rightToLeft, TextCaseFormat caseFormat, CultureInfo? culture = null) =>
        ToCase(text, caseFormat, culture);

    public static string RemoveWhitespaces(string input) =>
        string.Concat(input.Where(unit => !char.IsWhiteSpace(unit)));

    public static string Truncate(string input, int maxChars) => input.Length > maxChars ? input[..maxChars] : input;
}
