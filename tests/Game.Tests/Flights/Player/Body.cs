using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Tests.Flights;

/// <summary>Turns and walks as a person does: a little each frame, by what the eyes show.</summary>
sealed class Body(Desk desk)
{
    /// <summary>How far a pixel of the mouse turns the view at the settings of a new game.</summary>
    const float DegreesPerPixel = 0.125f;

    const float FastestTurn = 5;
    const float ArmsLength = 1.45f;

    /// <summary>The middles of the two entries, where the aisle's ends can be left sideways.</summary>
    const float FrontEntry = 0.62f, RearEntry = -11.3f;

    const float CockpitDoor = 2.3f, LavatoryCorner = 1.2f;

    /// <summary>What the picture is taken from; in the dark before a cinematic, the player's head.</summary>
    public static SceneObject Eyes =>
        Camera.Main?.Object ?? ObjectManager.Instance.FirstPersonController!.CameraFollowTarget;

    static bool IsAboard => Scenes.Active.Name == "Cabin";

    /// <summary>−1 behind the rear lavatories, 1 before the first row, 0 in the aisle between them.</summary>
    public static int ZoneOf(Vector3 place) =>
        place.Z > 0.25f ? 1 : place.Z < -10.95f || IsOnTheRearWall(place) ? -1 : 0;

    /// <summary>Whether a place between the rows is hidden because the player stands in the entry.</summary>
    public static bool IsBehindTheDivider(Vector3 place) =>
        ZoneOf(Eyes.Position) > 0 && ZoneOf(place) == 0 && MathF.Abs(place.X) > 0.3f;

    /// <summary>The next place to make for on the way through the cabin, which has one aisle and two entries.</summary>
    public static Vector3 NextStop(Vector3 goal)
    {
        if (!IsAboard) return goal;
        var here = Eyes.Position;
        var zone = ZoneOf(here);
        if (DetourTo(goal) is { } detour) return detour;
        if (zone == ZoneOf(goal)) return zone == 0 ? goal with { X = 0 } : goal;
        if (zone != 0 && MathF.Abs(here.X) > 0.35f) return new(0, 0, zone > 0 ? FrontEntry : RearEntry);

        // Turning back to the middle from just beside it would have the player dither there.
        if (zone != 0 && MathF.Abs(here.X) > 0.2f) return new(0, 0, here.Z - zone * 0.25f);

        // A little past an entry's middle, so that one has surely left the aisle.
        return new(0, 0, Math.Clamp(goal.Z, RearEntry, FrontEntry) + ZoneOf(goal) * 0.2f);
    }

    /// <summary>Whether a point is near enough to use, or with <paramref name="closer"/> half as far.</summary>
    /// <param name="alongTheAisle">From how far a row can be used, in metres.</param>
    public static bool Reaches(Vector3 point, bool closer, float alongTheAisle = ArmsLength * 0.8f)
    {
        var (here, reach) = (Eyes.Position, closer ? ArmsLength / 2 : ArmsLength);
        var distance = (point - here).Flat().Length();
        if (!IsAboard) return distance < reach;
        if (DetourTo(point) is not null) return false;
        if (ZoneOf(point) != 0) return ZoneOf(point) == ZoneOf(here) && distance < reach;

        // From the aisle, a whole row is within reach.
        var isInAisle = MathF.Abs(here.X) < 0.3f;
        if (isInAisle) return MathF.Abs(point.Z - here.Z) < (closer ? alongTheAisle / 2 : alongTheAisle);
        return distance < reach * 0.8f;
    }

    /// <summary>Whether no curtain or backrest hides a point. The hands would reach through those.</summary>
    public static bool SeesPlainly(Vector3 point, float alongTheAisle)
    {
        var here = Eyes.Position;
        if (!IsAboard || ZoneOf(point) < 0) return true;
        if (ZoneOf(point) > 0) return here.Z > 0.5f;
        return here.Z < 0 && MathF.Abs(point.Z - here.Z) < alongTheAisle && !Partitions.LieBetween(here, point);
    }

    /// <summary>Where the eyes rest on the way to a place.</summary>
    public static Vector3 Ahead(Vector3 place) =>
        Eyes.Position + (place - Eyes.Position).Flat().Normalized() - Vector3.UnitY * 0.2f;

    public static float DistanceTo(Component thing) => (thing.Object.Position - Eyes.Position).Flat().Length();

    public static bool Faces(Vector3 place) => Maths.Angle(Eyes.Forward.Flat(), (place - Eyes.Position).Flat()) < 30;

    /// <summary>Turns one frame's worth towards a point; true once it is under the crosshair.</summary>
    public bool TurnTowards(Vector3 point)
    {
        var (wanted, present) = (point - Eyes.Position, Eyes.Forward);
        var error = new Vector2(Maths.DeltaAngle(present.Yaw(), wanted.Yaw()), wanted.Pitch() - present.Pitch());
        desk.Look(error.Normalized() * Math.Min(FastestTurn, error.Length() / 3) / DegreesPerPixel);
        return error.Length() < 1.5f;
    }

    /// <summary>Holds the keys that lead towards a place, wherever the eyes are turned.</summary>
    public void WalkTowards(Vector3 place)
    {
        var way = Rotations.Yaw(-Eyes.Forward.Yaw()).Turn((place - Eyes.Position).Flat().Normalized());
        (float Share, Key Key)[] keys =
            [(way.Z, GameKeys.Forward), (-way.Z, GameKeys.Back), (way.X, GameKeys.Right), (-way.X, GameKeys.Left)];
        desk.Hold([.. keys.Where(key => key.Share > 0.38f).Select(key => key.Key)]);
    }

    public void Stand() => desk.Hold();

    static bool IsOnTheRearWall(Vector3 place) => place is { Z: < -10.7f and > -10.95f, X: < -0.5f or > 0.5f };

    /// <summary>Where to go first, if a lavatory or the cockpit's open door stands before a place.</summary>
    static Vector3? DetourTo(Vector3 place) => Eyes.Position switch
    {
        { X: < -0.3f or > 0.3f, Z: < CockpitDoor } => null,
        { Z: > RearEntry + 0.1f and < -10 } when IsOnTheRearWall(place) => new(0, 0, RearEntry - 0.2f),
        { Z: > CockpitDoor - 0.7f } when place is { X: > 0.5f, Z: < CockpitDoor } => new(0, 0, FrontEntry),
        { Z: > LavatoryCorner } when place is { X: < -0.45f, Z: < LavatoryCorner + 0.1f } => new(0, 0, FrontEntry),
        _ => null,
    };
}
