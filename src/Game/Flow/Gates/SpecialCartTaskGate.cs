namespace Sunmerra.Flow;

/// <summary>
/// Follows a flow's sections, to leave out the special-request round (its header and its trolley steps) for a player
/// who has nothing to hand out.
/// </summary>
public sealed class SpecialCartTaskGate
{
    /// <summary>The section that opens the round.</summary>
    public const string SpecialRequestSectionName = "Special Request";

    /// <summary>The section that closes it.</summary>
    public const string BoardingSectionName = "BOARDING";

    bool isInSpecialPhase;

    /// <summary>Takes note of the next task of the flow.</summary>
    public void AdvancePhaseBoundary(BaseTaskSo task) => isInSpecialPhase = task switch
    {
        SectionTask { SectionName: SpecialRequestSectionName } => true,
        SectionTask { SectionName: BoardingSectionName } => false,
        _ => isInSpecialPhase,
    };

    /// <summary>Whether the task is part of the round.</summary>
    public bool ShouldSkipTask(BaseTaskSo task) => task switch
    {
        SectionTask section => section.SectionName == SpecialRequestSectionName,
        { MovesItsTarget: true } =>
            isInSpecialPhase && LandingStandLookResolver.IsCartTarget(task.TargetObjectTypeName),
        _ => false,
    };
}
