namespace Tervani.Tester;

/// <summary>A fixed number of the latest messages.</summary>
public sealed class MessageBuffer(int size) : Buffer<ConsoleMessage>(size);
