using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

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
    ];

    static readonly string GameFolder = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), "../src/Game"));

    [Fact]
    public void NoFolderOfTheGameUsesAHigherOneOrOneThatUsesIt()
    {
        var sources = Directory.GetDirectories(GameFolder)
            .SelectMany(folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories))
            .Select(path => (Path.GetRelativePath(GameFolder, path).Replace('\\', '/'), File.ReadAllText(path)));
        var faults = Faults([.. sources]);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("Core", "Hud", "Core/Low.cs uses Hud/High.cs, on a higher floor (High, Size)")]
    [InlineData("Gate", "Care", "Gate/Low.cs uses Care/High.cs, which leads back to Gate (High, Size)")]
    public void AFaultIsNamedByBothItsFiles(string low, string high, string fault) => Assert.Contains(fault, Faults(
    [
        ($"{low}/Low.cs", $"namespace Sunmerra.{low}; class Low {{ const int Size = {high}.High.Size; }}"),
        ($"{high}/High.cs", $"namespace Sunmerra.{high}; class High : {low}.Low {{ public const int Size = 1; }}"),
    ]));

    static List<string> Faults(List<(string File, string Text)> sources)
    {
        List<string> faults =
        [
            .. sources.Where(source => FloorOf(source.File) < 0).Select(source => $"{source.File} lies on no floor"),
            .. sources.Where(source => !source.Text.Contains($"namespace Sunmerra.{FolderOf(source.File)};"))
                .Select(source => $"{source.File} is not in the namespace of its folder"),
        ];
        var uses = Uses(sources).Where(use => !Exceptions.Contains((use.From, FolderOf(use.To)))).ToList();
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
    static List<(string From, string To, string Name)> Uses(List<(string File, string Text)> sources)
    {
        const string GlobalUsings = """
            global using System; global using System.Collections.Generic; global using System.IO;
            global using System.Linq; global using System.Numerics; global using System.Threading;
            global using System.Threading.Tasks; global using Engine;
            """;
        var trees = sources.ConvertAll(source => CSharpSyntaxTree.ParseText(source.Text, path: source.File));
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path).Split('.')[0] is "System" or "Engine" or "Framework")
            .Select(path => MetadataReference.CreateFromFile(path));
        var game = CSharpCompilation.Create("Game", [.. trees, CSharpSyntaxTree.ParseText(GlobalUsings)], libraries);

        return
        [
            .. from tree in trees
               let model = game.GetSemanticModel(tree)
               from name in tree.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>()
               let symbol = model.GetSymbolInfo(name).Symbol?.OriginalDefinition
               where symbol is not (null or INamespaceSymbol)
               let home = symbol.Locations.FirstOrDefault()?.SourceTree?.FilePath
               where home is not null && FolderOf(home) != FolderOf(tree.FilePath)
               select (tree.FilePath, home, symbol.Name),
        ];
    }

    static string FolderOf(string file) => file[..file.IndexOf('/')];

    static int FloorOf(string file) => Array.FindIndex(Floors, floor => floor.Contains(FolderOf(file)));
}
