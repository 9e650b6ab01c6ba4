/*
 * Checks that older names keep working: the Container methods as another way to property trees,
 * log settings stored under a former type name, and type names registered as former ones in
 * ReflectionUtility. The last test also covers leaving an assembly out of the type search, which
 * depends on the order of calls.
 */
using Tervani;
using Tervani.FilteredLogger;

namespace Tests.Services;

public class OlderNameTests
{
    [Fact]
    public void AContainerIsATreeWhereverThatHasAMeaning()
    {
        using var host = new BareFramework(""" "logger": { "customCategories": [{ "category": "Cabin" }] } """);
        var container = Json.SerializeToContainer(new CategoryConfig { category = "Galley" });

        Assert.Equal("Galley", Json.DeserializeFromContainer<CategoryConfig>(container).category);
        Assert.StartsWith("""{"category":"Galley",""", Json.GetJsonFromContainer(container));
        // Both ways must lead to the same node object, not to two equal ones.
        Assert.Same(Tervani.Core.Config.GetConfigNode<LoggerConfiguratorConfigNode>("logger"),
            Tervani.Core.Config.GetDeserializedContainer(typeof(LoggerConfiguratorConfigNode), "logger"));
        // Operations that have no meaning for a tree are refused with an exception instead of
        // returning something empty.
        Assert.All<Action>([() => container.GetContainer("a"), () => Json.GetContainerFromJson("{}")],
            operation => Assert.Throws<NotSupportedException>(operation));
    }

    /// <summary>
    /// The text asks for a class by its old name and assembly, and the caller only for
    /// JsonConfigNode. The lookup must end at the legacy class, which still reads customCategories.
    /// </summary>
    [Fact]
    public void StoredLogSettingsOfTheOldTypeStillLoad()
    {
        using var host = new BareFramework();
        var node = Json.DeserializeFromString<JsonConfigNode>("""
            {"core_InstanceType":"Tervani.FilteredLoggerConfigurator.LoggerConfiguratorConfigNode, LoggerConfigurator",
             "customCategories": [{ "category": "Cabin" }] }
            """);

        var legacy = Assert.IsType<LoggerConfiguratorLegacyJsonConfigNode>(node);
        Assert.Equal("Cabin", Assert.Single(legacy.customCategories).category);
    }

    [Fact]
    public void AnAssemblyCanBeIgnoredOnlyBeforeTheFirstLookAndANameAddedAtAnyTime()
    {
        using var host = new TestHost();
        var platform = typeof(Platform.Device.Journal).Assembly;
        Assert.True(ReflectionUtility.TryRegisterIgnoredAssembly(platform.GetName().Name!));
        // GetAllTypes is the first look at the types. From then on the set is settled, which is
        // why the next registration returns false.
        Assert.DoesNotContain(ReflectionUtility.GetAllTypes(), type => type.Assembly == platform);
        Assert.False(ReflectionUtility.TryRegisterIgnoredAssembly("Other"));

        ReflectionUtility.AddFormerTypeName("Old.Cell", typeof(JsonProperty).FullName!);
        Assert.Equal(typeof(JsonProperty[]), ReflectionUtility.GetTypeIncludingFormerNames("Old.Cell[]"));
        // A former name can have only one meaning, so giving Old.Cell a second one throws.
        Assert.Throws<ArgumentException>(() => ReflectionUtility.AddFormerTypeName("Old.Cell", typeof(Config)));
    }
}
