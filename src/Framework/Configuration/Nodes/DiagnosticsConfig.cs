namespace Tervani;

/// <summary>What <see cref="Exceptions"/> does with a programming error.</summary>
public sealed class DiagnosticsConfig : ConfigNode
{
    public const string ConfigKey = "diagnostics";

    /// <summary>Whether it is thrown, or only logged.</summary>
    public bool throwExceptions = true;

    public override string Key => ConfigKey;
}
