/*
 * Checks the life of scene objects: the order of component calls, destruction, cloning, parents
 * and rotations. Most tests act on objects and compare the diary that Probe components write,
 * which Probe.Read returns and empties. An extra Read therefore drops entries of the set-up before
 * the part that matters. Destroying and starting wait for the frame, so host.Step has to run
 * before their entries can be expected.
 */
namespace Tests.Objects;

public sealed class ObjectTests : IDisposable
{
    /// <summary>
    /// Bell starts inactive and refers to its own child in three ways: a single reference, a list
    /// and a wired signal. The clone test relies on this to see which references are redirected.
    /// </summary>
    readonly TestHost host = new(
        ("Bell.template.json", """
            { "active": false,
              "Probe": { "friend": "Clapper", "others": ["Clapper"], "rang": ["Clapper:Probe.Note(ring)"] },
              "children": { "Clapper": { "Probe": {} } } }
            """),
        ("Doomed.template.json", """{ "SteppingProbe": { "destroysItself": true } }"""),
        ("Shy.template.json", """{ "SteppingProbe": { "disablesItself": true } }"""));

    public void Dispose() => host.Dispose();

    [Fact]
    public void AComponentGetsItsCallsInOrderAndDiesAtTheEndOfTheFrame()
    {
        var thing = new SceneObject("A");
        var probe = thing.Add<SteppingProbe>();
        // Create and enable run inside Add, while start waits for the next frame.
        Assert.Equal("create A, enable A", Probe.Read());
        host.Step();
        Assert.Equal("start A, step A, late A", Probe.Read());

        // The token is fetched while the component lives, so that its cancellation can be checked
        // afterwards.
        var lifetime = probe.Lifetime;
        // Destroy only marks the object. It stays alive and steps once more before the end of the
        // frame disables and destroys it.
        thing.Destroy();
        Assert.True(probe.IsAlive());
        host.Step();
        Assert.Equal("step A, late A, disable A, destroy A", Probe.Read());
        Assert.False(probe.IsAlive() || thing.IsAlive());
        Assert.True(lifetime.IsCancellationRequested);
        Assert.Empty(World.All<Probe>(includeInactive: true));
    }

    [Theory]
    [InlineData(false, "step Cup, late Cup")]
    [InlineData(true, "step Cup, late Cup, disable Cup, destroy Cup")]
    public void TakenFromADoomedParentAnObjectLivesOnUnlessItWasToldToGoItself(bool isToldToGo, string calls)
    {
        var tray = new SceneObject("Tray");
        var cup = new SceneObject("Cup", tray).Add<SteppingProbe>().Object;
        host.Step();
        Probe.Read();

        // The tray's doom takes in whatever is still its child at the end of the frame. The cup
        // leaves before that and lives on, unless Destroy was called on the cup itself.
        tray.Destroy();
        if (isToldToGo) cup.Destroy();
        cup.SetParent(null);
        host.Step();
        Assert.Equal((calls, isToldToGo), (Probe.Read(), cup.IsDoomed));

        cup.Destroy();
        host.Step();
        Assert.False(cup.IsAlive());
    }

    [Fact]
    public void WhatIsPutIntoATreeDuringItsDestructionGetsItsLastCallsToo()
    {
        var tray = new SceneObject("Tray");
        var cup = new SceneObject("Cup").Add<SteppingProbe>().Object;
        // This runs while the tray is being destroyed, so the cup joins a tree that is already on
        // its way out.
        tray.Add<Tidier>().Tidy = () => cup.SetParent(tray);
        host.Step();
        Probe.Read();

        tray.Destroy();
        host.Step(2);
        Assert.Equal("step Cup, late Cup, disable Cup, destroy Cup", Probe.Read());
    }

    /// <summary>
    /// Doomed destroys itself while being created and so is not even enabled. Shy switches itself
    /// off in its start call, which comes before the first step.
    /// </summary>
    [Theory]
    [InlineData("Doomed", "create Doomed, destroy Doomed")]
    [InlineData("Shy", "create Shy, enable Shy, start Shy, disable Shy")]
    public void WhatEndsItselfEarlyNeverSteps(string template, string calls)
    {
        Content.Template(template).Spawn();
        host.Step(2);
        Assert.Equal(calls, Probe.Read());
    }

    [Fact]
    public void SwitchedOnAndOffWithinAFrameItIsCreatedButNeverStarted()
    {
        var bell = Content.Template("Bell").Spawn();
        // Nothing is created while the template's root is inactive; SetActive(true) makes up for
        // it at once. Probe writes no entry for enable, so none shows up below.
        Assert.Equal("", Probe.Read());
        bell.SetActive(true);
        bell.SetActive(false);
        host.Step(2);
        Assert.Equal("create Bell, create Clapper, disable Bell, disable Clapper", Probe.Read());
        Assert.Empty(World.All<Probe>());
        Assert.Equal(2, World.All<Probe>(includeInactive: true).Count);
    }

    [Fact]
    public void StepsFollowTheTreeAlsoAfterItChanges()
    {
        // The components are added in the order C, B, A, but steps go through the tree: a parent,
        // then its children, then the next root.
        var (a, b) = (new SceneObject("A"), new SceneObject("B"));
        new SceneObject("C", a).Add<SteppingProbe>();
        b.Add<SteppingProbe>();
        a.Add<SteppingProbe>();
        host.Step();
        Assert.Contains("step A, step C, step B", Probe.Read());
        b.SiblingIndex = 0;
        host.Step();
        Assert.StartsWith("step B, step A, step C", Probe.Read());
    }

    [Fact]
    public void ACloneRefersToItsOwnPartsAndKeepsWiresButNotListeners()
    {
        var outsider = new SceneObject("Outsider").Add<Probe>();
        var original = Content.Template("Bell").Spawn<Probe>();
        original.Others.Add(outsider);
        // This listener is added in code, unlike the wire that comes from the template, and so
        // must stay behind when the object is cloned.
        original.Rang.Add(() => Probe.Write("listener"));

        var clone = original.Object.Clone().Require<Probe>();
        // The new name tells the clone's Clapper from the original's in the entries.
        clone.Friend!.Name = "Twin";
        Probe.Read();
        clone.Rang.Raise();
        original.Rang.Raise();

        Assert.Equal("ring Twin, ring Clapper, listener", Probe.Read());
        // A reference inside the cloned tree now points to the clone's part, while one to an
        // object outside it stays as it was.
        Assert.Equal([clone.Friend.Require<Probe>(), outsider], clone.Others);
    }

    /// <summary>
    /// With the local pose kept, the child's (0, 0, 1) is doubled and turned by 90 degrees to (2,
    /// 0, 0), and the parent's 5 makes it (7, 0, 0).
    /// </summary>
    [Theory]
    [InlineData(true, 0, 0, 1)]
    [InlineData(false, 7, 0, 0)]
    public void ReparentingKeepsTheWorldPoseOrTheLocalOne(bool keepWorldPose, float x, float y, float z)
    {
        var parent = new SceneObject("Parent")
        { Position = new(5, 0, 0), LocalEuler = new(0, 90, 0), LocalScale = new(2) };
        var child = new SceneObject("Child") { Position = Vector3.UnitZ };
        child.SetParent(parent, keepWorldPose);
        Assert.True(Vector3.Distance(new(x, y, z), child.Position) < 1e-4f, child.Position.ToString());

        parent.LocalPosition += Vector3.UnitY;
        Assert.Equal(1, child.Position.Y, 4);
        // The child already hangs below the parent, so this would close a circle and is refused.
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(child));
    }

    [Theory]
    [InlineData(20, 130, 0)]
    [InlineData(-60, -15, 40)]
    public void AnglesComeBackAsTheyWentInAndPositivePitchLooksDown(float pitch, float yaw, float roll)
    {
        var thing = new SceneObject("A") { LocalEuler = new(pitch, yaw, roll) };
        Assert.True(Vector3.Distance(new(pitch, yaw, roll), thing.Euler) < 0.01f);
        // A positive pitch must give a forward direction with a negative Y, hence the minus sign.
        Assert.Equal(-Math.Sign(pitch), Math.Sign(thing.Forward.Y));
        Assert.True(Rotations.Angle(thing.Rotation, Rotations.Look(thing.Forward, thing.Up)) < 0.1f);
    }
}
