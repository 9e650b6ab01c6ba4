/*
 * Checks how configuration patches reach the raw settings, the nodes read from them and the files
 * kept for the next start. Many tests embed a small section "a", hand JSON to
 * ConfigTools.ApplyPatch and then compare the raw tree, through Values, or a Section node they
 * hold. A permanent patch is stored together with a counter-patch, which the next patch uses to
 * withdraw it, while temporary patches add up. Hosts that share a TemporaryFolder act as
 * successive runs of one installation. Live reads static state of the current world, so a host has
 * to exist first.
 */
using System.Diagnostics;
using Tervani;

namespace Tests.Services;

public class ConfigurationTests
{
    /// <summary>
    /// Has x but neither y nor z, so a patch that sets those adds properties which its
    /// counter-patch can only turn into null.
    /// </summary>
    const string Embedded =
        """ "a": { "x": 1, "list": [1], "pair": [1, 2], "map": { "k": 1 }, "inner": { "x": 1 } } """;
    const string P1 = """{"a":{"x":2,"y":5}}""";
    const string P2 = """{"a":{"z":7}}""";

    static Config Live => Tervani.Core.Config;

    /// <summary>
    /// Reads the raw tree, not a node. A dash stands for a property that does not exist, "null" for
    /// one that was added and then withdrawn: "1 null 7" means x is 1, y was withdrawn and z is 7.
    /// </summary>
    static string Values => string.Join(' ', "xyz".Select(key => Live.GetProperty($"a/{key}")?.Value ?? "-"));

    [Fact]
    public void APermanentPatchOutlastsARestartUntilTheNextOneWithdrawsIt()
    {
        // The folder outlives the three hosts, which makes them three runs. None of them is
        // started, as the configuration can be read and patched without the services.
        using var data = new TemporaryFolder();
        using (new BareFramework(Embedded, data))
        {
            ConfigTools.ApplyPatch(P1, permanent: true);
            // The counter-patch holds the values from before the patch: x was 1, and y did not
            // exist, hence null.
            Assert.Equal("""{"a":{"x":1,"y":null}}""", File.ReadAllText(data.PathOf("services/lastCounterPatch.json")));
            // A temporary patch withdraws the stored one in memory only: y turns null now, yet the
            // next run begins with P1 again.
            ConfigTools.ApplyPatch("""{"a":{"x":9}}""", permanent: false);
            Assert.Equal("9 null -", Values);
        }
        using (new BareFramework(Embedded, data))
        {
            Assert.Equal("2 5 -", Values);
            ConfigTools.ApplyPatch(P2, permanent: true);
            // P1 is withdrawn before P2 goes in, so x is back at 1 and y is null.
            Assert.Equal("1 null 7", Values);
            Assert.Equal("""{"a":{"z":null}}""", File.ReadAllText(data.PathOf("services/lastCounterPatch.json")));
        }
        // Here y is a dash and not null, because this run applies P2 alone to a fresh tree and P1
        // never touched it.
        using (new BareFramework(Embedded, data)) Assert.Equal("1 - 7", Values);
    }

    /// <summary>
    /// A number in the place of a section must not replace it, at the top or further down. The
    /// second patch also withdraws the first, and that must not harm the section either.
    /// </summary>
    [Theory]
    [InlineData("""{"a":5}""")]
    [InlineData("""{"a":{"inner":5}}""")]
    public void AValueInASectionsPlaceIsRefusedAndTheNextPatchLeavesTheSection(string refused)
    {
        using var host = new BareFramework(Embedded);
        ConfigTools.ApplyPatch(refused, permanent: true);
        ConfigTools.ApplyPatch("""{"b":{"x":1}}""", permanent: true);
        Assert.Equal(("1 - -", "1"), (Values, Live.GetProperty("a/inner/x")?.Value));
    }

    /// <summary>
    /// Each case names a frame host with which the start cannot end. The first run stores the
    /// patch, the second fails because of it, and the third must start, so a failed start has to
    /// drop the stored patch.
    /// </summary>
    [Theory]
    [InlineData("Nobody.KnowsIt")]
    [InlineData("Tervani.InputService")]
    [InlineData("Tervani.AssetsService")]
    public void APatchThatKeepsTheServicesFromStartingDoesSoOnce(string frameHost)
    {
        using var data = new TemporaryFolder();
        using (new BareFramework(data: data).Start())
            ConfigTools.ApplyPatch($$"""
                { "servicesFacade": { "servicesConfig": { "frameHostServiceType": "{{frameHost}}" } } }
                """, permanent: true);
        using (var host = new BareFramework(data: data))
        {
            // Services that wait for each other are an exception.
            Record.Exception(() => host.Start());
            // Checked apart from the exception, since a start may also fail without one.
            Assert.False(Tervani.Core.IsInitialized);
            host.Logged.Clear();
        }
        using (new BareFramework(data: data).Start()) Assert.True(Tervani.Core.IsInitialized);
    }

    /// <summary>
    /// The first case leaves the stored patch intact and changes the embedded configuration under
    /// it. The other two keep the configuration and damage the stored file, with JSON that breaks
    /// off or with text that is none.
    /// </summary>
    [Theory]
    [InlineData(Embedded + """, "new": {}""", P1)]
    [InlineData(Embedded, """{"a":{"x":2,""")]
    [InlineData(Embedded, "\0\0\0")]
    public void APatchOfAnotherBuildOrADamagedOneIsDiscardedAndCanBeAppliedAgain(string embedded, string onDisk)
    {
        using var data = new TemporaryFolder();
        using (new BareFramework(Embedded, data)) ConfigTools.ApplyPatch(P1, permanent: true);
        File.WriteAllText(data.PathOf("services/lastPatch.json"), onDisk);

        using var host = new BareFramework(embedded, data).Start();
        // y is a dash and not null, which shows that the patch was left out and not applied and
        // then withdrawn.
        Assert.Equal((true, "1 - -"), (Tervani.Core.IsInitialized, Values));
        Assert.Empty(Directory.GetFiles(Application.PersistentDataPath, "last*"));
        // The same patch must count as new after it was discarded, or applying it again would do
        // nothing.
        ConfigTools.ApplyPatch(P1, permanent: true);
        Assert.Equal("2 5 -", Values);
    }

    [Fact]
    public void APatchThatCouldNotBeStoredIsNotTakenForStored()
    {
        using var data = new TemporaryFolder();
        using var host = new BareFramework(Embedded, data);
        ConfigTools.ApplyPatch(P1, permanent: true);
        // A directory under the name of the file that is written first makes storing fail, while
        // the patch still takes effect in memory.
        Directory.CreateDirectory(data.PathOf("services/lastPatch.json.new"));
        ConfigTools.ApplyPatch(P2, permanent: true);
        Assert.Equal("1 null 7", Values);

        Directory.Delete(data.PathOf("services/lastPatch.json.new"));
        // Repeats the very patch that is already in effect. Were it taken for stored, it would be
        // skipped as unchanged and the file would still hold P1.
        ConfigTools.ApplyPatch(P2, permanent: true);
        Assert.Equal(P2, File.ReadAllText(data.PathOf("services/lastPatch.json")));
    }

    /// <summary>
    /// Without the counter-patch P1 cannot be withdrawn, and P2 on top would leave a mixture of
    /// both. So P2 is refused with an error and P1 stays in effect.
    /// </summary>
    [Fact]
    public void WithoutItsCounterPatchAStoredPatchIsNotReplaced()
    {
        using var host = new BareFramework(Embedded);
        ConfigTools.ApplyPatch(P1, permanent: true);
        FileUtility.DeleteFile(ConfigTools.LastCounterPatchFilename, TargetDirectory.PersistentDataPath);
        ConfigTools.ApplyPatch(P2, permanent: true);
        host.ExpectError("Can't load last patch's counter-patch");
        Assert.Equal("2 5 -", Values);
    }

    [Fact]
    public void APatchChangesAHeldNodeInPlaceAndTellsItOnce()
    {
        using var host = new BareFramework(Embedded);
        var (node, told) = (Live.GetConfigNode<Section>("a"), 0);
        // Held apart from its parent, to see that the nested object is changed in place too and
        // not exchanged.
        var inner = node.inner;
        node.UpdatedExternally += () => told++;
        const string patch = """{"a":{"x":2,"list":[4,5],"map":{"k":2,"new":3},"inner":{"x":6}}}""";
        ConfigTools.ApplyPatch(patch, permanent: true);
        // The second call changes nothing, so the node must not be told again and the count stays
        // 1.
        ConfigTools.ApplyPatch(patch, permanent: true);

        Assert.Same(node, Live.GetConfigNode<Section>("a"));
        // The list grows from one entry to two, but the map keeps its only key: k becomes 2 and
        // the unknown key is not added to the held node.
        Assert.Equal((1, 2, 6, "4,5", "[k, 2]"),
            (told, node.x, inner!.x, string.Join(',', node.list), string.Join(',', node.map)));
    }

    /// <summary>
    /// Every case puts the misfit before x, so x is 2 only if the patch goes on after the error.
    /// </summary>
    [Theory]
    [InlineData("""{"stranger":1,"x":2}""", "Could not find field `stranger`")]
    [InlineData("""{"pair":[7,8,9],"x":2}""", "Dynamic expansion of arrays")]
    [InlineData("""{"list":{"2000000000":1},"x":2}""", "too far behind")]
    [InlineData("""{"list":{"-1":1,"first":2},"x":2}""", "Could not update")]
    [InlineData("""{"inner":"text","x":2}""", "Could not update `inner`")]
    public void WhatDoesNotFitInAPatchIsLoggedAndTheRestApplied(string section, string error)
    {
        using var host = new BareFramework(Embedded);
        var node = Live.GetConfigNode<Section>("a");
        ConfigTools.ApplyPatch($$"""{"a":{{section}}}""", permanent: false);
        host.ExpectError(error);
        // An array too long for its field is refused as a whole, so pair[0] is still 1 and not 7.
        // The list keeps its one entry whichever index was asked for.
        Assert.Equal((2, 1, 1), (node.x, node.pair[0], node.list.Single()));
    }

    [Fact]
    public void AMissingOrUnreadableSectionGivesTheCodedDefaults()
    {
        // Section "a" is missing and "broken" has a text where a list belongs. One bad field makes
        // the whole section fall back, so its x is the coded -1 and not the configured 1.
        using var host = new BareFramework(""" "broken": { "x": 1, "list": "none" } """);
        var standard = Live.GetConfigNode<Section>("a");
        Assert.Equal(-1, Live.GetConfigNode<Section>("broken").x);
        host.ExpectError("Error while deserializing config for key broken");

        ConfigTools.ApplyPatch("""{"a":{"x":2}}""", permanent: false);
        // The node handed out while the section was missing is not tied to the tree and keeps -1.
        // Only a node fetched after the patch has its 2.
        Assert.Equal((-1, 2), (standard.x, Live.GetConfigNode<Section>("a").x));
    }

    /// <summary>
    /// A listener on "a" may read "b", so values are told after the whole merge: it sees b=3, not
    /// 1. The tree's own event comes last. The number 4 does not displace the section "kept", but
    /// null does displace "gone".
    /// </summary>
    [Fact]
    public void AMergeTellsOfItsValuesWhenAllAreInAndOnlyNullReplacesASection()
    {
        using var host = new BareFramework();
        var tree = Json.GetPropertyTreeFromJson("""{"a":1,"b":1,"kept":{},"gone":{}}""");
        var heard = new List<string>();
        tree.GetProperty("a")!.ValueChangedFrom += (now, old) => heard.Add($"{old}>{now} b={tree.GetProperty("b")}");
        tree.ObjectChanged += () => heard.Add("tree");
        tree.Update(Json.GetPropertyTreeFromJson("""{"a":2,"b":3,"kept":4,"gone":null}"""));
        Assert.Equal(["1>2 b=3", "tree"], heard);
        Assert.Equal("""{"a":2,"b":3,"gone":null,"kept":{}}""", Json.GetJsonFromPropertyTree(tree));
    }

    /// <summary>
    /// Takes each path of the shipped core settings, sections and single values alike, puts four
    /// unsuitable values there in turn and restarts the services. The start may log errors or fail,
    /// but it must come to an end.
    /// </summary>
    [Fact]
    public void NoPatchOfTheWrongShapeKeepsTheServicesFromEndingTheirStart()
    {
        var shipped = File.ReadLines(TestHost.RealContent.Locate("services/Core/config/core.json")!);
        // Drops the lines that are comments, so that the rest is plain JSON in one line.
        var text = string.Concat(shipped.Where(line => !line.TrimStart().StartsWith("//")));
        foreach (var path in PathsIn(Json.GetPropertyTreeFromJson(text)))
        {
            // The outer braces are cut off because BareFramework adds its own.
            using var host = new BareFramework(text[1..^1]).Start();
            foreach (var value in new[] { "\"text\"", "-1", "[null,[1]]", "null" })
            {
                // Wraps the value from the innermost key outwards: the path a, x with -1 gives
                // {"a":{"x":-1}}.
                var patch = path.Reverse().Aggregate(value, (inner, key) => $"{{\"{key}\":{inner}}}");
                ConfigTools.ApplyPatch(patch, permanent: false);
                // The restart stays in the same world, as a temporary patch would be lost with it.
                Tervani.Core.Deinitialize();
                Tervani.Core.Initialize();
                Assert.False(Tervani.Core.IsInitializing, $"{string.Join('/', path)} = {value}");
            }
            // Errors are expected here, so they are cleared before the host is disposed.
            host.Logged.Clear();
        }

        // Lists the keys of this level, then the paths below each section with its key in front:
        // {"a":{"x":1}} gives [a] and [a, x].
        static IEnumerable<string[]> PathsIn(PropertyTree tree) =>
        [
            .. tree.Properties.Keys.Concat(tree.PropertyTrees.Keys).Select(key => new[] { key }),
            .. tree.PropertyTrees.SelectMany(
                section => PathsIn(section.Value).Select(string[] (rest) => [section.Key, .. rest])),
        ];
    }

    /// <summary>
    /// Large patches must neither be cut short nor flood the log. Whether an entry fits depends on
    /// the field: a text is none for a list of numbers, and neither a number nor a section with a
    /// wrong x is one for parts.
    /// </summary>
    [Theory]
    [InlineData("list", "1", false)]
    [InlineData("list", "\"x\"", true)]
    [InlineData("parts", "{}", false)]
    [InlineData("parts", "1", true)]
    [InlineData("parts", "{\"x\":{}}", true)]
    public void AMegabyteOfPatchIsAppliedAndOnlyItsFirstMisfitsAreTold(string field, string entry, bool isMisfit)
    {
        using var host = new BareFramework(Embedded);
        var section = Live.GetConfigNode<Section>("a");
        // Fills about 1 MB, counting a comma for each entry: "1" takes two characters and gives
        // 524,288 entries, the longest entry takes nine and gives 116,508.
        var entries = string.Join(',', Enumerable.Repeat(entry, (1 << 20) / (entry.Length + 1)));

        var watch = Stopwatch.StartNew();
        ConfigTools.ApplyPatch($$$"""{"a":{"{{{field}}}":[{{{entries}}}]}}""", permanent: true);
        TestContext.Current.TestOutputHelper!.WriteLine($"{watch.ElapsedMilliseconds} ms");
        var told = host.Logged.FindAll(line => line.Severity == Severity.Error);
        host.Logged.Clear();
        // Adds both lists, as only one is patched. The embedded list has one entry and parts has
        // none, so 1 means that nothing was added to parts.
        var kept = section.list.Count + section.parts.Count;
        if (isMisfit && field == "parts") Assert.Equal(1, kept); // A section that is none leaves no empty place either.
        else Assert.InRange(kept, 100_000, 1 << 20);
        // About the first hundred misfits are logged one by one, and a closing line counts the
        // others.
        Assert.InRange(told.Count, isMisfit ? 100 : 0, isMisfit ? 102 : 0);
        Assert.Equal(isMisfit, told.Exists(line => line.Message.EndsWith("more entries of the patch did not fit.")));

        // The next patch, which also withdraws the huge one, is applied and gets its own error
        // logged, so the limit holds for one patch and not for good.
        ConfigTools.ApplyPatch("""{"a":{"x":7,"unheardOf":1}}""", permanent: false);
        Assert.Equal(7, section.x);
        host.ExpectError("Could not find field `unheardOf`");
    }

    /// <summary>
    /// The value goes into the node without an error, but the effective TypeFilter stays, as this
    /// build takes it from other settings.
    /// </summary>
    [Fact]
    public void APatchMayHoldSettingsThatOnlyOtherBuildsRead()
    {
        using var host = new TestHost();
        var logger = Live.GetConfigNode<Tervani.FilteredLogger.LoggerConfiguratorConfigNode>("logger");
        var filter = logger.TypeFilter;

        ConfigTools.ApplyPatch("""{"logger":{"devBuildFilterSettings":{"typeFilter":1}}}""", permanent: false);

        Assert.Equal((1, filter), ((int)logger.devBuildFilterSettings.typeFilter, logger.TypeFilter));
    }

    /// <summary>
    /// The inner world patches, logs and starts its own services while the outer one is alive. Once
    /// it is disposed, the static access leads back to the outer world, whose values, frame host
    /// and log must be untouched.
    /// </summary>
    [Fact]
    public void TwoWorldsShareNoConfigurationServiceOrLog()
    {
        using var outer = new BareFramework(Embedded).Start();
        var frameHost = Tervani.Core.FrameHost;
        using (new BareFramework(Embedded).Start())
        {
            ConfigTools.ApplyPatch(P1, permanent: true);
            Tervani.Log.Warning("inner");
            Assert.NotSame(frameHost, Tervani.Core.FrameHost);
        }
        Assert.Equal(("1 - -", frameHost), (Values, Tervani.Core.FrameHost));
        Assert.DoesNotContain("inner", outer.Lines);
    }

    [Fact]
    public void ASectionRepairsWhatAPatchBringsBeforeItsListenersReadItAndIsNamedIfItCannotBeUsed()
    {
        using var host = new TestHost();
        var (revenue, heard) = (Live.GetConfigNode<Tervani.Revenue.BusinessLogicConfigNode>("businessLogic"), "");
        // Records what a listener finds at the moment it is told. The patch brings 2, 0.5, 1, and
        // the listener must already see them sorted, with a 0 in front.
        revenue.UpdatedExternally += () => heard = string.Join(' ', revenue.mmpIapRevenueThresholds.thresholds);
        _ = Live.GetConfigNode<Tervani.Consent.UsercentricsConfigNode>("usercentrics");
        ConfigTools.ApplyPatch("""
            { "businessLogic": { "mmpIapRevenueThresholds": { "thresholds": [2, 0.5, 1] } },
              "usercentrics": { "generalRuleSetId": "" } }
            """, permanent: false);

        Assert.Equal("0 0.5 1 2", heard);
        Assert.Single(host.Logged,
            line => line.Message == "The settings under 'usercentrics' cannot be used as they are.");
    }

    [Fact]
    public void APatchCountsTheEntriesOfAListAsConfiguredHoweverTheSectionSortsThem()
    {
        // Both sections rearrange their entries when read, so positions in the held lists differ
        // from those in the configuration.
        using var host = new TestHost();
        var ages = Live.GetConfigNode<Tervani.Consent.UserAgeRangeConfigNode>("UserAgeRangeConfigNode");
        var steps = Live.GetConfigNode<Tervani.Revenue.BusinessLogicConfigNode>("businessLogic").mmpIapRevenueThresholds;
        Patch("""
            { "UserAgeRangeConfigNode": { "usePredefinedSetup": false, "regulations": [
                { "countryCode": "us", "requiredAge": 14 }, { "countryCode": " " }, { "countryCode": "gb" }] },
              "businessLogic": { "mmpIapRevenueThresholds": { "thresholds": [9, 4, 6] } } }
            """);
        // The blank country is dropped and the others are sorted and in capitals, while a 0 is put
        // before the thresholds.
        Assert.Equal(("GB US", "0 4 6 9"), Held());

        Patch("""
            { "UserAgeRangeConfigNode": { "regulations": { "1": { "countryCode": "fr" }, "2": { "countryCode": "at" } } },
              "businessLogic": { "mmpIapRevenueThresholds": { "thresholds": [5] } } }
            """);
        // Index 1 is the blank entry and 2 is "gb", as configured; counted in the held list, 1
        // would have hit US. Likewise [5] replaces the configured first entry, 9, and leaves 4 and
        // 6.
        Assert.Equal(("AT FR US", "0 4 5 6"), Held());
        Assert.Equal(14, ages.FindRegulation("US", null)!.requiredAge);

        static void Patch(string patch) => ConfigTools.ApplyPatch(patch, permanent: false);

        (string, string) Held() => (string.Join(' ', ages.regulations.Select(rule => rule.countryCode)),
            string.Join(' ', steps.thresholds));
    }

    [Fact]
    public void AnEntryThatPatchesAddToAListGoesWithTheLastOfThem()
    {
        using var data = new TemporaryFolder();
        using (Start())
        {
            var (segments, overrides) = Held();
            // Both patches write to the same places behind the shipped entries. The second
            // withdraws the first, so only its own entry may be there.
            ConfigTools.ApplyPatch(PatchWith("first"), permanent: true);
            ConfigTools.ApplyPatch(PatchWith("second"), permanent: true);
            Assert.Equal(($"second {segments}", $"{overrides} second"), Held());

            // Says nothing about either entry, so withdrawing the patch before has to remove them
            // wholly, without leaving empty places.
            ConfigTools.ApplyPatch("""{ "core_firebaseRemoteConfig": { "appId": "x" } }""", permanent: true);
            Assert.Equal((segments, overrides), Held());
        }
        using (Start()) Assert.DoesNotContain("second", $"{Held()}");

        TestHost Start() => new(options => options with { DataFolder = data.Path });

        string PatchWith(string name) => $$"""
            { "LevelPlayConfigNode": {
                "dynamicSegments": { "7": { "segmentName": "{{name}}", "appleThreshold": 1000 } } },
              "core_firebaseRemoteConfig": { "overrideValues": { "2": { "key": "{{name}}" } } } }
            """;

        static (string, string) Held() => (
            string.Join(' ', Live.GetConfigNode<Tervani.Ads.LevelPlayConfigNode>("LevelPlayConfigNode")
                .dynamicSegments.Select(segment => segment.segmentName)),
            string.Join(' ', Tervani.Remote.FirebaseRemoteConfigConfigNode.Live.overrideValues.Select(pair => pair.key)));
    }

    /// <summary>A section that is missing never hears of a patch, and a missing field cannot be restored.</summary>
    [Fact]
    public void TheShippedConfigurationHasEveryFieldOfEverySectionAndPassesTheirChecks()
    {
        using var host = new TestHost();
        var faults = new List<string>();
        foreach (var standard in ReflectionUtility.CreateAll<ConfigNode>())
        {
            // Null if the shipped configuration lacks the section; then each of its fields is
            // reported.
            var section = Live.GetPropertyTree(standard.Key);
            var written = Json.SerializeToPropertyTree(standard);
            faults.AddRange(written.Properties.Keys.Concat(written.PropertyTrees.Keys)
                .Where(field => section?.ContainsKey(field) != true).Select(field => $"{standard.Key} lacks {field}"));
            if (section is not null && Json.DeserializeFromPropertyTree(standard.GetType(), section) is ConfigNode raw)
            {
                // Compares the section before and after its own repair. Shipped settings should
                // need none, so any difference is a fault.
                var before = Json.SerializeToString(raw);
                raw.Validate();
                (raw as Tervani.Ads.PatternSelectorConfigNode)?.OnValidate();
                if (before != Json.SerializeToString(raw)) faults.Add($"{standard.Key} is put right when it is read");
                if (!raw.IsValid()) faults.Add($"{standard.Key} cannot be used");
            }
            // This node comes through the regular way of reading, unlike raw, and its findings
            // count from Error upwards.
            if (Live.GetDeserializedPropertyTree(standard.GetType(), standard.Key) is IPreBuildValidatedAsset node)
                faults.AddRange(node.ValidatePrebuild().Where(finding => finding.Severity >= ValidationSeverity.Error)
                    .Select(finding => $"{standard.Key}: {finding.Message}"));
        }
        // Faults are collected and shown together, so one run names them all.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Nests itself through parts and inner, to cover lists of sections and sections within
    /// sections.
    /// </summary>
    public sealed class Section : ConfigNode
    {
        /// <summary>
        /// Differs from every configured x, so that a default can be told from a value that was
        /// read.
        /// </summary>
        public int x = -1;
        public List<int> list = [];
        public List<Section> parts = [];
        public int[] pair = [];
        public Dictionary<string, int> map = [];
        public Section? inner;

        public override string Key => "a";
    }
}
