/*
 * Checks how the player's hands look while things are taken, given, pushed and carried. Small
 * scenes built from JSON by Floor cover reach, smoothness and the choice of hand, while the
 * HeldThings scene is paged with F3 to look at many carried things, outfits and view angles. The
 * visible hands are found as active CrewHand components, so a hand that is not in use has to be
 * inactive. PlaceWatch, at the end, is a component that the scene JSON attaches to record what
 * game code sees in its own step.
 */
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Viewers;
using static Tests.Floor;

namespace Tests.Cabin;

public class PlayerHandsTests
{
    /// <summary>
    /// Ends in a comma because it is spliced in directly before the "layer" key of a thing's JSON.
    /// </summary>
    const string Grip = """ "HandGrip": { "right": { "hold": "Cup", "position": [0.02, 0.05, 0] } }, """;

    [Fact]
    public void AThingIsInTheHandOrOnOneSmoothWayAndTheRulesNeverWaitForIt()
    {
        using var floor = new Floor(
            Thing("Bottle", "Bottle", 0, 1).Replace("\"layer\"", Grip + "\"layer\"")
            + Thing("Rack", "Shelf", 1, 1, """ "allowedObjectTypeNames": ["Bottle"] """));
        Activate(typeof(Bottle), typeof(Shelf));
        var bottle = floor.Get<Bottle>("Bottle");
        IReadOnlyList<CrewHand> Hands() => World.All<CrewHand>().Where(hand => hand.IsActive).ToList();

        floor.AimAt("Bottle");
        var taking = WayDuring(GameKeys.Take);
        Assert.True(bottle.IsHeld);
        // The largest step between two samples tells both ways of failing: below 0.02 the bottle
        // hardly moved, above 0.2 it jumped.
        Assert.InRange(taking.Zip(taking.Skip(1), Vector3.Distance).Max(), 0.02f, 0.2f);
        var hand = Assert.Single(Hands());
        // The grip's offset of (0.02, 0.05, 0) is about 0.054 long, which fits this range; a hand
        // sitting exactly on the bottle's origin would not.
        Assert.InRange(Vector3.Distance(hand.Object.Position, bottle.Object.Position), 0.01f, 0.1f);

        // The services allocate now and then; the hands would do so in every frame.
        Assert.Contains(0, Enumerable.Range(0, 40).Select(_ => floor.Game.AllocatedDuring(frames: 10)));

        floor.AimAt("Rack");
        var giving = WayDuring(GameKeys.Give);
        Assert.InRange(giving.Zip(giving.Skip(1), Vector3.Distance).Max(), 0.02f, 0.2f);
        Assert.Equal(new(1, Eyes, 1), giving[^1]);
        Assert.Empty(Hands());

        // Where it is seen during the second after a press, which the rules settle at once.
        List<Vector3> WayDuring(Key key)
        {
            List<Vector3> way = [bottle.Object.Position];
            floor.Game.Tap(key);
            // Each place is noted before the step, so the list also holds the one right after the
            // press, where a jump would show.
            for (var frame = 0; frame < 60; frame++)
            {
                way.Add(bottle.Object.Position);
                floor.Game.Step();
            }
            return way;
        }
    }

    [Fact]
    public void TheHandNeverCoversWhatItFetchesAndIsGoneOnceItHasGivenIt()
    {
        using var floor = new Floor(
            Thing("Bottle", "Bottle", 0, 1).Replace("\"layer\"", Grip + "\"layer\"")
            + Thing("Rack", "Shelf", 1, 1, """ "allowedObjectTypeNames": ["Bottle"] """));
        Activate(typeof(Bottle), typeof(Shelf));
        var bottle = floor.Get<Bottle>("Bottle").Object;
        CrewHand? Seen() => World.All<CrewHand>().FirstOrDefault(hand => hand.IsActive);

        floor.Press(GameKeys.Take, "Bottle");
        for (var frame = 0; frame < 30; frame++)
        {
            // The grip lies 0.05 above the bottle's origin, so 0.06 leaves just 0.01 to spare. The
            // lower bound is loose because a hand coming from below covers nothing. Frames without
            // a hand pass here, which is why one must be seen after the loop.
            if (Seen() is { } hand) Assert.InRange(hand.Object.Position.Y - bottle.Position.Y, -2, 0.06f);
            floor.Game.Step();
        }
        Assert.NotNull(Seen());

        floor.Press(GameKeys.Give, "Rack");
        floor.Game.Run(PlayerHands.GiveSeconds + 0.15f);
        Assert.Null(Seen());
    }

    [Fact]
    public void NoArmGoesThroughACurtain()
    {
        // The curtain spans x 0.2 to 0.9 at z 0.5, and the lever stands at x 0.1. At z 1 the lever
        // is beyond the curtain, and the right arm would go through it; moved by -0.7 to z 0.3 it
        // is on the near side, and the right hand is free to push.
        using var floor = new Floor(Thing("Lever", "Lever", 0.1f, 1, y: 1.3f) + """
            "Curtain": { "position": [0.55, 1.2, 0.5], "layer": "NoCollision", "tag": "Partition", "BoxShape": { "size": [0.7, 2.4, 0.04] } },
            """);
        Assert.Equal("left", Pushing());

        floor.Get<Lever>("Lever").Object.Position += new Vector3(0, 0, -0.7f);
        Assert.Equal("right", Pushing());

        string Pushing()
        {
            PlayerHands.Instance.Make(HandGesture.Push, floor.Get<Lever>("Lever").Object);
            floor.Game.Step(2);
            var hand = Assert.Single(World.All<CrewHand>(), hand => hand.IsActive).Object;
            // Gives the gesture time to end before the next call, which again expects a single
            // active hand.
            floor.Game.Run(1);
            // A left hand is the same shape mirrored, which shows as a negative X scale.
            return hand.Find("Holds")!.LocalScale.X < 0 ? "left" : "right";
        }
    }

    [Fact]
    public void WhatIsOnItsWayIsInItsPlaceWheneverTheGameLooks()
    {
        using var floor = new Floor(Thing("Cup", "Cup", 2, 2) + """ "Watch": { "PlaceWatch": { "thing": "Cup" } }, """);
        var cup = floor.Get<Cup>("Cup").Object;
        World.First<ThingsOnTheWay>()!.Show(new(cup, (Vector3.Zero, Quaternion.Identity), seconds: 0.5f));
        // Ten steps are a sixth of a second, a third of the half-second way, so the cup is still
        // travelling when its place is read from outside the step. The watch, which reads it
        // inside the step, must see the final place all the same.
        floor.Game.Step(10);

        Assert.InRange(cup.Position.X, 0.01f, 1.5f);
        Assert.All(floor.Get<PlaceWatch>("Watch").Seen, place => Assert.Equal(new(2, Eyes, 2), place));
    }

    [Fact]
    public void AHandOnTheRimOfABoxStaysThereHoweverTheBoxTurnsAndTilts()
    {
        using var host = new TestHost();
        var box = new SceneObject("Box") { LocalScale = new(0.5f) };
        var place = new HandPlace { Rim = new(0.12f, 0.08f), Position = new(0.05f, 0, 0) };
        for (var yaw = 0; yaw < 360; yaw += 15)
        {
            box.SetPose(new(1, 2, 3), Rotations.Euler(20, yaw, 5));
            var at = box.ToLocal(place.On(box, Rotations.Euler(40, 10, 0)).Position);
            // The larger ratio is 1 just on the outline of the rim: (0.12, 0.03) gives 1 and 0.375
            // and passes, while (0.06, 0.04) gives 0.5 twice and lies inside. The place is taken
            // back into the box's own space, so the rim's measures hold there despite the scale of
            // 0.5.
            Assert.Equal(1, MathF.Max(MathF.Abs(at.X) / 0.12f, MathF.Abs(at.Z) / 0.08f), 0.001f);
            Assert.Equal(0, at.Y, 0.001f);
        }
    }

    [Fact]
    public void EverythingThatIsCarriedIsInAHand()
    {
        using var host = new GameHost("HeldThings");
        host.RunUntil(() => World.First<HeldThingsViewer>() is not null, seconds: 5);
        host.Run(seconds: 1.1f);
        HashSet<string> seen = [];
        while (true)
        {
            host.Tap(Key.F3);
            host.Run(seconds: 0.4f);
            var held = World.First<HeldThingsViewer>()!.Held;
            // The first name to come round again ends the loop, so the count below is that of
            // different things.
            if (!seen.Add(held)) break;
            Assert.True(World.All<CrewHand>().Any(hand => hand.IsActive), $"no hand holds {held}");
        }
        Assert.InRange(seen.Count, 30, 60);
    }

    [Fact]
    public void LongSleevesComeWithGlovesAndBelowShortOnesTheHandIsBare()
    {
        using var host = new GameHost("HeldThings");
        host.RunUntil(() => World.First<HeldThingsViewer>() is not null, seconds: 5);
        host.Run(seconds: 1.1f);
        foreach (var character in host.Data.GetPlayerCharacters())
        {
            host.Data.SelectCharacter(character.Id);
            foreach (var outfit in character.CollectOutfits())
            {
                // Unlocking comes before equipping, and F3 follows both, so the hand that is read
                // belongs to a thing brought up in the new outfit.
                host.Data.TryUnlockOutfit(outfit.Id);
                host.Data.EquipOutfit(character.Id, outfit.Id);
                host.Tap(Key.F3);
                host.Run(seconds: 0.4f);

                var hand = World.All<CrewHand>().First(hand => hand.IsActive).Object;
                var shapes = hand.Find("Holds")!.Children.Concat(hand.Find("Gloves")!.Children);
                // Bare and gloved shapes hang under separate parents; exactly one of them all may
                // be active, and its tint tells skin from glove.
                var seen = Assert.Single(shapes, shape => shape.IsActive).GetInChildren<MeshRenderer>()!;
                Assert.Equal(outfit.HasLongSleeves ? outfit.Gloves : character.Skin, seen.Tint);
            }
        }
    }

    [Fact]
    public void ArmsGoOnBelowThePictureForSomebodyWhoLooksDownAtABox()
    {
        using var host = new GameHost("HeldThings");
        host.RunUntil(() => World.First<HeldThingsViewer>() is not null, seconds: 5);
        host.Run(seconds: 1.1f);
        while (World.First<HeldThingsViewer>()!.Held != "DeliveryBox") host.Tap(Key.F3);
        foreach (float pitch in (float[])[0, 25, 50])
        {
            World.First<PlayerView>()!.Show(pitch);
            host.Run(seconds: 0.4f);
            var ends = World.All<CrewHand>().Where(hand => hand.IsActive)
                .Select(hand => hand.Object.Find("Arm/UpperArm")!.ToWorld(new(0, 0, 0.3f))).ToList();
            Assert.Equal(2, ends.Count);
            // An arm's end is out of sight either behind the camera, where Z is not positive, or
            // below the lower edge, as screen Y grows downwards.
            Assert.All(ends, end => Assert.True(
                Camera.Main!.ToScreen(end) is var seen && (seen.Z <= 0 || seen.Y > World.Current.ScreenSize.Y),
                $"an arm ends in the picture at {pitch} degrees"));
        }
    }
}

/// <summary>Notes where a thing is in every step.</summary>
public sealed class PlaceWatch : Component
{
    /// <summary>
    /// Filled from the "thing" entry in the scene JSON, which names the object to watch.
    /// </summary>
    [Authored] SceneObject thing = null!;

    public List<Vector3> Seen { get; } = [];

    protected override void Step() => Seen.Add(thing.Position);
}
