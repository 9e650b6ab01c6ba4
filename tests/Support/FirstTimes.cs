using Sunmerra.Progress;
using Sunmerra.Tours;

namespace Tests;

/// <summary>Tours and announcements wait for the player, so only a test that starts as a new one meets them.</summary>
static class FirstTimes
{
    public static IEnumerable<string> TourIds =>
    [
        .. Content.Asset<PreFlightBriefingTutorialConfigSO>("BriefingTours").Pages.Select(page => page.TutorialSaveId),
        .. Content.Asset<CharacterRoomTutorialConfigSO>("TabletTours").Tutorials.Select(tour => tour.TutorialId),
        Content.Asset<CharacterPanelTutorialConfigSO>("MirrorTour").TutorialId,
    ];

    /// <summary>What a tour pays.</summary>
    public static int GemsOf(string tourId)
    {
        var pages = Content.Asset<PreFlightBriefingTutorialConfigSO>("BriefingTours").Pages;
        var tours = Content.Asset<CharacterRoomTutorialConfigSO>("TabletTours").Tutorials;
        return pages.Where(page => page.TutorialSaveId == tourId).Sum(page => page.CompletionGemReward)
            + tours.Where(tour => tour.TutorialId == tourId).SelectMany(tour => tour.Steps)
                .Where(step => step.RewardType == TutorialRewardType.Gem).Sum(step => step.RewardAmount);
    }

    /// <summary>Makes a record that of somebody who has seen them all.</summary>
    public static SaveData KnowTheTours(this SaveData record)
    {
        var features = Content.Asset<NewFeatureCatalogSO>("NewFeatures").Features.Select(feature => feature.SaveKey);
        record.CompletedTutorialIds = [.. record.CompletedTutorialIds.Union(TourIds)];
        record.ShownNewFeatureIds = [.. record.ShownNewFeatureIds.Union(features)];
        return record;
    }
}
