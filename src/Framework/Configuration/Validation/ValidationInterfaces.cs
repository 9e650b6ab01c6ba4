namespace Tervani;

/// <summary>A node or other asset that checks its own values.</summary>
public interface IPreBuildValidatedAsset
{
    IEnumerable<ValidationResult> ValidatePrebuild();
}

/// <summary>A check that looks at several nodes together.</summary>
public interface IConfigurationValidationExtension
{
    IEnumerable<ValidationResult> Validate(ValidationContext context);
}

/// <summary>Adds a line to the head of the check's report.</summary>
public interface IConfigurationValidationReportMetadataProvider
{
    string GetReportMetadataLine();
}
