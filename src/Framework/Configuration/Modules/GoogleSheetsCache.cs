namespace Tervani;

/// <summary>The spreadsheet that an editor fills a node from.</summary>
public sealed class GoogleSheetsCache
{
    public string? url;

    /// <summary>The sheets' names and, at the same places, their identifiers.</summary>
    public List<string>? sheetsNames, sheetsGuids;

    public string? preferredSheet;

    // Nothing here calls what follows.

    /// <summary>Empty if the preferred sheet has none.</summary>
    public string PreferredSheetGuid =>
        (sheetsNames ?? []).Zip(sheetsGuids ?? []).FirstOrDefault(sheet => sheet.First == preferredSheet).Second ?? "";
}
