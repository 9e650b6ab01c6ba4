namespace Sunmerra.Core;

/// <summary>Whether spoken lines are left out.</summary>
public static class VoiceMute
{
    /// <summary>No setting mutes them.</summary>
    public static bool Muted => false;
}
