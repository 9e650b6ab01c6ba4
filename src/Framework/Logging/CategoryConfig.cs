namespace Tervani.FilteredLogger;

/// <summary>A rule for the lines of one namespace, class or method.</summary>
public sealed class CategoryConfig
{
    /// <summary>Such as "Tervani.Ads", or a class or method with all that stands before it.</summary>
    public string category = "";

    public Severity logTypeFilter = Severity.Unfiltered;

    public uint minimumPriority;

    /// <summary>Whether an editor must leave the name alone.</summary>
    public bool readOnlyCategory;

    public static Severity EvaluateSeverityFilter(bool logInfo, bool logWarning, bool logError) =>
        (logInfo ? Severity.Info : 0) | (logWarning ? Severity.Warning : 0) | (logError ? Severity.Error : 0);

    // Nothing here calls what follows.

    /// <param name="switches">For information, warnings and errors.</param>
    public static Severity EvaluateSeverityFilter(bool[] switches) =>
        EvaluateSeverityFilter(switches[0], switches[1], switches[2]);
}
