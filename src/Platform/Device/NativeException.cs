namespace Platform.Device;

/// <summary>An exception of the phone's own runtime.</summary>
[NativeClass("java.lang.Exception")]
public sealed class NativeException(string message) : INativeClass
{
    public string Message => message;
}
