namespace Tervani;

/// <summary>How bad a finding is.</summary>
public enum ValidationSeverity { Info, Warning, Error, BuildBlockingError }

/// <summary>One finding of the check that the configuration undergoes before it ships.</summary>
public sealed record ValidationResult(ValidationSeverity Severity, string Message);
