/*
 * Checks how Tervani.Core, called Facade here, orders, starts, fails and stops its services. Most
 * tests hand some of the small classes at the end to a BareFramework, then read the order from the
 * host's log or the outcome from Facade. Attributes on those classes say what they require and
 * what they start after. The later tests run the game with its shipped services and the rehearsal
 * done by Install.
 */
using Tervani;
using Facade = Tervani.Core;

namespace Tests.Services;

public class ServiceStartTests
{
    /// <summary>
    /// These five start even if a test adds no service, so the expected orders are built around
    /// them.
    /// </summary>
    const string Own = "LoggerConfiguratorService ActivityService FrameHostService InputService AssetsService";

    /// <summary>
    /// Marks a role instead of a class: Cook requires IOven, and either Oven or SlowOven can fill
    /// it.
    /// </summary>
    [ServiceIdentifyingType]
    interface IOven : ICoreService;

    /// <summary>
    /// Silent declares nothing and comes after the framework's own services; the classes with an
    /// attribute come before them. Cook is passed before Oven in one case but still starts after
    /// it. Waiter names Cook as text, and a name that matches no service, such as Nobody, does not
    /// hold it up.
    /// </summary>
    [Theory]
    [InlineData(Own)]
    [InlineData($"{Own} Silent", typeof(Silent))]
    [InlineData($"Oven {Own}", typeof(Oven))]
    [InlineData($"Oven Cook {Own}", typeof(Cook), typeof(Oven))]
    [InlineData($"Waiter {Own}", typeof(Waiter))]
    [InlineData($"Oven Cook Waiter {Own}", typeof(Waiter), typeof(Cook), typeof(Oven))]
    public void ServicesStartInTheOrderOfTheirDeclarationsAndStopInReverse(string order, params Type[] services)
    {
        using var host = new BareFramework(BareFramework.Talkative).Start(services);
        Assert.Equal(order, BareFramework.ServicesIn(host.Logged));
        Facade.Deinitialize();
        Assert.Equal(order.Split().Reverse(), BareFramework.ServicesIn(host.Logged, "Deinitialize").Split());
    }

    [Theory]
    [InlineData("Missing required services: 'Tests.Services.ServiceStartTests+IOven'.", typeof(Cook))]
    [InlineData("Redundant implementations found", typeof(Cook), typeof(Oven), typeof(SlowOven))]
    public void AnUnmetRequirementIsNamedAndNoServiceStarts(string error, params Type[] services)
    {
        using var host = new BareFramework().Start(services);
        host.ExpectError(error);
        // FrameHost is null because the requirements are checked before anything starts, the
        // framework's own services included.
        Assert.Equal((false, false, null), (Facade.IsInitialized, Facade.IsInitializing, Facade.FrameHost));
    }

    /// <summary>
    /// Hen requires Egg and Egg requires Hen. Unlike a missing service, which is only logged, a
    /// cycle throws out of Start, and no half-begun start may remain.
    /// </summary>
    [Fact]
    public void ServicesThatWaitForEachOtherAreAnError()
    {
        using var host = new BareFramework();
        var failure = Assert.Throws<InvalidOperationException>(() => host.Start(typeof(Hen), typeof(Egg)));
        Assert.StartsWith("Core initialization failed. Cyclic dependency between services found.", failure.Message);
        Assert.Equal((false, null), (Facade.IsInitializing, Facade.FrameHost));
    }

    /// <summary>
    /// Broken throws in Initialize and Unbuildable in its constructor, yet the other services
    /// start. BrokenAndVital stops the whole start unless the configuration lists its full type
    /// name among the forgiven ones.
    /// </summary>
    [Theory]
    [InlineData(typeof(Broken), "", true)]
    [InlineData(typeof(Unbuildable), "", true)]
    [InlineData(typeof(BrokenAndVital), "", false)]
    [InlineData(typeof(BrokenAndVital), "Tests.Services.ServiceStartTests+BrokenAndVital", true)]
    public void AServiceThatThrowsFailsTheStartOnlyIfItIsVital(Type service, string forgiven, bool starts)
    {
        using var host = new BareFramework(
            $$""" "servicesFacade": { "ignoredInitializationFailureTypes": ["{{forgiven}}"] } """).Start(service);
        host.ExpectError("Exception while initializing services");
        if (!starts) host.ExpectError($"Service that failed to initialize is '{service}'");
        Assert.Equal((starts, false, starts),
            (Facade.IsInitialized, Facade.IsInitializing, Facade.Assets!.IsInitialized));
    }

    /// <summary>
    /// SlowOven keeps its callback instead of calling it, so the start stands still until the test
    /// reports success. Cook already exists by then but is not initialized.
    /// </summary>
    [Fact]
    public void TheNextServiceWaitsForASlowOneButCanBeFoundMeanwhile()
    {
        using var host = new BareFramework().Start(typeof(Cook), typeof(SlowOven));
        var cook = Facade.GetService<Cook>()!;
        Assert.Equal((true, false), (Facade.IsInitializing, cook.IsInitialized));
        Facade.GetService<SlowOven>()!.Report!(true);
        Assert.Equal((true, true), (Facade.IsInitialized, cook.IsInitialized));
    }

    /// <summary>
    /// Handlers on Facade outlive the restart, those on the old frame host do not. Three steps must
    /// therefore count 3; if the first handler still ran, they would add 300 more.
    /// </summary>
    [Fact]
    public void StoppedServicesAreGoneAndASecondStartMakesNewOnes()
    {
        using var host = new BareFramework().Start(typeof(Oven));
        var (first, heard, frames) = (Facade.GetService<IOven>(), "", 0);
        Facade.FrameHost!.FrameUpdate += () => frames += 100;
        Facade.Deinitialized += () => heard += "stopped ";
        Facade.InitializationSucceeded += () => heard += "started";

        // The callback runs when the services are already gone, so the lookup inside it finds
        // nothing.
        Facade.Deinitialize(() => Assert.Null(Facade.GetService<IOven>()));
        Facade.Initialize();
        Facade.FrameHost.FrameUpdate += () => frames++;
        host.Step(3);
        Assert.NotSame(first, Facade.GetService<IOven>());
        Assert.Equal(("stopped started", 3, 1), (heard, frames, Facade.Scene.Children.Count));
    }

    /// <summary>
    /// The handler is awaitable in both cases, so the setting alone decides. When waiting, there is
    /// no FrameHost until Arrive is invoked; otherwise the services are already up and the late
    /// arrival changes nothing.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ServicesWaitForTheRemoteConfigurationOnlyIfToldTo(bool waits)
    {
        using var host = new BareFramework($$"""
            "servicesFacade": {
              "remoteConfigHandlerTypeName": "{{typeof(Handler)}}", "waitForRemoteConfig": "{{waits}}" }
            """).Start();
        Assert.Equal(waits, Facade.FrameHost is null);
        ((Handler)Facade.RemoteConfigHandler!).Arrive?.Invoke();
        Assert.True(Facade.IsInitialized);
    }

    /// <summary>
    /// The configuration picks a class by name. An unknown one is logged and leaves Input null,
    /// while the remaining services start as usual.
    /// </summary>
    [Fact]
    public void AServiceWhoseConfiguredClassIsUnknownIsLeftOut()
    {
        using var host = new BareFramework("""
            "servicesFacade": { "servicesConfig": {
              "inputServiceType": "Nobody", "assetsServiceType": "Tervani.Assets.AssetsService" } }
            """).Start();
        host.ExpectError("The reflected type Nobody was not found");
        Assert.Equal((true, null, true), (Facade.IsInitialized, Facade.Input, Facade.Assets is AssetsService));
    }

    /// <summary>
    /// The setting is a text and its case does not matter.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true)]
    [InlineData("false", false)]
    public void TheGameGetsToItsFlightWithOrWithoutServices(string setting, bool starts)
    {
        using var host = GameHost.InFlight(2, files: ("services/Core/config/zz.json",
            $$"""{ "servicesFacade": { "initializeCoreAutomatically": "{{setting}}" } }"""));
        Assert.Equal(starts, Facade.IsInitialized);
    }

    /// <summary>
    /// The framework's own five stand as a block after the first two. A service added to the
    /// shipped set, or a changed requirement, shows up here as a different order.
    /// </summary>
    [Fact]
    public void TheShippedServicesStartInTheirKnownOrder()
    {
        const string order = $"ConsentService ApplicationMetadataService {Own} AndroidAdvertisingIdService "
            + "CrossPromoService TesterGUIService FpsCounterService TesterGUILauncherService FirebaseService "
            + "AppsFlyerService FacebookService FirebaseRemoteConfigService BusinessLogicService "
            + "AndroidLevelPlayUserJourneyService AdvertisementsService WebConfiguratorService UploadConfigDiffService "
            + "GoogleMobileAdsService AndroidNativePermissionsService AndroidFirebaseCrashlyticsService";
        using var host = GameHost.WithManagers(("services/Core/config/zz.json", $"{{{BareFramework.Talkative}}}"));
        Assert.Equal(order, BareFramework.ServicesIn(host.Logged));
    }

    [Fact]
    public void TheRehearsalOfTheBootLeavesNoTraceInTheRealWorldAndClearsUpAfterAKilledOne()
    {
        var ofAKilledOne = Directory.CreateTempSubdirectory("tervani-rehearsal-");
        // Makes the folder look two hours old, like one left behind by a run that was killed.
        ofAKilledOne.LastWriteTimeUtc = ofAKilledOne.CreationTimeUtc.AddHours(-2);
        using var host = new TestHost(options => options with { IsStepped = false });

        Tervani.Core.Install();
        // The jobs must be finished before the files are listed, or the check could come ahead of
        // their work.
        Jobs.FinishAll();

        var files = Directory.GetFiles(World.Current.DataFolder, "*", SearchOption.AllDirectories);
        Assert.Equal([".made-by-the-game"], files.Select(Path.GetFileName));
        Assert.False(Directory.Exists(ofAKilledOne.FullName));
        Assert.Empty(host.Logged);
    }

    /// <summary>
    /// Does nothing on start and stop, so the derived classes differ only in their attributes and
    /// in what they override.
    /// </summary>
    abstract class Probe : CoreService
    {
        protected override void Initialize() { }

        protected override void Deinitialize() { }
    }

    sealed class Silent : Probe;

    [RequiredServices]
    sealed class Oven : Probe, IOven;

    /// <summary>
    /// The first attribute demands that an oven exists, the second that it starts earlier.
    /// </summary>
    [RequiredServices(typeof(IOven)), InitializeAfterServices(typeof(IOven))]
    sealed class Cook : Probe;

    [InitializeAfterServices("Tests.Services.ServiceStartTests+Cook", "Nobody")]
    sealed class Waiter : Probe;

    [RequiredServices(typeof(Egg))]
    sealed class Hen : Probe;

    [RequiredServices(typeof(Hen))]
    sealed class Egg : Probe;

    [RequiredServices]
    class Broken : Probe
    {
        protected override void Initialize() => throw new InvalidOperationException("No power.");
    }

    [RequiredServices, ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
    sealed class BrokenAndVital : Broken;

    sealed class Unbuildable : Probe
    {
        public Unbuildable() => throw new InvalidOperationException("No parts.");
    }

    /// <summary>
    /// The start hangs until a test calls Report, but the stop finishes at once, so a shutdown is
    /// never held up by it.
    /// </summary>
    [RequiredServices]
    sealed class SlowOven : AsyncCoreService, IOven
    {
        public Action<bool>? Report { get; private set; }

        protected override void Initialize(Action<bool> finished) => Report = finished;

        protected override void Deinitialize(Action finished) => finished();
    }

    /// <summary>
    /// Stores the callback and leaves it to the test to say when the remote configuration has
    /// arrived.
    /// </summary>
    sealed class Handler : IRemoteConfigHandler
    {
        public bool IsAwaitable => true;

        public Action? Arrive { get; private set; }

        public void Initialize(Action? configDownloaded) => Arrive = configDownloaded;

        public void Deinitialize(Action finished) => finished();
    }
}
