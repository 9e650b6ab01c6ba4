using System.Text.RegularExpressions;

namespace Sunmerra.Progress;

/// <summary>The words of one kind of letter.</summary>
public sealed partial class MailTemplateSO : Asset
{
    /// <summary>The kind that it serves.</summary>
    [Authored] public MailType MailType { get; init; }

    /// <summary>The text; "player name", "role", "company name" and "bonus" in angle brackets are filled in.</summary>
    [Authored] public string BodyTemplate { get; init; } = "";

    /// <summary>"Player Name" becomes "playername".</summary>
    public static string NormalizePlaceholderKey(string key) => key.Replace(" ", "").ToLowerInvariant();

    /// <summary>Fills in the tags that have a value. One pass, so a tag inside a value is left alone.</summary>
    public string GetFormattedBody(string? playerName, string? role, string? companyName, string? bonusAmount) =>
        Tag().Replace(BodyTemplate, tag =>
        {
            var value = NormalizePlaceholderKey(tag.Groups[1].Value) switch
            {
                "playername" => playerName,
                "role" => role,
                "companyname" => companyName,
                "bonus" => bonusAmount,
                _ => null,
            };
            return string.IsNullOrEmpty(value) ? tag.Value : value;
        });

    [GeneratedRegex("<([^>]+)>")]
    private static partial Regex Tag();
}
