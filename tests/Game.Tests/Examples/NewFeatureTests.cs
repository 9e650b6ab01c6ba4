/*
 * Holds a documentation page and the program together. One test takes the page's jsonc listings,
 * hands them to a game as content files and flies the chore they add; the other checks that the
 * page's csharp listings stand word for word in the sources of this folder. Both get their text
 * through Listings, whose pattern knows only \n, so pages and sources must go through Read, which
 * evens out line endings.
 */
using System.Text.RegularExpressions;
using Sunmerra.Core;
using Tests.Flights;

namespace Tests.Examples;

/// <summary>The feature of docs/new-feature.md. Its content is read from the page; its classes lie here.</summary>
public sealed class NewFeatureTests
{
    static readonly string Root = Path.GetDirectoryName(ContentLibrary.FindFolder())!;

    [Fact]
    public void ThePagesChoreIsAddedByNewFilesAndOneLineAndCanBeFlown()
    {
        // The level list is changed in memory only. The new level goes in right behind Level01, so
        // the flight after the first is the one flown below.
        var levels = File.ReadAllText(Path.Combine(Root, "content/levels/levels.assets.json"))
            .Replace("\"Level01\",", "\"Level01\", \"LevelToys\",");
        (string, string)[] files = [.. Listings("new-feature", "jsonc").Select(AsFile), ("levels.assets.json", levels)];
        using var rig = new FlowRig(GameHost.InFlight(flight: 2, files: files));
        var toys = World.All<LostToy>();

        new TestPlayer(rig.Game).Fly();

        // Comparing with a list also checks the number: exactly two toys, both switched off.
        Assert.Equal([false, false], toys.Select(toy => toy.IsActive));
        Assert.Contains(new TaskComplete("Gather the toys", TaskOutcome.Completed, TaskSkipReason.None), rig.Ended);
    }

    [Theory]
    [InlineData("new-feature")]
    [InlineData("flights")]
    public void TheCodeOnThePageIsTheCodeThatIsFlown(string page)
    {
        var sources = Directory.GetFiles(Path.Combine(Root, "tests/Game.Tests/Examples")).Select(Read).ToList();

        // Assert.All passes on an empty list, so a page without listings would otherwise go
        // unnoticed.
        Assert.NotEmpty(Listings(page, "csharp"));
        Assert.All(Listings(page, "csharp"), listing => Assert.Contains(sources, source => source.Contains(listing)));
    }

    /// <summary>
    /// The lazy group stops at the next fence and keeps the last line break, which a source must
    /// therefore contain too.
    /// </summary>
    static IEnumerable<string> Listings(string page, string language) =>
        Regex.Matches(Read(Path.Combine(Root, $"docs/{page}.md")), $"```{language}\n(.*?)```", RegexOptions.Singleline)
            .Select(listing => listing.Groups[1].Value);

    /// <summary>A listing of content begins with a comment that names its file.</summary>
    static (string, string) AsFile(string listing) => (listing.Split('\n')[0]["// content/".Length..], listing);

    static string Read(string file) => File.ReadAllText(file).ReplaceLineEndings("\n");
}
