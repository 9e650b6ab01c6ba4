using Sunmerra.Books;
using Sunmerra.Cinematics;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>Lets a test begin in the middle of a career.</summary>
static class HeadStart
{
    /// <summary>Of the points that its flights could have given, a career gets about so many.</summary>
    const float UsualShare = 0.9f;

    /// <summary>Makes a new record that of somebody who has flown all flights before this one.</summary>
    public static void SkipTo(this SaveData record, int flight)
    {
        record.SceneLevel = flight;
        record.PlaythroughCount = record.TaskFlowOrderVariantIndex = flight - 1;
        record.MovementTutorialCompleted = flight > 1 ? 1 : 0;
        if (flight > 2) record.ShownNewFeatureIds.Add(WayToWork.FeatureId);
        if (flight > 1) record.KnowTheTours();
    }

    /// <summary>The same with the level and the job that they will have reached, and trained for supplies of some stars.</summary>
    public static void WorkUpTo(this SaveData record, int flight, int stars)
    {
        record.SkipTo(flight);
        var possible = Enumerable.Range(1, flight - 1).Select(ShippedFlights.LevelOf)
            .Sum(level => level.MaxSatisfactionPotential);
        record.Xp = Maths.RoundToInt(possible * UsualShare);
        var levels = Content.Asset<LevelProgressionData>("LevelProgression");
        while (levels.ReachesNextLevel(record.Level, record.Xp)) record.Level++;

        record.OwnedSkills.AddRange(Content.AssetsIn<ContentSubCategorySo>()
            .Where(item => item.StarRating <= stars).Select(item => item.RequiredSkillItem).OfType<SkillSo>()
            .Where(skill => skill.RequiredCharacterLevel <= record.Level + 1).Select(skill => skill.SkillID));
        var job = Content.AssetsIn<AirlineRequirementObject>()
            .Where(offer => offer.RequiredCharacterLevel <= record.Level + 1)
            .MaxBy(offer => offer.RequiredCharacterLevel)!;
        record.AirlineCompany = (int)job.CurrentAirline;
    }
}
