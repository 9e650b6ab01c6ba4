namespace Sunmerra.SafetyBriefing;

/// <summary>What the safety briefing needs of the player's display.</summary>
public interface IBriefingDisplay
{
    /// <summary>The panel with the target.</summary>
    HostessQteUI HostessQteUI { get; }
}
