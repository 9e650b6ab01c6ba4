namespace Tervani.FilteredLogger;

/// <summary>How grave a line is; as a mask, which lines pass.</summary>
[Flags]
public enum Severity
{
    None = 0,
    Info = 1,
    Warning = 2,
    Error = 4,
    All = Info | Warning | Error,

    /// <summary>The mask of a filter that nobody has set.</summary>
    Unfiltered = int.MaxValue,
}
