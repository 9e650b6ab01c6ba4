/*
 * Keeps members that nothing reads at the end of their class, beneath a marker comment, and can
 * move them there. Read compiles the sources and collects every symbol that is used; Faults and
 * Sorted both judge members by that set, the one to report and the other to rewrite. WordsOutside
 * adds the names that occur beyond the project, where no symbol can be resolved and a matching
 * word has to be enough. A member is only judged if CanBeUnread lets it through, so fields,
 * constructors, overrides and settable properties may stand anywhere.
 */
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Tests;

/// <summary>
/// Many members keep a name that is known outside, though nothing here reads them. In their class they come
/// last, under <see cref="Line"/>, so that a reader sees at once what lives.
/// With SORT_MEMBERS=1 the first test moves every member to its side of the line.
/// </summary>
public class LivingFirstTests
{
    /// <summary>
    /// Found and removed by its exact text, so rewording it means changing the comment in all the
    /// classes that carry it.
    /// </summary>
    const string Line = "// Nothing here calls what follows.";

    [Theory]
    [InlineData("Game")]
    [InlineData("Framework")]
    public void WhatNothingReadsComesLastInItsClass(string project)
    {
        var (sources, elsewhere) = (CompiledCode.ReadProject(project), WordsOutside(project));
        // Any value turns sorting on. The sources are then read again, so that the faults below
        // describe the files as written.
        if (Environment.GetEnvironmentVariable("SORT_MEMBERS") is not null)
        {
            foreach (var (file, text) in Sorted(sources, elsewhere, project))
                File.WriteAllText(Path.Combine(CompiledCode.Root, "src", project, file), text);
            sources = CompiledCode.ReadProject(project);
        }
        var faults = Faults(sources, elsewhere, project);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void AMemberOnTheWrongSideOfTheLineIsNamedAndCanBeMoved()
    {
        // Age is unread but stands above the line, Minute is read but stands below it. Wind calls
        // only itself and therefore counts as unread, so it is already in its place.
        const string Text = """
            namespace Sunmerra.Core;

            class Clock
            {
                /// <summary>Nobody asks.</summary>
                public int Age => 1;

                public int Hour => 2;

                // Nothing here calls what follows.

                public int Minute => Hour;

                public void Wind() => Wind();
            }

            class Reader { public override string ToString() => $"{new Clock().Minute}"; }
            """;
        List<(string, string)> sources = [("Core/Clock.cs", Text)];

        Assert.Equal(
            ["Core/Clock.cs: nothing reads Clock.Age, so it belongs below the line",
                "Core/Clock.cs: Clock.Minute is read, so it belongs above the line"],
            Faults(sources, []));
        // Sorting must satisfy the check it serves. The comparison after it also pins down the
        // blank lines and that a summary moves along with its member.
        var sorted = Assert.Single(Sorted(sources, []));
        Assert.Empty(Faults([sorted], []));
        Assert.Contains("""
                public int Hour => 2;

                public int Minute => Hour;

                // Nothing here calls what follows.

                /// <summary>Nobody asks.</summary>
                public int Age => 1;

                public void Wind() => Wind();
            }
            """, sorted.Text);
    }

    /// <summary>
    /// Errors from compiling count as faults too. A member that is read must not stand below the
    /// line; an unread one must not stand above it unless its name occurs elsewhere. An unread
    /// member below the line is fine even when its name is known outside.
    /// </summary>
    static List<string> Faults(
        List<(string File, string Text)> sources, HashSet<string> elsewhere, string project = "Game")
    {
        var (code, read) = Read(sources, project);
        return
        [
            .. code.Errors,
            .. from file in code.Files
               from type in file.GetRoot().DescendantNodes().OfType<TypeDeclarationSyntax>()
               let line = type.Members.FirstOrDefault(HasLine)?.SpanStart ?? int.MaxValue
               from member in type.Members.Where(CanBeUnread)
               let symbol = code.Declared(member)
               let name = $"{type.Identifier.Text}.{symbol.Name}"
               let isBelow = member.SpanStart >= line
               let isRead = IsRead(symbol, read)
               where isRead ? isBelow : !isBelow && !elsewhere.Contains(symbol.Name)
               select isRead
                   ? $"{file.FilePath}: {name} is read, so it belongs above the line"
                   : $"{file.FilePath}: nothing reads {name}, so it belongs below the line",
        ];
    }

    /// <summary>The files in which something moves, as they should be.</summary>
    static List<(string File, string Text)> Sorted(
        List<(string File, string Text)> sources, HashSet<string> elsewhere, string project = "Game")
    {
        var (code, read) = Read(sources, project);
        List<(string, string)> changed = [];
        foreach (var file in code.Files)
        {
            var before = file.ToString();
            List<(int Start, int Length, string Text)> edits = [];
            foreach (var type in file.GetRoot().DescendantNodes().OfType<TypeDeclarationSyntax>())
            {
                // Without a line the position is int.MaxValue, so no member counts as being below
                // it.
                var line = type.Members.FirstOrDefault(HasLine)?.SpanStart ?? int.MaxValue;
                // Takes the unread members that belong below, including those already there,
                // because the whole lower part is cut out and written anew under a fresh line.
                var unread = type.Members.Where(CanBeUnread).Where(member =>
                    code.Declared(member) is { } symbol && !IsRead(symbol, read)
                    && (member.SpanStart >= line || !elsewhere.Contains(symbol.Name))).ToList();
                // Full spans take in the leading comments, so a summary goes with its member. A
                // member that stays but carries the line is only stripped of it.
                foreach (var member in type.Members.Where(member => unread.Contains(member) || HasLine(member)))
                    edits.Add((member.FullSpan.Start, member.FullSpan.Length,
                        unread.Contains(member) ? "" : WithoutLine(member)));
                if (unread.Count == 0) continue;
                var indent = type.CloseBraceToken.LeadingTrivia.ToString() + "    ";
                var moved = unread.Select(member => "\n" + WithoutLine(member).TrimStart('\n'));
                // A length of 0 replaces nothing and inserts the lower part just before the
                // closing brace.
                edits.Add((type.CloseBraceToken.FullSpan.Start, 0, $"\n{indent}{Line}\n{string.Concat(moved)}"));
            }
            var after = before;
            // Applied from the end of the file backwards, so that each edit leaves the positions
            // of those still to come valid. Going forwards, a cut at 40 would shift an edit meant
            // for 100.
            foreach (var (start, length, text) in edits.OrderByDescending(edit => edit.Start))
                after = after[..start] + text + after[(start + length)..];
            // Cutting out the first member of a class leaves a blank line after the brace.
            after = after.Replace("{\n\n", "{\n");
            if (after != before) changed.Add((file.FilePath, after));
        }
        return changed;
    }

    /// <summary>
    /// Collects the declared form of each symbol that some name refers to, leaving out a member's
    /// references to itself.
    /// </summary>
    static (CompiledCode Code, HashSet<ISymbol> Read) Read(List<(string File, string Text)> sources, string project)
    {
        var code = new CompiledCode(sources, project);
        HashSet<ISymbol> read = new(SymbolEqualityComparer.Default);
        foreach (var (_, node, meaning) in code.Names)
        {
            // What only calls itself is not read.
            var reader = node.Ancestors().OfType<MemberDeclarationSyntax>().FirstOrDefault(CanBeUnread);
            if (reader is not null && SymbolEqualityComparer.Default.Equals(code.Declared(reader), meaning)) continue;
            // An extension method called on its receiver is traced back to its static declaration.
            // The loop then climbs the overridden members, so a call to an override marks the base
            // declaration as read as well.
            for (var called = (meaning as IMethodSymbol)?.ReducedFrom ?? meaning; called is not null;)
            {
                // Calls to a generic method carry concrete types; the original definition is what
                // the declaration in the source yields.
                read.Add(called.OriginalDefinition);
                called = called switch
                {
                    IMethodSymbol method => method.OverriddenMethod,
                    IPropertySymbol property => property.OverriddenProperty,
                    _ => null,
                };
            }
        }
        return (code, read);
    }

    /// <summary>Tests, tools, other projects and content may read a member too, and only its name shows it.</summary>
    static HashSet<string> WordsOutside(string project)
    {
        // Checking Game drops src/Game, whose own reads are resolved as symbols. Checking
        // Framework drops nothing, so all six folders count.
        var folders = new[] { "src/App", "src/Platform", "src/Game", "tests", "tools", "content" };
        return
        [
            .. from folder in folders
               where folder != $"src/{project}"
               from path in Directory.EnumerateFiles(
                   Path.Combine(CompiledCode.Root, folder), "*.*", SearchOption.AllDirectories)
               where path.EndsWith(".cs") || path.EndsWith(".json")
               from word in Regex.Matches(File.ReadAllText(path), @"\w+").Select(match => match.Value).Distinct()
               select char.ToUpperInvariant(word[0]) + word[1..],
        ];
    }

    /// <summary>
    /// A member that implements an interface counts as read, since callers may reach it through the
    /// interface without naming it.
    /// </summary>
    static bool IsRead(ISymbol member, HashSet<ISymbol> read) => read.Contains(member)
        || member.ContainingType.AllInterfaces.SelectMany(contract => contract.GetMembers()).Any(promised =>
            SymbolEqualityComparer.Default.Equals(
                member.ContainingType.FindImplementationForInterfaceMember(promised), member));

    /// <summary>Whether a member is there to be called. Content and saves fill what has an attribute or a setter.</summary>
    static bool CanBeUnread(MemberDeclarationSyntax member) =>
        member.Parent is ClassDeclarationSyntax or StructDeclarationSyntax or RecordDeclarationSyntax
        && member.AttributeLists.Count == 0 && !member.Modifiers.Any(SyntaxKind.OverrideKeyword)
        && member switch
        {
            MethodDeclarationSyntax method =>
                method.ExplicitInterfaceSpecifier is null && method.Identifier.Text != "GetAwaiter",
            PropertyDeclarationSyntax property => property.ExplicitInterfaceSpecifier is null
                && property.AccessorList?.Accessors.Any(part =>
                    part.Kind() is SyntaxKind.SetAccessorDeclaration or SyntaxKind.InitAccessorDeclaration) != true,
            _ => false,
        };

    /// <summary>
    /// Looks only at what precedes the member, so the line belongs to the first member beneath it.
    /// </summary>
    static bool HasLine(MemberDeclarationSyntax member) => member.GetLeadingTrivia().ToString().Contains(Line);

    /// <summary>
    /// Removes the line together with its line break and at most one blank line after it; Multiline
    /// lets the pattern match at the start of any line within the member's text.
    /// </summary>
    static string WithoutLine(MemberDeclarationSyntax member) =>
        Regex.Replace(member.ToFullString(), $"^[ ]*{Line}\n\n?", "", RegexOptions.Multiline);
}
