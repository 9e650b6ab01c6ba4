using System.Text.Json.Serialization;

namespace Sunmerra.Progress;

/// <summary>What every saved record begins with.</summary>
public abstract class BaseSaveData
{
    /// <summary>The layout that the record was written in.</summary>
    [JsonPropertyOrder(-1)] public int Version { get; set; } = 1;

    /// <summary>Whether it holds something that cannot be mended, so that its backup is the better choice.</summary>
    public virtual bool IsDamaged() => false;
}
