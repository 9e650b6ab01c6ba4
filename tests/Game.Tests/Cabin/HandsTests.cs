/*
 * Tests what the player's hands pick, take, put down and use, and what the prompts say meanwhile.
 * A test lays out things by name and place on a bare floor, makes their classes usable with
 * Activate, then aims and presses keys or clicks. Results are read from the hands, the things
 * themselves and the screen. Most things cannot be picked until their class is active, so the
 * order of Activate and aiming matters, and a few steps are run before a pick or a prompt is read.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using static Tests.Floor;

namespace Tests.Cabin;

public class HandsTests
{
    [Fact]
    public void SwitchingAClassOnLightsExactlyThatClass()
    {
        using var floor = new Floor(Thing("Small", "Bottle", 1, 2) + Thing("Big", "BigBottle", -1, 2));
        var (small, big) = (floor.Get<Bottle>("Small"), floor.Get<Bottle>("Big"));
        floor.AimAt("Small");
        Assert.Null(floor.Hands.Current);

        // The big bottle is a Bottle too, yet stays unmarked: a class is matched exactly and not
        // through its base.
        Activate(typeof(Bottle));
        Assert.Equal(
            (true, true, false, false), (small.IsMarked, small.IsInteractable(), big.IsMarked, big.IsInteractable()));
        floor.AimAt("Small");
        Assert.Equal(5, floor.Get<Engine.Picture.Outline>("Small").Width);
        Assert.Equal("Use", floor.Screen.Read("Hold/Words"));

        floor.AimAt("Big");
        Assert.Equal(0, floor.Get<Engine.Picture.Outline>("Small").Width);
        Assert.False(floor.Screen.IsShown("Prompts/Hold"));
        // Leaving the registry is enough to make a thing unusable, even while its class is active.
        ObjectManager.Instance.UnregisterObject(small);
        Assert.False(small.IsInteractable());
    }

    /// <summary>
    /// Straight ahead, 2.9 is within reach and 3.2 is not. At a distance of 2, being 0.2 to the
    /// side is forgiven and 0.3 is not. The last row puts the lever right where the player stands.
    /// </summary>
    [Theory]
    [InlineData(0, 2.9f, true)]
    [InlineData(0, 3.2f, false)]
    [InlineData(0.2f, 2, true)]
    [InlineData(0.3f, 2, false)]
    [InlineData(0, 0, true)]
    public void TheCrosshairReachesThreeMetresAndForgivesALittle(float x, float z, bool isFound)
    {
        using var floor = new Floor(Thing("Lever", "Lever", x, z));
        Activate(typeof(Lever));
        floor.Game.Step(5);
        Assert.Equal(isFound, floor.Hands.Current is Lever);

        // The services allocate now and then; aiming would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => floor.Game.AllocatedDuring(frames: 10)));
    }

    [Fact]
    public void TheCrosshairsDotMakesWayForAnOutline()
    {
        using var floor = new Floor(Thing("Lever", "Lever", 0, 2));
        var dot = floor.Screen.Find<Element>("Crosshair/Dot");
        Assert.Equal(1, dot.Tint.A);

        Activate(typeof(Lever));
        floor.Game.Run(0.2f);
        Assert.Equal(0, dot.Tint.A);
    }

    [Fact]
    public void AThirdItemIsRefusedAndTheOlderIsDockedWhereOnlyItFits()
    {
        using var floor = new Floor(
            Thing("Bottle", "Bottle", -1, 2) + Thing("Cup", "Cup", 0, 2) + Thing("Third", "Cup", 1, 2)
            + Thing("Rack", "Shelf", 2, 0, """ "allowedObjectTypeNames": ["Bottle"] """)
            + Thing("Tall", "Shelf", -2, 0, """ "allowedObjectTypeNames": ["BigBottle"] """));
        Activate(typeof(Bottle), typeof(Cup), typeof(Shelf));
        var (bottle, cup) = (floor.Get<Bottle>("Bottle"), floor.Get<Cup>("Cup"));

        // Two hands take the bottle and the cup; neither the key nor the click that follows may
        // take the third.
        foreach (var name in new[] { "Bottle", "Cup", "Third" }) floor.Press(GameKeys.Take, name);
        floor.Game.Click();
        Assert.Equal((true, true, false), (bottle.IsHeld, cup.IsHeld, floor.Get<Cup>("Third").IsHeld));
        Assert.Equal(new(0.3f, -0.75f, -0.5f), cup.Object.LocalPosition);

        floor.AimAt("Tall");
        Assert.False(floor.Screen.IsShown("Prompts/Release"));
        // The rack accepts bottles alone, so the older item is docked and the cup, taken later,
        // stays in the hands.
        floor.Press(GameKeys.Give, "Rack");
        Assert.Equal(new(2, Eyes, 0), bottle.Object.Position);
        Assert.Same(cup, floor.Hands.GetHeldObject());
        // A shelf that has been filled is no longer among the world's shelves.
        Assert.Equal("Tall", Assert.Single(World.All<Shelf>()).Object.Name);

        // Hands must let go by themselves of a held item that is destroyed.
        cup.Object.Destroy();
        floor.Game.Step(2);
        Assert.False(floor.Hands.IsHolding);
    }

    [Fact]
    public void ThePlayerWhoPutsSomethingDownInTheWrongPlaceIsToldTheRightOne()
    {
        using var floor = new Floor(
            Thing("Cup", "Cup", 0, 2, """ "placeHint": "Off to the rack" """) + Thing("Rack", "Shelf", 2, 0));
        Activate(typeof(Cup));
        List<string> told = [];
        EventManager.Subscribe<ToastManager.ToastData>(toast => told.Add(toast.Message));

        floor.Press(GameKeys.Give, "Cup");
        floor.Press(GameKeys.Take, "Cup");
        floor.Game.Tap(GameKeys.Give);
        // Nothing is said for giving with empty hands, nor for giving while no shelf is active.
        Assert.Empty(told);

        Activate(typeof(Shelf));
        floor.Game.Tap(GameKeys.Give);
        Assert.Equal(["Off to the rack"], told);
        // From here the rack is 5 away and out of reach, so the player is told to come closer;
        // from the middle it is 2 away and the cup is docked without another word.
        floor.PutPlayerAt(-3, 0);
        floor.Press(GameKeys.Give, "Rack");
        Assert.Equal("Come a little closer", told[1]);
        floor.PutPlayerAt(0, 0);
        floor.Press(GameKeys.Give, "Rack");
        Assert.False(floor.Hands.IsHolding);
        Assert.Equal(2, told.Count);
    }

    /// <summary>
    /// A bottle is held. A shelf for cups is useless to it, so after 0.1 seconds the key still
    /// serves what the prompt named, and after 0.3 it serves nothing. A shelf for bottles is of use
    /// and takes over at once, though it does not keep the other key from the lever.
    /// </summary>
    [Theory]
    [InlineData("Cup", 0.1f, "Read")]
    [InlineData("Cup", 0.3f, null)]
    [InlineData("Bottle", 0.1f, "Swaying")]
    public void AKeyDoesWhatItsPromptSaidIfSomethingUselessSwaysBeforeIt(string taken, float seconds, string? docked)
    {
        using var floor = new Floor(
            Thing("Bottle", "Bottle", -2, 0) + Thing("Lever", "Lever", 2, 0) + Thing("Read", "Shelf", 0, 2)
            + Thing("Swaying", "Shelf", 0, -2, $$""" "allowedObjectTypeNames": ["{{taken}}"] """));
        Activate(typeof(Bottle), typeof(Lever), typeof(Shelf));
        floor.Press(GameKeys.Take, "Bottle");

        PressAfterSwaying(GameKeys.Take, "Lever");
        Assert.Equal(seconds > 0.2f, floor.Get<Lever>("Lever").IsInteractionAvailable);
        PressAfterSwaying(GameKeys.Give, "Read");
        // The shelf that was docked at is the one missing from the world's shelves; with both
        // still there the result is null.
        Assert.Equal(docked, new[] { "Read", "Swaying" }.Except(World.All<Shelf>().Select(shelf => shelf.Object.Name))
            .SingleOrDefault());

        void PressAfterSwaying(Key key, string read)
        {
            floor.AimAt(read);
            // Puts the shelf at a distance of 1 on the line through the crosshair, and so in front
            // of what was aimed at.
            floor.Get<Shelf>("Swaying").Object.Position = Engine.Picture.Camera.Main!.ScreenPointToRay(
                floor.Screen.Find<Element>("Crosshair/Dot").ScreenCenter).At(1);
            floor.Game.Run(seconds);
            floor.Game.Tap(key);
        }
    }

    [Fact]
    public void AnItemForcedIntoFullHandsLeavesTheLatestInTheWorld()
    {
        using var floor = new Floor(Thing("A", "Cup", -1, 2) + Thing("B", "Cup", 0, 2) + Thing("C", "Cup", 1, 2));
        var cups = World.All<Cup>();
        // BeginHold does not refuse as a key press would. The third cup pushes out the second,
        // which must also leave the player's hierarchy, while the first stays.
        foreach (var cup in cups)
        {
            floor.Hands.SetTarget(cup);
            floor.Hands.BeginHold();
        }

        Assert.Equal([true, false, true], cups.Select(cup => cup.IsHeld));
        Assert.Equal([true, false, true], cups.Select(cup => cup.Object.IsInside(floor.Player.Object)));
    }

    [Fact]
    public void AGridFillsAlongZFirstAndLeavesASeventhItemWhereItIs()
    {
        using var floor = new Floor(Thing("Rack", "Shelf", 0, 0, """ "gridWidth": 2, "gridHeight": 3 """, y: 0));
        var rack = floor.Get<Shelf>("Rack");
        Vector3 elsewhere = new(7, 7, 7);

        // Cells are 0.5 apart and centred on the rack: three along Z from -0.5 to 0.5, then the
        // next column in X. With the six taken, the position passed in comes back unchanged.
        Assert.Equal(
            [
                new(-0.25f, 0, -0.5f), new(-0.25f, 0, 0), new(-0.25f, 0, 0.5f),
                new(0.25f, 0, -0.5f), new(0.25f, 0, 0), new(0.25f, 0, 0.5f), elsewhere,
            ],
            Enumerable.Range(0, 7).Select(_ => rack.GetSnappedPosition(elsewhere)).ToList());
        // Column 0, row 1 is the second cell filled above, and the next item gets it.
        rack.FreeCell(0, 1);
        Assert.Equal(new(-0.25f, 0, 0), rack.GetSnappedPosition(elsewhere));
    }

    [Fact]
    public void TheKeysForTheHandsMakeRoomForTheSticks()
    {
        using var floor = new Floor(Thing("Aimed", "Lever", 0, 2));
        Activate(typeof(Lever));
        floor.Game.Step(3);
        // Taken after the steps, when the prompt is on screen, so that it can be compared once the
        // sticks are gone.
        var before = Place("Prompts/Hold");
        EventManager.Trigger(new JoystickEnabledEvent(true));
        floor.Game.Step(3);
        Assert.True(floor.Screen.IsShown("Prompts/Hold"));
        Assert.All(new[] { "MoveStick", "Sprint" }, name => Assert.False(Place(name).Overlaps(Place("Prompts/Hold"))));
        EventManager.Trigger(new JoystickEnabledEvent(false));
        floor.Game.Step(3);
        Assert.Equal(before, Place("Prompts/Hold"));

        Engine.Interface.Rect Place(string name) => floor.Screen.Find<Engine.Interface.Element>(name).ScreenRect;
    }

    [Fact]
    public void APressThatBeginsOnAButtonNeverReachesTheWorld()
    {
        using var floor = new Floor(Thing("Aimed", "Lever", 0, 2) + Thing("Behind", "Lever", 0, -2));
        Activate(typeof(Lever));
        // The cursor is set free so that a click can land on the screen's own elements.
        floor.Player.Inputs.SetCursorState(false);
        floor.Game.Step(3);
        var (aimed, behind) = (floor.Get<Lever>("Aimed"), floor.Get<Lever>("Behind"));
        var button = floor.Screen.Find<Engine.Interface.Element>("Prompts/Hold").ScreenCenter;
        // The lever now lies exactly behind the button, so a click that passed through would use
        // it.
        behind.Object.Position = Engine.Picture.Camera.Main!.ScreenPointToRay(button).At(2.5f);
        floor.Game.Step(2);

        floor.Game.Click(button);
        Assert.Equal((false, true), (aimed.IsInteractionAvailable, behind.IsInteractionAvailable));

        // With the button gone, a drag over the same object is no click, and a click is.
        floor.Player.LookTowards(new(0, Eyes + 0.3f, 2));
        floor.Game.Step(2);
        var place = Engine.Picture.Camera.Main!.ToScreen(behind.Object.Position);
        // The view must hold still during the drag, or the place worked out above would no longer
        // lie over the lever.
        InputLocks.Take(this, Controls.Eyes);
        floor.Screen.Drag(new(place.X, place.Y), new(place.X + 46, place.Y));
        Assert.True(behind.IsInteractionAvailable);
        floor.Game.Click(new(place.X, place.Y));
        Assert.False(behind.IsInteractionAvailable);
    }

    [Fact]
    public void ATapOnAHintDoesNotUseWhatItIsAbout()
    {
        using var floor = new Floor(Thing("Aimed", "Locker", 0, 2));
        Activate(typeof(Locker));
        floor.Player.Inputs.SetCursorState(false);
        floor.Game.Run(0.5f);
        Assert.Equal("Fetch the key first", floor.Screen.Read("Prompts/Hold/Words"));

        // The prompt is a hint here and not an action, so a click on it must leave the locker
        // unused.
        floor.Game.Click(floor.Screen.Find<Element>("Prompts/Hold").ScreenCenter);
        Assert.True(floor.Get<Locker>("Aimed").IsInteractionAvailable);
    }

    [Fact]
    public void LockedHandsNeitherAimNorAct()
    {
        using var floor = new Floor(Thing("Lever", "Lever", 0, 2));
        Activate(typeof(Lever));
        var uses = 0;
        floor.Get<Lever>("Lever").OnInteract += _ => uses++;

        InputLocks.Take(this, Controls.Hands);
        floor.Game.Click();
        floor.Game.Tap(GameKeys.Take);
        Assert.Equal(0, uses);

        InputLocks.Release(this);
        floor.Game.Step();
        // The key and the click come together and must count as a single use.
        floor.Game.Feed.KeyDown(GameKeys.Take);
        floor.Game.Click();
        Assert.Equal(1, uses);
    }

    [Fact]
    public void AToolIsAppliedByKeepingTheKeyDownAndStaysInTheHands()
    {
        using var floor =
            new Floor(Thing("Tool", "Bottle", 0, 2) + Thing("One", "Flames", 2, 0) + Thing("Two", "Flames", -2, 0));
        Activate(typeof(Bottle), typeof(Flames));
        var (one, two) = (floor.Get<Flames>("One"), floor.Get<Flames>("Two"));
        var spraying = 0;
        // Goes up at each start and down at each stop, so 0 at the end means that no spraying was
        // left running.
        EventManager.Subscribe(Consts.EventNames.ExtinguishingStarted, () => spraying++);
        EventManager.Subscribe(Consts.EventNames.ExtinguishingStopped, () => spraying--);
        floor.Press(GameKeys.Take, "Tool");

        floor.AimAt("One");
        floor.Game.Click();
        floor.Game.Hold(GameKeys.Give, seconds: 1);
        floor.Game.Hold(GameKeys.Give, seconds: 1);
        // Progress grows by a quarter each second and is kept between holds: two holds of one
        // second make 0.5, and the click before them adds nothing.
        Assert.Equal(0.5f, one.Progress, 0.02f);

        floor.AimAt("Two");
        floor.Game.Hold(GameKeys.Give, seconds: 3);
        Assert.Equal(0.75f, two.Progress, 0.02f);
        // With the 3 seconds before, this makes 4.2, past the 4 that a fire takes.
        floor.Game.Hold(GameKeys.Give, seconds: 1.2f);

        Assert.Equal((true, false, true, 0), (one.IsAlive(), two.IsAlive(), floor.Hands.IsHolding, spraying));
        Assert.False(floor.Screen.IsShown("Prompts/Release"));
    }

    [Fact]
    public void AThingThatAsksForAHeldKeyIgnoresAClickAndKeepsWhatWasReached()
    {
        using var floor = new Floor(Thing("Valve", "Valve", 0, 2));
        Activate(typeof(Valve));
        var valve = floor.Get<Valve>("Valve");
        floor.AimAt("Valve");

        floor.Game.Click();
        floor.Game.Hold(GameKeys.Give, seconds: 0.6f);
        Assert.True(valve.IsInteractionAvailable);
        // The first 0.6 seconds were not enough but are kept, so the second hold completes the
        // work. The click left no trace in what was heard.
        floor.Game.Hold(GameKeys.Give, seconds: 0.6f);
        Assert.False(valve.IsInteractionAvailable);
        Assert.Equal(["started", "let go", "started", "completed"], valve.Heard);
    }

    /// <summary>
    /// A key is found whatever its case, and of two entries for "Serve" the later wins. An entry
    /// with empty text falls back on its key, an unknown word becomes "Interact", and blanks stay
    /// empty.
    /// </summary>
    [Theory]
    [InlineData("  Release Here ", "Release")]
    [InlineData("pickup", "Pick Up")]
    [InlineData("wake up", "Wake Up")]
    [InlineData("Wave", "Interact")]
    [InlineData("  ", "")]
    [InlineData("serve", "Enjoy")]
    [InlineData("give", "Give")]
    public void LabelsComeFromTheTableElseFromTheirKey(string written, string shown)
    {
        using var host = new TestHost(("labels.assets.json", """
            { "InteractionTextDatabase": { "type": "InteractionTextDatabaseSo", "entries": [
              { "key": "Serve", "text": "Here" }, { "key": "Serve", "text": "Enjoy" },
              { "key": "Give", "text": "" } ] } }
            """));
        Assert.Equal(shown, InteractionText.Get(InteractionText.FromLegacyString(written)));
    }
}
