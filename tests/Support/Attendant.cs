using Engine.Bodies;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Tests;

/// <summary>A player's mouse and keys in the cabin: looks, walks along the aisle, and uses what is marked.</summary>
public sealed class Attendant(TestHost game)
{
    const float ArmsLength = 0.9f;

    /// <summary>The objects that carry a marker, nearest first.</summary>
    public List<BaseObject> Marked => [.. World.All<BaseObject>()
        .Where(thing => thing.IsMarked)
        .OrderBy(thing => Vector3.Distance(thing.Object.Position, Place))];

    static FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    static Vector3 Place => Player.Object.Position;

    /// <summary>Moves the mouse until the crosshair lies on a place.</summary>
    public void LookAt(Vector3 place)
    {
        var sight = place - Player.CameraFollowTarget.Position;
        for (var tries = 0; tries < 40; tries++)
        {
            var eyes = Player.CameraFollowTarget.Forward;
            var miss = new Vector2(Maths.DeltaAngle(eyes.Yaw(), sight.Yaw()), sight.Pitch() - eyes.Pitch());
            if (miss.Length() < 0.5f) return;
            game.Look(miss * 4);
        }
    }

    /// <summary>Walks to a place on the floor by way of the aisle, or until something else holds.</summary>
    public void WalkTo(float x, float z, Func<bool>? orUntil = null)
    {
        if (Math.Abs(Place.Z - z) > 0.5f)
        {
            WalkStraightTo(new(0, 0, Math.Min(Place.Z, 0.7f)), orUntil);
            WalkStraightTo(new(0, 0, z), orUntil);
        }
        WalkStraightTo(new(x, 0, z), orUntil);
    }

    /// <summary>Goes up to an object, aims at it and presses the action key.</summary>
    public void Use(BaseObject target)
    {
        AimAt(target);
        game.Tap(GameKeys.Take);
        game.Step(2);
    }

    /// <summary>Goes up to an object and aims at it, until the action key is offered.</summary>
    public void AimAt(BaseObject target)
    {
        Vector3 Middle() => target.Object.GetInChildren<Shape>()!.Bounds.Center;

        // From a step ahead, where a seat's belt and its passenger's face are not hidden by the backrest; from a step
        // behind, where a wall is in the way.
        foreach (var step in new[] { ArmsLength / 2, -ArmsLength / 2 })
        {
            WalkTo(0, Math.Clamp(Middle().Z + step, -11.2f, 0.62f));
            for (var tries = 0; tries < 60 && Interactor.Instance.Current != target; tries++)
            {
                LookAt(Middle());
                game.Step();
                if (Interactor.Instance.Current is { IsMarked: true }) break;
            }
            if (Interactor.Instance.CanBeginHold) break;
        }
        Assert.True(Interactor.Instance.CanBeginHold, $"{target} at {Middle()} cannot be used from {Place}.");
    }

    void WalkStraightTo(Vector3 goal, Func<bool>? orUntil)
    {
        bool IsThere() => Ground.Distance(goal, Place) < 0.15f || orUntil?.Invoke() == true;
        if (IsThere()) return;

        LookAt(goal with { Y = Player.CameraFollowTarget.Position.Y });
        game.Feed.KeyDown(GameKeys.Forward);
        game.TryRunUntil(() => IsThere() || Vector3.Dot(goal - Place, Player.Object.Forward) < 0, seconds: 15);
        game.Feed.KeyUp(GameKeys.Forward);
        game.Run(seconds: 0.25f);
    }
}
