namespace Tervani.Consent;

/// <summary>Which view decides which type of consent.</summary>
public sealed class ConsentConfigNode : ConfigNode, IPreBuildValidatedAsset
{
    public const string ConfigKey = "consent";

    public List<ConsentTypeViewConfiguration>? consentTypeViewConfigurations;

    public override string Key => ConfigKey;

    /// <summary>One wrong view cancels the whole first ask, and with it every ad of the run.</summary>
    public IEnumerable<ValidationResult> ValidatePrebuild() =>
        from entry in consentTypeViewConfigurations ?? []
        where entry.HasView && ReflectionUtility.CreateAs<IConsentView>(entry.consentViewTypeName)
            ?.SupportedConsentTypes.HasFlag(entry.consentType) != true
        select new ValidationResult(ValidationSeverity.BuildBlockingError,
            $"'{entry.consentViewTypeName}' is no consent view for {entry.consentType}.");
}

public sealed class ConsentTypeViewConfiguration
{
    public ConsentType consentType;

    /// <summary>The full name of an <see cref="IConsentView"/>.</summary>
    public string? consentViewTypeName;

    /// <summary>Whether it is asked for when the service starts.</summary>
    public bool askForConsentAutomatically;

    public bool HasView => !string.IsNullOrEmpty(consentViewTypeName);
}
