/*
 * Gives any object three log methods, one for each level, whose lines name its run-time class and,
 * unless told otherwise, the calling member.
 */
using System.Runtime.CompilerServices;

namespace Tervani.Attribution;

/// <summary>Writes log lines that begin with a class and the operation that writes them.</summary>
static class AttributionLog
{
    extension(object speaker)
    {
        public void Note(string? text = null, [CallerMemberName] string operation = "") =>
            Log.Info(Line(speaker, operation, text));

        public void Warn(string text, [CallerMemberName] string operation = "") =>
            Log.Warning(Line(speaker, operation, text));

        public void Complain(string text, [CallerMemberName] string operation = "") =>
            Log.Error(Line(speaker, operation, text));
    }

    /// <summary>
    /// A call to Note in Start of class A gives "A :: Start", and with text "x" it gives "A ::
    /// Start :: x".
    /// </summary>
    static string Line(object speaker, string operation, string? text) =>
        $"{speaker.GetType().Name} :: {operation}{(text is null ? "" : " :: ")}{text}";
}
