/*
 * Decides whether a reported error is thrown or only logged: Follow subscribes to a setting, and
 * Read turns its text into the flag that Report checks.
 */
using Tervani.FilteredLogger;

namespace Tervani;

/// <summary>The state behind <see cref="Exceptions"/>.</summary>
sealed class ExceptionPolicy
{
    SmartProperty<string>? setting;
    bool throws;

    public event Action<Exception>? WouldThrow;

    public void Follow(SmartProperty<string>? newSetting)
    {
        setting?.ValueChanged -= Read;
        setting = newSetting;
        if (setting is null) return;
        setting.ValueChanged += Read;
        Read(setting.Value);
    }

    public void Report(Exception exception)
    {
        if (throws) throw exception;
        WouldThrow?.Invoke(exception);
        OrinOutput.Write($"Exception has not been thrown! {exception.Message}", FilteredLogger.Severity.Error);
    }

    /// <summary>
    /// "True" in any letter case throws; null, "1" or "yes" only logs.
    /// </summary>
    void Read(string? text) => throws = bool.TrueString.Equals(text, StringComparison.OrdinalIgnoreCase);
}
