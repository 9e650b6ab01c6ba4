/*
 * Hands the user's id and the app key to the ad-quality kit over the native bridge, while the base
 * class keeps the id and the started flag.
 */
using Tervani.Attribution;
using Tervani.Native;

namespace Tervani.Ads;

/// <summary>Reaches the ad-quality kit through the phone's bridge.</summary>
[RequiredServices(typeof(IAttributionService))]
public sealed class AndroidLevelPlayUserJourneyService : LevelPlayUserJourneyService
{
    const string Package = "com.ironsource.adqualitysdk.sdk";

    static INativeObject Kit => Phone.Class($"{Package}.IronSourceAdQuality").Call<INativeObject>("getInstance");

    public override void StartUserJourney(string appKey)
    {
        // Runs first, since it fills an empty UserId from attribution, which the builder reads
        // next.
        base.StartUserJourney(appKey);
        var builder = Phone.New($"{Package}.ISAdQualityConfig$Builder");
        builder.Call("setUserId", UserId);
        Kit.Call("initialize", appKey, builder.Call<INativeObject>("build"));
    }

    public override void ChangeUserId(string? userId)
    {
        base.ChangeUserId(userId);
        // Before the start the id is only stored, and StartUserJourney passes it on later.
        if (LevelPlayStarted) Kit.Call("changeUserId", userId);
    }
}
