namespace Tervani.Native;

/// <summary>A class or member is missing on the native side, or a call failed there.</summary>
public sealed class NativeCallException(string message, Exception? cause = null) : Exception(message, cause);
