/*
 * Checks which instance counts for the persistent, local and lazy local singleton bases when
 * copies, scene loads and destruction compete. Each test runs in its own TestHost and on its own
 * empty probe class, declared at the end, so no test looks up another's type.
 */
using Sunmerra.Core;

namespace Tests.Core;

public class SingletonTests
{
    [Fact]
    public void TheFirstPersistentInstanceOutlivesScenesAndCopies()
    {
        using var host = new TestHost(("Hall.scene.json", """{ "Keeper": { "LastingProbe": {} } }"""));
        // InstanceIfExists only looks, whereas Instance on the next line creates the probe, so it
        // predates the copy in the scene.
        Assert.Null(LastingProbe.InstanceIfExists);
        var first = LastingProbe.Instance;

        host.Load("Hall");

        Assert.Same(first, Assert.Single(World.All<LastingProbe>()));
        Assert.Same(first, LastingProbe.Instance);
    }

    [Fact]
    public void ASecondLocalInstanceIsReportedAndNeverTakesOver()
    {
        using var host = new TestHost();
        var first = new SceneObject("First").Add<PassingProbe>();
        new SceneObject("Second").Add<PassingProbe>();
        host.ExpectError("Multiple instance of the same object detected Second");
        Assert.Same(first, PassingProbe.Instance);

        first.Object.Destroy();
        // Second still exists after this step, yet it isn't promoted to fill the vacancy.
        host.Step();

        Assert.Null(PassingProbe.InstanceIfExists);
    }

    [Fact]
    public void APlaceholderGivesWayToTheFirstRealInstanceOnly()
    {
        using var host = new TestHost();
        var placeholder = EarlyProbe.Instance;

        var real = new SceneObject("Real").Add<EarlyProbe>();
        new SceneObject("Second").Add<EarlyProbe>();
        host.Step();

        host.ExpectError("Multiple instance of the same object detected Second");
        Assert.Same(real, EarlyProbe.Instance);
        Assert.False(placeholder.IsAlive());
    }
}

public sealed class LastingProbe : LazyPersistentSingleton<LastingProbe>;

public sealed class PassingProbe : LocalSingleton<PassingProbe>;

public sealed class EarlyProbe : LazyLocalSingleton<EarlyProbe>;
