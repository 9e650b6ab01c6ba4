namespace Tervani.Consent;

/// <summary>What came of asking: decisions, an error, or some of both. With neither it is invalid.</summary>
/// <param name="ConsentErrors">The errors of single views, by the types that each was to decide.</param>
public readonly record struct ConsentViewResult(
    IReadOnlyList<Consent>? Consents,
    string? Error = null,
    IReadOnlyDictionary<ConsentType, string>? ConsentErrors = null)
{
    public ConsentViewResult(Consent consent) : this([consent]) { }

    public ConsentViewResult(string error) : this(null, error) { }

    public bool HasError => !string.IsNullOrEmpty(Error);

    public override string ToString()
    {
        if (Consents is null) return "invalid empty result.";
        if (HasError) return $"an error: '{Error}'.";
        return string.Concat(Consents.Select(consent =>
            $"\ntype={consent.Type} service={(consent.ServiceIdentifier is { Length: > 0 } id ? id : "none")} "
            + $"status={consent.Status} contextFlags={consent.ContextFlags}"));
    }
}
