/*
 * Checks the game as a whole: one test runs the content check over its types, the other searches
 * its assemblies by reflection for static fields that could hold state. Both collect their
 * findings before asserting, so one failure lists them together.
 */
using System.Reflection;
using Sunmerra.App;

namespace Tests;

public class WholeGameTests
{
    [Fact]
    public void ContentIsSound()
    {
        using var folder = new TemporaryFolder();
        var problems = ContentCheck.Run(TestHost.Options(folder) with { Types = WholeGame.Types });
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void TheGameKeepsNoStateOutsideItsWorld()
    {
        const BindingFlags statics =
            BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        // A readonly field passes only if its type cannot grow: a static readonly int is fine, a
        // static readonly List<int> is reported. CanGrow also searches base interfaces, because
        // GetMethod on IList<T> does not find the Clear inherited from ICollection<T>.
        var mutable = WholeGame.Assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.Name.StartsWith('<')).SelectMany(type => type.GetFields(statics))
            .Where(field => !field.IsLiteral && (!field.IsInitOnly || CanGrow(field.FieldType)))
            .Select(field => $"{field.DeclaringType}.{field.Name}").ToList();
        Assert.True(mutable.Count == 0,
            $"Keep state in World.Local, and declare a table as read-only:\n{string.Join('\n', mutable)}");

        // The read-only and frozen collections have no public way to empty them; the immutable ones return a copy.
        static bool CanGrow(Type type) => type == typeof(System.Text.StringBuilder)
            || type.GetInterfaces().Where(_ => type.IsInterface).Prepend(type)
                .Any(kind => kind.GetMethod("Clear", Type.EmptyTypes)?.ReturnType == typeof(void));
    }
}
