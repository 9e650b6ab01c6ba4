using Sunmerra.Cinematics;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>Lets a test begin in the middle of a career.</summary>
static class HeadStart
{
    /// <summary>Makes a new record that of somebody who has flown all flights before this one.</summary>
    public static void SkipTo(this SaveData record, int flight)
    {
        record.SceneLevel = flight;
        record.PlaythroughCount = record.TaskFlowOrderVariantIndex = flight - 1;
        record.MovementTutorialCompleted = flight > 1 ? 1 : 0;
        if (flight > 2) record.ShownNewFeatureIds.Add(WayToWork.FeatureId);
        if (flight > 1) record.KnowTheTours();
    }
}
