/*
 * Lists the identifiers and versions that LevelPlay runs with, as values to copy, and offers two
 * buttons for the kit's checks. FillContent adds the identifiers and buttons first, then the
 * adapters and the ad unit ids. The services are looked up once, while the panel is filled, so
 * what it shows does not follow later changes.
 */
using Tervani.Attribution;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Shows how the mediation is set up, and starts its kit's own checks.</summary>
public sealed class LevelPlayFoldout : ITesterGUIFoldout
{
    const string Tag = $"[{nameof(LevelPlayFoldout)}]";

    public string Name => "LevelPlay";

    public void FillContent(IElementFactory factory)
    {
        var config = LevelPlayConfigNode.Current;
        AddIdentifiers(factory, config);
        // The suite is launched from the initializer's callback, so it waits for the kit; the
        // validation below is called directly.
        factory.AddButton("Test Suite", () => LevelPlayInitializer.EnsureIronSourceIsInitialized(LaunchTestSuite));
        factory.AddButton("Validate Integration", ValidateIntegration);

        // Matches a list with at least one entry, so null and an empty list both end here, and the
        // ad unit ids are then left out as well.
        if (LevelPlayAdapterVersionInfo.AdapterList is not [_, ..] adapters)
        {
            factory.AddLabel("Adapter info not available.\nThis is normal when running in editor.");
            return;
        }

        AddAdapters(factory.AddSubFactory("Adapter Versions"), adapters);
        var units = factory.AddSubFactory("Ad Unit Ids:");
        // Formats come in descending order of their enum values. One setting can hold several ids:
        // "a, b" gives the rows "a" and "b", and a missing setting gives none.
        foreach (var format in Enum.GetValues<LevelPlayAdFormat>().Reverse())
            foreach (var id in config.adUnitsConfiguration?.IdsOf(format)?.Split(',') ?? [])
                units.AddCopiableValue(format.ToString(), id.Trim());
    }

    static void AddIdentifiers(IElementFactory factory, LevelPlayConfigNode config)
    {
        factory.AddCopiableValue("App Key", config.appKey);
        factory.AddCopiableValue("AdMob ID", config.adMobAppId);
        factory.AddCopiableValue("Service ID", config.serviceId);

        if (Core.GetService<LevelPlayUserJourneyService>() is { } journey)
            factory.AddCopiableValue("User Id (User Journey)", journey.UserId);
        else
            factory.AddLabel("(No User Id (User Journey)).");

        if (Core.GetService<IAttributionService>() is { } attribution)
            factory.AddCopiableValue("UserJourney Attribution Id (UniqueDeviceId)", attribution.UniqueDeviceId);
        else
            factory.AddLabel("(No User Journey Attribution Id (UniqueDeviceId)).");
    }

    static void AddAdapters(IElementFactory section, List<LevelPlayAdapterVersionInfo> adapters)
    {
        section.AddButton("Copy adapter versions:", () =>
        {
            // One line for each adapter, such as "name: 1.2", under a common heading.
            Clipboard.Text = "Android adapters:\n"
                + string.Concat(adapters.Select(adapter => $"{adapter.name}: {adapter.version}\n"));
            Engine.Log.Info($"{Tag} Copied adapter info");
        });
        foreach (var adapter in adapters) section.AddCopiableValue("", $"{adapter.name} {adapter.version}");
    }

    static void LaunchTestSuite()
    {
        Engine.Log.Info($"{Tag} Launching test suite.");
        LevelPlayInitializer.Sdk.LaunchTestSuite();
    }

    static void ValidateIntegration()
    {
        Engine.Log.Info($"{Tag} Validating integration. (check native logs)");
        LevelPlayInitializer.Sdk.ValidateIntegration();
    }
}
