namespace Tervani;

/// <summary>A text is not JSON; the message says where.</summary>
public sealed class InvalidJsonFormatException(string? message = null, Exception? inner = null)
    : Exception(message, inner);
