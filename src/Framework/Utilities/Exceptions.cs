namespace Tervani;

/// <summary>Reports programming errors: thrown or only logged, as the section "diagnostics" says.</summary>
public static class Exceptions
{
    /// <summary>Raised with an error that was logged instead of thrown.</summary>
    public static event Action<Exception> WouldThrow
    {
        add => Policy.WouldThrow += value;
        remove => Policy.WouldThrow -= value;
    }

    static ExceptionPolicy Policy => Surroundings.CurrentOrNone?.ExceptionPolicy ?? new ExceptionPolicy();

    /// <summary>Follows the section's "throwExceptions" from now on; without one, errors are thrown.</summary>
    public static void Initialize(PropertyTree? diagnosticsConfig) =>
        Policy.Follow(diagnosticsConfig?.GetProperty(nameof(DiagnosticsConfig.throwExceptions)) ?? new("true"));

    /// <summary>Stops following the configuration and keeps its last word.</summary>
    public static void Deinitialize() => Policy.Follow(null);

    /// <summary>Throws, or logs and returns: the caller must be ready to go on.</summary>
    public static void Throw(Exception exception) => Policy.Report(exception);
}
