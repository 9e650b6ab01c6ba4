/*
 * Checks loading and unloading of scenes, and that long play leaks nothing, repeats exactly and
 * allocates nothing once it is calm. The loading tests compare Probe's diary, to which they add
 * entries from the scene events. The others use Wanderer, which keeps chance, jobs, routines,
 * tweens and a shared event busy at once, and count what it leaves behind or compare where it ends
 * up.
 */
namespace Tests.Objects;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// New lists its objects from D to A, against the order of their components, so that creation
    /// from A to D shows that the order numbers decide and not the text.
    /// </summary>
    readonly TestHost host = new(
        ("Old.scene.json", """{ "Old": { "Probe": {} }, "Keeper": { "Probe": { "survives": true } } }"""),
        ("New.scene.json", """
            { "D": { "Probe": {} }, "C": { "ThirdProbe": {} }, "B": { "SecondProbe": {} }, "A": { "FirstProbe": {} } }
            """),
        ("Top.scene.json", """{ "Top": { "Probe": {} } }"""),
        ("Busy.scene.json",
            """{ "One": { "Wanderer": {} }, "Two": { "Wanderer": {} }, "Three": { "Wanderer": {} } }"""));

    public void Dispose() => host.Dispose();

    [Fact]
    public void TwoLoadsHeldBackTogetherActivateInTheirOrder()
    {
        host.Load("Old");
        Probe.Read();
        Scenes.Loaded += (scene, _) => Probe.Write($"loaded {scene}");
        SceneLoad[] loads = [Scenes.Load("New"), Scenes.Load("Top", LoadMode.Additive)];
        // Both loads are held back before a frame runs, so they get ready but may not activate.
        foreach (var load in loads) load.AllowActivation = false;

        host.Run(1);
        // A load that is ready but held back rests at 0.9, and the old scene has noticed nothing.
        Assert.All(loads, load => Assert.Equal(0.9f, load.Progress));
        Assert.Equal("", Probe.Read());

        foreach (var load in loads) load.AllowActivation = true;
        // One frame does it all: the old scene goes, each scene is created and announced in the
        // order of the Load calls, and starts come after both. Keeper survives, so it has no
        // entry.
        host.Step();
        Assert.Equal(
            "disable Old, destroy Old, create A, create B, create C, create D, loaded New, create Top, loaded Top, "
            + "start A, start B, start C, start D, start Top", Probe.Read());
        // The additive load does not take over the active role.
        Assert.Equal("New", Scenes.Active.Name);
        Assert.Contains(World.All<Probe>(), probe => probe.Object.Name == "Keeper");
    }

    [Fact]
    public void UnloadingTheActiveSceneEndsItsWaitsAndPassesTheRoleOn()
    {
        host.Load("Old");
        // An additive load leaves Old active, so Top is given the role by hand.
        var top = Scenes.Active = host.Load("Top", LoadMode.Additive);
        Scenes.ActiveChanged += (former, active) => Probe.Write($"{former} to {active}");
        Probe.Read();

        // The token is taken before unloading, to see that whatever waits on the scene is
        // cancelled.
        var lifetime = top.Lifetime;
        host.Await(Scenes.Unload(top));
        Assert.Equal("disable Top, destroy Top, Top to Old", Probe.Read());
        Assert.True(lifetime.IsCancellationRequested);
        Assert.Null(Scenes.Find("Top"));
    }

    [Fact]
    public void ASceneUnloadedOnItsWayInNeverArrives()
    {
        var load = Scenes.Load("Poses", LoadMode.Additive);
        load.AllowActivation = false;
        host.RunUntil(() => load.IsReady);

        // The load is ready but not activated. Unloading its scene now makes the load fail, and
        // allowing activation afterwards must not bring it back.
        host.Await(Scenes.Unload(load.Scene));
        load.AllowActivation = true;
        host.Step();
        Assert.True(load.HasFailed);
        Assert.DoesNotContain(load.Scene, Scenes.All);
    }

    [Fact]
    public void AnUnknownSceneFailsAndLeavesTheOldOne()
    {
        host.Load("Old");
        // The failure is known as soon as Load returns, without a frame in between.
        Assert.True(Scenes.Load("Nowhere") is { IsDone: true, HasFailed: true });
        host.Step(3);
        Assert.Equal("Old", Scenes.Active.Name);
        host.ExpectError("Nowhere");
    }

    [Fact]
    public void ThirtyLoadsLeaveNothingBehind()
    {
        var first = LoadAndForget();
        // The counts are taken with one scene loaded and its wanderers subscribed. Each further
        // load replaces the scene before it, so the counts must be the same after thirty.
        var level = (host.World.Index.Count, host.World.Scheduler.Count, World.Local<Wanderer.Square>().Listeners);
        for (var i = 0; i < 30; i++) LoadAndForget();

        GC.Collect();
        Assert.Equal(level,
            (host.World.Index.Count, host.World.Scheduler.Count, World.Local<Wanderer.Square>().Listeners));
        Assert.False(first.IsAlive, "The first scene is still held in memory.");

        // Kept out of line so that no reference to the scene lingers in the caller's frame, where
        // it could keep the scene alive through the collection.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        WeakReference LoadAndForget()
        {
            var scene = host.Load("Busy");
            // A few frames let the wanderers start, subscribe and begin their waits, so that there
            // is something to clean up.
            host.Step(5);
            return new WeakReference(scene);
        }
    }

    [Fact]
    public void TheSameSeedGivesTheSameTenMinutesToTheLastBit()
    {
        Assert.Equal(Play(seed: 7), Play(seed: 7));
        Assert.NotEqual(Play(seed: 7), Play(seed: 8));

        Vector3[] Play(int seed)
        {
            // Each run has its own world and shares only the content of the outer host.
            using var own = new TestHost(options => options with { Seed = seed, Content = host.World.Options.Content });
            own.Load("Busy");
            // The 600 seconds include jobs on other threads, whose results must come in at the
            // same frame each time for the positions to match exactly.
            own.Run(600);
            return [.. World.All<Wanderer>().Select(wanderer => wanderer.Object.Position)];
        }
    }

    [Fact]
    public void ACalmFrameOfFiveThousandObjectsAllocatesNothing()
    {
        // The ranges are nested: the first 100 things have a drifter, a tween and a routine, the
        // next 100 a drifter and a tween, the next 300 a drifter, and the rest do nothing.
        for (var i = 0; i < 5000; i++)
        {
            var thing = new SceneObject("Thing");
            if (i < 500) thing.Add<Drifter>();
            if (i < 200) thing.TweenScale(2, 1).Eased(Ease.InOutSine).Looped(Tween.Forever, Looping.BackAndForth);
            if (i < 100) thing.Require<Drifter>().Run(Nap());
        }
        // Warms up, so that first-time allocations fall outside the measurement.
        host.Run(3);

        var watch = System.Diagnostics.Stopwatch.StartNew();
        // One stretch without any allocation is enough, as the runtime's own may fall into
        // another. Three times 600 frames give the 1800 used for the average.
        long[] stretches = [host.AllocatedDuring(600), host.AllocatedDuring(600), host.AllocatedDuring(600)];
        TestContext.Current.TestOutputHelper?.WriteLine($"{watch.Elapsed.TotalMilliseconds / 1800:0.000} ms a frame");

        // The runtime itself allocates once when it gets round to optimising a method.
        Assert.Contains(0, stretches);

        static IEnumerator<Wait> Nap()
        {
            while (true) yield return Wait.Seconds(0.5f);
        }
    }

    sealed class Drifter : Component
    {
        protected override void Step() => Object.Position += Vector3.UnitX * Clock.Delta;
    }
}

/// <summary>Uses chance, jobs, waits, routines, tweens and a subscription, all at once.</summary>
public sealed class Wanderer : Component
{
    protected override void OnStart()
    {
        var square = World.Local<Square>();
        square.Met += Flinch;
        // Square belongs to the world and outlives the scene, so its event would hold on to a
        // destroyed wanderer if it were not unsubscribed.
        WhileAlive.Add(() => square.Met -= Flinch);
        Run(Stroll());
        Think(Lifetime).Forget();
    }

    /// <summary>
    /// One meeting makes each listener draw a number, so a different order of listeners or
    /// completions would change the outcome for a seed.
    /// </summary>
    void Flinch() => Object.LocalEuler += Vector3.UnitY * Chance.Value;

    IEnumerator<Wait> Stroll()
    {
        while (true)
        {
            // The move takes at most one second and the wait below at least one, so a move has had
            // its time before the next begins.
            Object.TweenMove(Object.Position + Object.Forward, Chance.Range(0.2f, 1f))
                .OnComplete(World.Local<Square>().Meet);
            yield return Wait.Seconds(Chance.Range(1f, 2f));
        }
    }

    async Task Think(CancellationToken token)
    {
        while (true)
        {
            await Wait.Seconds(Chance.Range(2f, 9f), token);
            // The job gets a copy of the position and leaves the object itself alone; the result
            // is written after the await.
            var place = Object.Position;
            Object.Position = await Jobs.Run(() => place * 0.9f);
        }
    }

    public sealed class Square
    {
        public event Action? Met;

        public int Listeners => Met?.GetInvocationList().Length ?? 0;

        public void Meet() => Met?.Invoke();
    }
}
