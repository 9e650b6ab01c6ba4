namespace Sunmerra.Flow;

/// <summary>
/// From which flight on each sort of content appears. The game reads the asset "FlightContentGateConfig".
/// </summary>
[Authored]
public sealed class FlightContentGateConfigSo : Asset
{
    /// <summary>The briefing page that introduces special requests.</summary>
    public int SpecialRequestsBriefingPageIndex { get; init; } = 1;

    /// <summary>The briefing page that introduces emergencies.</summary>
    public int EmergencyBriefingPageIndex { get; init; } = 2;

    /// <summary>First flight with special requests.</summary>
    public int SpecialRequestsUnlockLevel { get; init; } = 2;

    /// <summary>First flight with emergencies.</summary>
    public int EmergencyUnlockLevel { get; init; } = 3;

    /// <summary>First flight with vacuum cleaning.</summary>
    public int VacuumUnlockLevel { get; init; } = 4;

    /// <summary>First flight with scratch cards.</summary>
    public int ScratchCardUnlockLevel { get; init; } = 2;

    /// <summary>First flight whose briefing offers to double the budget.</summary>
    public int X2ContentMoneyRewardedUnlockLevel { get; init; } = 2;
}
