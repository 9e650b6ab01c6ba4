using System.Reflection;

namespace Tervani.Native;

/// <summary>
/// Reaches an object's public members by name, for both directions of the bridge. Case makes no difference, so that
/// each side keeps its own way of writing names.
/// </summary>
public static class ByName
{
    const BindingFlags Reachable = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;

    /// <summary>Calls the method whose parameters take the arguments as they are: nothing is converted.</summary>
    public static object? Call(object target, string method, object?[] arguments)
    {
        var fitting = target.GetType().GetMember(method, MemberTypes.Method, Reachable).Cast<MethodInfo>()
            .FirstOrDefault(candidate => Takes(candidate.GetParameters(), arguments));
        if (fitting is not null) return fitting.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);

        var kinds = string.Join(", ", arguments.Select(argument => argument?.GetType().Name ?? "null"));
        throw new NativeCallException($"{target.GetType().Name} has no method {method}({kinds}).");
    }

    public static object? Read(object target, string property) =>
        target.GetType().GetProperty(property, Reachable) is { } found
            ? found.GetValue(target)
            : throw new NativeCallException($"{target.GetType().Name} has no field {property}.");

    static bool Takes(ParameterInfo[] parameters, object?[] arguments) =>
        parameters.Length == arguments.Length && parameters.All(parameter =>
            arguments[parameter.Position] is { } argument
                ? parameter.ParameterType.IsInstanceOfType(argument)
                : !parameter.ParameterType.IsValueType);
}
