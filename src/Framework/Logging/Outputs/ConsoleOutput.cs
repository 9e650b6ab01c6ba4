/*
 * Prints a line only if its severity is exactly Info, Warning or Error; None or a combined mask
 * prints nothing.
 */
namespace Tervani.FilteredLogger;

/// <summary>Writes to the standard output.</summary>
[FormerlyKnownAs("Tervani.FilteredLogger.Output.ConsoleOutput")]
public sealed class ConsoleOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, Entity? context = null)
    {
        if (severity is Severity.Info or Severity.Warning or Severity.Error) Console.WriteLine(message);
    }
}
