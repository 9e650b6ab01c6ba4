using Engine.Bodies;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Tests;

/// <summary>
/// The deeds of the supplies, the meal service and the trash round, done with a player's keys and mouse.
/// </summary>
public sealed class ServiceRound(TestHost game)
{
    readonly Attendant attendant = new(game);

    /// <summary>
    /// The orders still to be served: from front to back, and from the aisle outwards, since a waiting guest catches
    /// the crosshair before a neighbour does.
    /// </summary>
    public List<PassengerServeArea> Orders => [.. World.All<PassengerServeArea>()
        .Where(area => area.GetNpcInSeat()!.Interactable.GetServingArea() == area)
        .OrderByDescending(area => MathF.Round(area.Object.Position.Z, 1))
        .ThenBy(area => MathF.Abs(area.Object.Position.X))];

    static Interactor Hands => Interactor.Instance;

    /// <summary>Carries the box that has come aboard to the worktop.</summary>
    public void Unpack()
    {
        var box = Marked<DeliveryBoxObject>();
        attendant.WalkTo(0.3f, 0.6f);
        Press(GameKeys.Take, box);
        Press(GameKeys.Give, Marked<DeliveryBoxRelease>());
    }

    /// <summary>Wheels the food trolley into the aisle, until the orders are there.</summary>
    public void FetchFoodTrolley()
    {
        var trolley = Marked<FoodCartHoldableObject>();
        attendant.WalkTo(0, 1.2f);
        Press(GameKeys.Take, trolley);
        attendant.WalkTo(0, -1, orUntil: () => Hands.IsPushing);
        game.RunUntil(() => Orders.Count > 0);
    }

    /// <summary>Takes an item from the trolley.</summary>
    public void TakeStock(OrderType order) =>
        Press(GameKeys.Take, (BaseObject)World.First<FoodCartObject>()!.StockFor(order)!);

    /// <summary>Stops beside the row ahead of an order and looks at its passenger.</summary>
    public void Approach(PassengerServeArea order)
    {
        attendant.WalkTo(0, order.Object.Position.Z + 0.35f);
        AimAt(order.GetNpcInSeat()!.Interactable);
    }

    /// <summary>Serves one order in the way of this flight.</summary>
    public void Serve(PassengerServeArea order)
    {
        Approach(order);
        if (FoodCartObject.RequiresManualStockServe) TakeStock(order.GetOrderType());
        Press(Hands.IsHolding ? GameKeys.Give : GameKeys.Take, order.GetNpcInSeat()!.Interactable);
        Assert.True(order.IsReleased, $"{order} was not served.");
    }

    /// <summary>Pushes on until the trolley has rolled into its place.</summary>
    public void Park<TPlace>() where TPlace : ReleaseAreaGrid
    {
        attendant.WalkTo(0, Marked<TPlace>().Object.Position.Z, orUntil: () => !Hands.IsPushing);
        Assert.False(Hands.IsPushing, "The trolley did not reach its place.");
        game.Run(seconds: 0.6f);
    }

    /// <summary>Wheels the trash trolley into the aisle, until the trash is there.</summary>
    public void FetchTrashTrolley()
    {
        var trolley = Marked<ThrashBinHoldable>();
        attendant.WalkTo(0, -11.3f);
        Press(GameKeys.Take, trolley);
        attendant.WalkTo(0, -9, orUntil: () => Hands.IsPushing);
        game.Run(seconds: 0.5f);
    }

    /// <summary>Collects all trash from the back to the front and stows the trolley.</summary>
    public void CollectTrash()
    {
        foreach (var piece in attendant.Marked.OfType<TrashObject>().OrderBy(piece => piece.Object.Position.Z))
        {
            attendant.WalkTo(0, piece.Object.Position.Z - 0.5f);
            Press(GameKeys.Take, piece);
        }
        Park<ThrashCartRelease>();
    }

    /// <summary>
    /// Turns the crosshair to something, which must then be the target, or become it while she looks: whoever has just
    /// been served still sits up for two seconds, before a neighbour's face.
    /// </summary>
    public void AimAt(BaseObject target)
    {
        var shape = target.Object.Require<Shape>().Bounds;
        float[] heights = [0.5f, 0.8f, 0.95f];
        for (int tries = 0; tries < 60; tries++)
        {
            attendant.LookAt(shape.Center with { Y = float.Lerp(shape.Min.Y, shape.Max.Y, heights[tries % 3]) });
            game.Step(3);
            if (Hands.Current == target) return;
        }
        Assert.Fail($"{target} is not aimed at from {Hands.Object.Position}, but '{Hands.Current}'. "
            + $"Locks: {string.Join(", ", InputLocks.Holders)}");
    }

    void Press(Key key, BaseObject target)
    {
        AimAt(target);
        game.Tap(key);
    }

    /// <summary>Waits until a task wants an object of a class.</summary>
    T Marked<T>() where T : BaseObject
    {
        game.RunUntil(
            () => World.All<T>().Any(thing => thing.IsMarked && thing.IsInteractable()),
            text: $"{typeof(T).Name} is wanted");
        return World.All<T>().First(thing => thing.IsMarked);
    }
}
