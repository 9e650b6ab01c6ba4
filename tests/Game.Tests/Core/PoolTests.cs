/*
 * Checks how PoolManager hands out, takes back and drops instances of a template. The host
 * supplies a tiny Puff template and an empty scene, so that a change of scene costs little.
 * Instances pass from Prewarm or Get to Release, and the tests follow single objects through this
 * and through scene changes.
 */
using Engine.Interface;
using Sunmerra.Core;

namespace Tests.Core;

public sealed class PoolTests : IDisposable
{
    readonly TestHost host = new(("Puff.template.json", """{ "Group": {} }"""), ("Empty.scene.json", "{}"));

    static PoolManager Pools => PoolManager.Instance;

    static Template Puff => Content.Template("Puff");

    public void Dispose() => host.Dispose();

    [Fact]
    public void FreeInstancesAreUsedAgainAndNeverTwiceAtOnce()
    {
        Pools.Prewarm<Group>(Puff, 2);
        // Prewarming tops up to the number given and does not add to it, so there are two
        // instances and not four.
        Pools.Prewarm<Group>(Puff, 2);
        var root = Pools.Object.Find("Pool_Puff")!;
        Assert.Equal([false, false], root.Children.Select(child => child.IsActiveSelf));

        var puff = Pools.Get<Group>(Puff, new SceneObject("Seat"));
        Assert.True(puff.IsActive);
        Pools.Release(puff);
        // The second release is refused with a log entry. Were it accepted, the same instance
        // would be free twice and the next two calls of Get would both return it.
        Pools.Release(puff);

        Assert.Single(host.Logged, entry => entry.Message.Contains("untracked instance"));
        Assert.Same(puff, Pools.Get<Group>(Puff));
        Assert.NotSame(puff, Pools.Get<Group>(Puff));
        Assert.Equal(2, root.Children.Count);
    }

    [Fact]
    public void WhatWasTakenWithoutAParentEndsWithItsScene()
    {
        host.Load("Empty");
        var puff = Pools.Get<Group>(Puff);

        host.Load("Empty");
        host.Step();

        Assert.False(puff.IsAlive());
    }

    [Fact]
    public void AChangeOfSceneDropsFreeInstancesButKeepsRegistrationsUntilTheyAreReplaced()
    {
        var released = new List<string>();
        Pools.Register<Group>(Puff, onRelease: _ => released.Add("first"));
        // Ignored, because a registration made in the same scene still stands.
        Pools.Register<Group>(Puff, onRelease: _ => released.Add("ignored"));
        // One instance is released before the change of scene. The other hangs below the pool
        // manager, which outlives the scene, so it can be released afterwards.
        var (free, held) = (Pools.Get<Group>(Puff), Pools.Get<Group>(Puff, Pools.Object));
        Pools.Release(free);

        host.Load("Empty");
        host.Step();
        Assert.False(free.IsAlive());
        // The old registration still serves this release, although the scene has changed. Only the
        // next Register replaces it, which gives "first" twice and then "second".
        Pools.Release(held);
        Pools.Register<Group>(Puff, onRelease: _ => released.Add("second"));
        Pools.Release(Pools.Get<Group>(Puff));

        Assert.Equal(["first", "first", "second"], released);
    }
}
