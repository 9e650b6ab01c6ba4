using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tests;

/// <summary>Sources of a project as the compiler understands them.</summary>
sealed class CompiledCode
{
    const string GlobalUsings = """
        global using System; global using System.Collections.Generic; global using System.IO;
        global using System.Linq; global using System.Net.Http; global using System.Numerics;
        global using System.Threading; global using System.Threading.Tasks; global using Engine;
        """;

    readonly CSharpCompilation compilation;

    /// <param name="sources">All files of a project, or some of a test's own.</param>
    /// <param name="project">Which project they are. Its library, which has the same names, is left out.</param>
    public CompiledCode(List<(string File, string Text)> sources, string project = "Game")
    {
        Files = sources.ConvertAll(source => CSharpSyntaxTree.ParseText(source.Text, path: source.File));
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(path => Path.GetFileName(path).Split('.')[0] is "System" or "Engine" or "Framework")
            .Where(path => Path.GetFileNameWithoutExtension(path) != project)
            .Select(path => MetadataReference.CreateFromFile(path));
        compilation = CSharpCompilation.Create(
            project, [.. Files, CSharpSyntaxTree.ParseText(GlobalUsings)], libraries,
            new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));
    }

    /// <summary>The folder that holds content, src and tests.</summary>
    public static string Root { get; } = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), ".."));

    public IReadOnlyList<SyntaxTree> Files { get; }

    /// <summary>Where the compiler is at a loss and sees no call. What generators add to a build is not missed.</summary>
    public IEnumerable<string> Errors => compilation.GetDiagnostics()
        .Where(finding => finding.Severity == DiagnosticSeverity.Error && finding.Id is not ("CS8795" or "CS9248"))
        .Select(finding => finding.ToString());

    /// <summary>Every name in the sources that means something, and what.</summary>
    public IEnumerable<(string File, SimpleNameSyntax Node, ISymbol Meaning)> Names =>
        from file in Files
        let model = compilation.GetSemanticModel(file)
        from name in file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>()
        let meaning = model.GetSymbolInfo(name).Symbol?.OriginalDefinition
        where meaning is not (null or INamespaceSymbol)
        select (file.FilePath, name, meaning);

    /// <summary>All source files in the folders of a project, by their paths below it.</summary>
    public static List<(string File, string Text)> ReadProject(string name)
    {
        var project = Path.Combine(Root, "src", name);
        return
        [
            .. Directory.GetDirectories(project)
                .SelectMany(folder => Directory.GetFiles(folder, "*.cs", SearchOption.AllDirectories))
                .Select(path => (Path.GetRelativePath(project, path).Replace('\\', '/'), File.ReadAllText(path))),
        ];
    }

    public ISymbol? Declared(SyntaxNode member) =>
        compilation.GetSemanticModel(member.SyntaxTree).GetDeclaredSymbol(member);
}
