namespace Engine.Interface;

/// <summary>Writes an English heading with a capital on every word but the little ones inside it.</summary>
public static class TitleCase
{
    static readonly string[] LittleWords =
        ["a", "an", "and", "at", "by", "for", "from", "if", "in", "into", "of", "on", "or", "the", "to"];

    /// <summary>A little word that begins or ends the heading is a word like any other.</summary>
    public static string Of(string heading)
    {
        var words = heading.Split(' ');
        for (int index = 0; index < words.Length; index++)
        {
            bool isInside = index > 0 && index < words.Length - 1;
            if (words[index] is [var first, .. var rest] word && !(isInside && LittleWords.Contains(word)))
                words[index] = char.ToUpperInvariant(first) + rest;
        }
        return string.Join(' ', words);
    }
}
