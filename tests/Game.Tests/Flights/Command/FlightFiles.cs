/*
 * Finds the one content file that has the level's potential and replaces only its digits in the
 * text, since parsing and writing the JSON anew would lose comments and layout.
 */
using System.Text.RegularExpressions;

namespace Tests.Flights;

/// <summary>Changes single numbers in the authored files and leaves their layout and comments alone.</summary>
static class FlightFiles
{
    public static void WritePotential(string level, int potential)
    {
        // The head runs from the level's name to just before the digits, over line breaks, and is
        // put back unchanged.
        var number = new Regex($$"""(?<head>"{{level}}"\s*:\s*\{.*?"maxSatisfactionPotential"\s*:\s*)\d+""",
            RegexOptions.Singleline);
        var file = Directory.GetFiles(ContentLibrary.FindFolder(), "*.assets.json", SearchOption.AllDirectories)
            .FirstOrDefault(file => number.IsMatch(File.ReadAllText(file)))
            ?? throw new FormatException($"{level} has no maxSatisfactionPotential to replace.");
        var text = number.Replace(File.ReadAllText(file), found => $"{found.Groups["head"]}{potential}", count: 1);
        File.WriteAllText(file, text);
    }
}
