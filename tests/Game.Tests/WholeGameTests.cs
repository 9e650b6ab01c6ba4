using System.Reflection;
using Sunmerra.App;

namespace Tests;

public class WholeGameTests
{
    [Fact]
    public void ContentIsSound()
    {
        using var folder = new TemporaryFolder();
        var options = TestHost.Options(folder) with { Types = new TypeRegistry(Assemblies.All) };
        var problems = ContentCheck.Run(options);
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void TheGameKeepsNoStateOutsideItsWorld()
    {
        const BindingFlags statics =
            BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var mutable = Assemblies.All.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.Name.StartsWith('<'))
            .SelectMany(type => type.GetFields(statics)).Where(field => !field.IsInitOnly && !field.IsLiteral);
        Assert.Empty(mutable.Select(field => $"{field.DeclaringType}.{field.Name}"));
    }
}
