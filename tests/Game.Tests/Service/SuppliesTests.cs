/*
 * Checks how supplies are ordered, delivered, unpacked, handed out and pictured. The tests build
 * their own small floor, flight or host and dispose of it at the end, so objects they place don't
 * reach the next one. They act by events, key presses or direct calls, let game time pass where
 * the effect needs it, and then read the result from the objects in the world or from the icon
 * library.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Sunmerra.Service;

namespace Tests.Service;

public class SuppliesTests
{
    /// <summary>
    /// The order raised before the task starts is not remembered: no box has come after Step(5).
    /// Two orders raised together then end the wait, and the second adds no box. The one box stands
    /// at (3, 0, 1), the position of the door that carries the spawn point.
    /// </summary>
    [Fact]
    public void OnlyAnOrderGivenDuringTheWaitBringsABoxAndOnlyOne()
    {
        using var floor = new Floor(""" "Door": { "position": [3, 0, 1], "DeliveryBoxSpawnPoint": {} } """);
        EventManager.Trigger(Consts.EventNames.OrderRequested);
        var runner = TaskRunner.Instance;
        var delivery = Content.Asset<BaseTaskSo>("SuppliesArrive").RunAsync(runner, runner.Lifetime);
        floor.Game.Step(5);
        Assert.Empty(World.All<DeliveryBoxObject>());

        EventManager.Trigger(Consts.EventNames.OrderRequested);
        EventManager.Trigger(Consts.EventNames.OrderRequested);
        floor.Game.Await(delivery);
        Assert.Equal(new(3, 0, 1), Assert.Single(World.All<DeliveryBoxObject>()).Object.Position);
    }

    [Fact]
    public void NothingStandsWhereTheSuppliesArePutDown()
    {
        using var flight = new Flight(0);
        var place = World.First<DeliveryBoxRelease>()!.GetSnappedPosition(default);
        // A box is spawned at the snapped position only to measure the space it fills when drawn.
        var box = Drawn.BoundsOf(Content.Template("DeliveryBox").Spawn(place, Quaternion.Identity).Find("Box")!);

        // The margin of 0.01 makes a thing that merely touches the box count as in its way.
        var things = World.All<ShownNearby>().SelectMany(set => set.Object.Children);
        Assert.DoesNotContain(things, thing => Drawn.BoundsOf(thing).Intersects(box.Grown(0.01f)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BoxesTakeTheirGridsInTurnAndOutliveThem(bool instant)
    {
        using var floor = new Floor("""
            "A": { "position": [1, 1, 0], "FoodHoldableRelease": {} },
            "B": { "position": [2, 1, 0], "FoodHoldableRelease": { "willSkipFirst": true } },
            "First": { "template": "MealBox" }, "Second": { "template": "MealBox" }
            """);
        // Going through the list twice makes four calls, each box having its second turn only
        // after the other's first. In the end the first box is at A, the second at B although B
        // has willSkipFirst set, and no grid is left.
        var boxes = World.All<FoodBoxInteractableObject>().ToList();
        foreach (var box in boxes.Concat(boxes))
        {
            box.PlaceToNextRelease(instant);
            floor.Game.Run(seconds: 0.5f);
        }

        // IfAlive gives null for a destroyed box, so one that vanished along with its grid would
        // fail here.
        Assert.Equal([new(1, 1, 0), new(2, 1, 0)], boxes.Select(box => box.IfAlive()?.Object.Position));
        Assert.Empty(World.All<FoodHoldableRelease>());
    }

    [Fact]
    public void ABoxNeverRunsOutAndFillsUpOnlyWhileNobodyLooks()
    {
        using var floor = new Floor(
            Floor.Thing("Behind", "Lever", 0, -3) + """ "Water": { "template": "WaterBox", "position": [0, 1.5, 1] } """);
        Floor.Activate(typeof(WaterBoxObject));
        var box = floor.Get<WaterBoxObject>("Water");
        List<int> seen = [Seen()];
        // Seven presses are more than the five bottles shown at first. The count falls 5, 4, 3, 2,
        // 1 and then stays at 1 for the last three, yet each press still yields a bottle.
        for (var press = 0; press < 7; press++)
        {
            floor.Press(GameKeys.Take, "Water");
            // Destroying the bottle empties the hand for the next press.
            Assert.IsType<WaterBottleObject>(floor.Hands.GetHeldObject()).Object.Destroy();
            floor.Game.Step();
            seen.Add(Seen());
        }
        // Looking at the lever behind turns the eyes from the box, and only then does the count
        // rise, from 1 to 3.
        floor.AimAt("Behind");
        seen.Add(Seen());

        Assert.Equal([5, 4, 3, 2, 1, 1, 1, 1, 3], seen);

        int Seen() => box.Object.Find("Contents")!.Children.Count(shown => shown.IsActive);
    }

    [Fact]
    public void ACarriedBoxHandsOutAgainOnceItHasBeenPutDownTwice()
    {
        using var floor = new Floor("""
            "Water": { "template": "WaterBox", "WaterBoxHoldable": {} },
            "Shelf": { "position": [0, 1, 1], "Shelf": { "setToDestroy": false } }
            """);
        // Both components sit on the same object and take turns: the box starts as something
        // carried, with handing out disabled.
        var (box, carried) = (floor.Get<WaterBoxObject>("Water"), floor.Get<WaterBoxHoldable>("Water"));
        (box.Enabled, carried.Enabled) = (false, true);

        // After the first putting down it is still only carriable, (false, true); after the second
        // it hands out again, (true, false).
        foreach (var handsOut in new[] { false, true })
        {
            Assert.True(floor.Hands.TryHoldDirectly(carried));
            floor.Hands.ForceEndHold(floor.Get<Shelf>("Shelf"));
            Assert.Equal((handsOut, !handsOut), (box.Enabled, carried.Enabled));
        }
    }

    [Fact]
    public void WhatSkipsTheBoxIsPlacedAtOnceAndOnlyEmergencyEquipmentSurvivesTheBox()
    {
        using var floor = new Floor("""
            "Rack": { "position": [2, 1, 0], "WineRelease": {} },
            "Pocket": { "position": [3, 1, 0], "VomitBagRelease": {} },
            "Box": {
              "DeliveryBoxObject": { "itemMappings": [
                { "itemType": "Wine", "autoPlaceOnSpawn": true, "galleyReleaseTypeName": "WineRelease" },
                { "itemType": "Nuts", "slot": "Slot" },
                { "itemType": "FirstAidKit", "slot": "Slot", "boxDisplayScale": 0.25 },
                { "itemType": "VomitBags", "slot": "Slot", "galleyReleaseTypeName": "VomitBagRelease" } ] },
              "children": { "Slot": { "scale": 2 } }
            }
            """);
        // SupplyBeer has no entry in the mappings, so it must not turn up in any of the lists
        // below.
        var box = floor.Get<DeliveryBoxObject>("Box");
        string[] bought = ["SupplyWine", "SupplyNuts", "SupplyFirstAidKit", "SupplyVomitBags", "SupplyBeer"];

        box.Fill(bought.Select(Content.Asset<ContentSubCategorySo>));
        // Filling puts only the wine into the world, straight on the rack; the rest waits for
        // RevealContents.
        Assert.Equal(new(2, 1, 0), Assert.Single(Loose()).Position);
        box.RevealContents();
        // The slot's scale of 2 must not carry over: nuts and bags show at 1, and the first aid
        // kit at its boxDisplayScale of 0.25.
        Assert.Equal([1, 1, 0.25f, 1], Loose().Select(item => item.WorldScale.X));

        box.DestroySequence();
        floor.Game.Run(seconds: 0.6f);
        Assert.False(box.IsAlive());
        // The nuts are gone with the box, the kit is back from 0.25 to full size, and the wine was
        // never inside.
        Assert.Equal([("ExtraWine", 1), ("FirstAidKit", 1), ("VomitBag", 1)],
            Loose().Select(item => (item.Name, item.WorldScale.X)));
        // The bags move to their pocket at (3, 1, 0), while the kit, which names no release, ends
        // at the origin.
        Assert.Equal([new(2, 1, 0), default, new(3, 1, 0)], Loose().Select(item => item.Position));

        // The world is searched anew at each call, leaving out the box, which is itself holdable.
        IEnumerable<SceneObject> Loose() =>
            World.All<HoldableObject>().Where(item => item != box).Select(item => item.Object);
    }

    [Theory]
    [InlineData(1, CartServiceShelf.Food)]
    [InlineData(2, CartServiceShelf.Special)]
    public void ATrolleysShelvesSwapOnceAndNotOnTheFirstFlight(int level, CartServiceShelf onTop)
    {
        using var floor = new Floor("""
            "Trolley": {
              "template": "FoodTrolley", "position": [5, 0, 0],
              "children": { "Cart_Containers1": {}, "Cart_Containers2": { "position": [0, 1, 0] } }
            }
            """);
        SaveGameBridge.Data!.SceneLevel = level;

        // The second call must change nothing: on level 2 a plain toggle would bring Food back on
        // top. On level 1 even the first leaves Food there.
        FoodCartHoldableObject.EnsureServiceOnTopForAll(CartServiceShelf.Special);
        FoodCartHoldableObject.EnsureServiceOnTopForAll(CartServiceShelf.Special);
        Assert.Equal(onTop, FoodCartHoldableObject.ResolveServiceOnTopForAll());
    }

    [Fact]
    public void EveryIconIsShippedAndMissingColouringsFallBack()
    {
        using var host = new TestHost();
        // Skip(1) leaves out the lowest value of the enum, which needs no icon.
        Assert.DoesNotContain(
            Enum.GetValues<GameIconId>().Skip(1), id => IconLibrarySo.Get(id, IconVariant.Black) is null);

        Sprite star = Sprite.Named("star"), check = Sprite.Named("check");
        // This replaces the library's entries, so the shipped icons have to be checked before it.
        Content.Asset<IconLibrarySo>(IconLibrarySo.ResourcesPath).SetEntries([
            new() { Id = GameIconId.Wine, White = star },
            new() { Id = GameIconId.Water, Colored = star },
            new() { Id = GameIconId.Beer, White = star },
            new() { Id = GameIconId.Wine, White = check },
            new() { Id = GameIconId.Serving, White = check },
        ]);
        Assert.Same(star, IconLibrarySo.GetForOrder(OrderType.Serving, IconVariant.White));
        // Both entries with the check sprite have only White set, so a white picture stands in for
        // the missing coloured one. Meal finds no entry to fall back on and gives null.
        Assert.Same(check, IconLibrarySo.GetForOrder(OrderType.Beer | OrderType.Wine, IconVariant.Colored));
        Assert.Null(IconLibrarySo.GetForOrder(OrderType.Meal, IconVariant.White));
    }
}
