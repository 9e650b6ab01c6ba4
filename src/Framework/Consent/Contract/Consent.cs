namespace Tervani.Consent;

public enum ConsentStatus
{
    /// <summary>Not decided yet.</summary>
    Unknown,

    Granted,
    Denied,

    /// <summary>No view is configured that could decide it.</summary>
    Unavailable,
}

[Flags]
public enum ConsentContextFlags
{
    None = 0,

    /// <summary>The age was denied because no answer was given, not because of a known age.</summary>
    NoStrictAgeSignal = 1,
}

/// <summary>One decision. Its default value reads as undecided.</summary>
/// <param name="ServiceIdentifier">The consent platform's id of the service, for legal decisions.</param>
public readonly record struct Consent(
    ConsentType Type,
    string? ServiceIdentifier,
    ConsentStatus Status,
    ConsentContextFlags ContextFlags = ConsentContextFlags.None)
{
    public Consent(ConsentType type, ConsentStatus status, ConsentContextFlags flags = ConsentContextFlags.None)
        : this(type, null, status, flags) { }
}
