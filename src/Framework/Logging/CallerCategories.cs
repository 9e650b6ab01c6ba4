using System.Diagnostics;

namespace Tervani.FilteredLogger;

/// <summary>Works out who is logging.</summary>
static class CallerCategories
{
    static readonly Type[] OwnTypes = [typeof(CallerCategories), typeof(Logger), typeof(Log)];

    /// <summary>
    /// The caller's namespaces, class and method, each with all before it: A, A.B, A.B.Class, A.B.Class.Run.
    /// </summary>
    public static string[] OfThisCall()
    {
        var caller = new StackTrace().GetFrames().Select(frame => frame.GetMethod())
            .FirstOrDefault(method => method?.DeclaringType is { } type && !OwnTypes.Contains(type));
        if (caller?.DeclaringType is not { } owner) return [];

        // Lambdas and async methods live in classes that the compiler nests in the author's.
        while (owner.Name.StartsWith('<') && owner.DeclaringType is { } outer) owner = outer;
        string[] parts = [.. owner.Namespace?.Split('.') ?? [], owner.Name.Split('`')[0], caller.Name];
        return [.. parts.Select((_, index) => string.Join('.', parts[..(index + 1)]))];
    }
}
