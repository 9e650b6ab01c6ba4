namespace Tervani.Native;

/// <summary>
/// A class or object on the native side. Numbers, flags, texts and <see cref="NativeProxy"/> listeners cross as they
/// are; any other object comes back as another <see cref="INativeObject"/>. Whatever goes wrong over there is a
/// <see cref="NativeCallException"/> here.
/// </summary>
public interface INativeObject
{
    void Call(string method, params ReadOnlySpan<object?> arguments);

    T Call<T>(string method, params ReadOnlySpan<object?> arguments);

    /// <summary>Reads a field.</summary>
    T Get<T>(string field);
}
