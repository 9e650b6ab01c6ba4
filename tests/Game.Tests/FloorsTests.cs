namespace Tests;

/// <summary>
/// A folder of the game uses only what lies on lower floors. The compiler says what every name means.
/// </summary>
public class FloorsTests
{
    /// <summary>From the ground up. On one floor a folder may stand on another, but never both ways.</summary>
    static readonly string[][] Floors =
    [
        ["Core"],
        ["Progress", "Books"],
        ["Flow"],
        ["Cabin"],
        ["Passengers"],
        [
            "Service", "Requests", "DutyFree", "Cleaning", "Emergencies", "Care", "Gate", "PlayerBody",
            "SafetyBriefing", "Cinematics",
        ],
        ["Hud", "Briefing", "Hub", "Daily", "Tours", "Tester", "Viewers"],
        ["Start"],
    ];

    /// <summary>The files that a fixed name forces to use a folder which stands on their own.</summary>
    static readonly (string File, string Folder)[] Exceptions =
    [
        // DataManager keeps its old names for what the books do.
        ("Progress/Player/DataManager.Forwards.cs", "Books"),

        // Opening a pack is an operation of DataManager, and announcing it one of ContentManager.
        ("Progress/Player/DataManager.Modifiers.cs", "Books"),

        // Tests and scripts work the screens through it, by the host's keys and pointer.
        ("Interface/Handling/ScreenDriver.cs", "Hosting"),
    ];

    [Fact]
    public void NoFolderOfTheGameUsesAHigherOneOrOneThatUsesIt()
    {
        var faults = Faults(CompiledCode.ReadProject("Game"));
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Those in the namespace Engine itself are one ground, on which the others stand.</summary>
    [Fact]
    public void NoFolderOfTheEngineWithItsOwnNamespaceUsesOneThatUsesIt()
    {
        var sources = CompiledCode.ReadProject("Engine");
        var folders = sources.Where(source => source.Text.Contains($"namespace Engine.{FolderOf(source.File)};"))
            .Select(source => FolderOf(source.File)).ToHashSet();
        var uses = Uses(sources, "Engine")
            .Where(use => folders.Contains(FolderOf(use.From)) && folders.Contains(FolderOf(use.To)));
        var faults = WrongWays(uses);
        Assert.True(folders.Count > 1 && faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("Core", "Hud", "Core/Low.cs uses Hud/High.cs, on a higher floor (High, Size)")]
    [InlineData("Gate", "Care", "Gate/Low.cs uses Care/High.cs, which leads back to Gate (High, Size)")]
    public void AFaultIsNamedByBothItsFiles(string low, string high, string fault) => Assert.Contains(fault, Faults(
    [
        ($"{low}/Low.cs", $"namespace Sunmerra.{low}; class Low {{ const int Size = {high}.High.Size; }}"),
        ($"{high}/High.cs", $"namespace Sunmerra.{high}; class High : {low}.Low {{ public const int Size = 1; }}"),
    ]));

    static List<string> Faults(List<(string File, string Text)> sources) =>
    [
        .. sources.Where(source => FloorOf(source.File) < 0).Select(source => $"{source.File} lies on no floor"),
        .. sources.Where(source => !source.Text.Contains($"namespace Sunmerra.{FolderOf(source.File)};"))
            .Select(source => $"{source.File} is not in the namespace of its folder"),
        .. WrongWays(Uses(sources, "Game")),
    ];

    static List<string> WrongWays(IEnumerable<(string From, string To, string Name)> all)
    {
        List<string> faults = [];
        var uses = all.Where(use => !Exceptions.Contains((use.From, FolderOf(use.To)))).ToList();
        var beside = uses.Where(use => FloorOf(use.From) == FloorOf(use.To))
            .Select(use => (From: FolderOf(use.From), To: FolderOf(use.To))).Distinct()
            .ToLookup(step => step.From, step => step.To);

        foreach (var pair in uses.GroupBy(use => (use.From, use.To), use => use.Name))
        {
            var (from, to) = pair.Key;
            var names = string.Join(", ", pair.Distinct().Order());
            if (FloorOf(from) < FloorOf(to))
                faults.Add($"{from} uses {to}, on a higher floor ({names})");
            else if (Leads(FolderOf(to), FolderOf(from), []))
                faults.Add($"{from} uses {to}, which leads back to {FolderOf(from)} ({names})");
        }
        return faults;

        bool Leads(string from, string to, HashSet<string> seen) =>
            from == to || seen.Add(from) && beside[from].Any(next => Leads(next, to, seen));
    }

    /// <summary>Every name in one folder that means something declared in another.</summary>
    static List<(string From, string To, string Name)> Uses(
        List<(string File, string Text)> sources, string project) =>
    [
        .. from name in new CompiledCode(sources, project).Names
           let home = name.Meaning.Locations.FirstOrDefault()?.SourceTree?.FilePath
           where !string.IsNullOrEmpty(home) && FolderOf(home) != FolderOf(name.File)
           select (name.File, home, name.Meaning.Name),
    ];

    static string FolderOf(string file) => file[..file.IndexOf('/')];

    static int FloorOf(string file) => Array.FindIndex(Floors, floor => floor.Contains(FolderOf(file)));
}
