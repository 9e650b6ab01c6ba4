/*
 * Forwards calls and reads by member name to the wrapped object through ByName. Arguments that are
 * handles are unwrapped on the way in, and results are checked, or wrapped in a new handle, on the
 * way out. Whatever a call throws surfaces as a NativeCallException.
 */
using Tervani.Native;

namespace Platform.Device;

/// <summary>An object of this side as the framework holds it: known by the names of its members only.</summary>
public sealed class NativeHandle(object target) : INativeObject
{
    object Target => target;

    public void Call(string method, params ReadOnlySpan<object?> arguments) => Invoke(method, arguments.ToArray());

    public T Call<T>(string method, params ReadOnlySpan<object?> arguments) =>
        Export<T>(Invoke(method, arguments.ToArray()), method);

    public T Get<T>(string field) => Export<T>(ByName.Read(target, field), field);

    object? Invoke(string method, object?[] arguments)
    {
        try
        {
            return ByName.Call(target, method, Array.ConvertAll(arguments, Import));
        }
        catch (Exception failure) when (failure is not NativeCallException)
        {
            throw new NativeCallException($"{target.GetType().Name}.{method} failed: {failure.Message}", failure);
        }
    }

    static object? Import(object? argument) => argument is NativeHandle handle ? handle.Target : argument;

    /// <summary>
    /// The type must match without conversion: an int asked for as a long throws. Null passes for a
    /// reference or nullable type, but throws for a plain int.
    /// </summary>
    T Export<T>(object? value, string member) => value switch
    {
        not null when typeof(T) == typeof(INativeObject) => (T)(object)new NativeHandle(value),
        T expected => expected,
        null when default(T) is null => default!,
        _ => throw new NativeCallException($"{target.GetType().Name}.{member} gave no {typeof(T).Name}."),
    };
}
