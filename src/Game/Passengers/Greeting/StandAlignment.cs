using Engine.Ways;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Eases the player into a pose at the door. It follows the floor: the straight line would lead through walls.
/// </summary>
sealed class StandAlignment
{
    /// <summary>How long the whole takes, which is the time of the turn.</summary>
    public const float Seconds = 1;

    const float MoveSeconds = 0.8f;

    readonly FirstPersonController player;
    readonly Way way = new();
    readonly (Vector3 Place, Quaternion Body, Quaternion Head) from;
    readonly (Vector3 Place, Quaternion Body, Quaternion Head) to;

    public StandAlignment(FirstPersonController player, Vector3 place, Vector3 bodyEuler, Vector3 headEuler)
    {
        this.player = player;
        from = (player.Object.Position, player.Object.LocalRotation, player.CameraFollowTarget.LocalRotation);
        to = (place with { Y = from.Place.Y }, Rotations.Euler(bodyEuler), Rotations.Euler(headEuler));
        WayMap.Current.Find(from.Place, to.Place, way);
    }

    /// <summary>Puts the player where she is after so many seconds.</summary>
    public void Show(float elapsed)
    {
        if (!player.IsAlive())
            return;

        var turned = EaseOut(elapsed / Seconds);
        player.Object.Position = PlaceAt(EaseOut(elapsed / MoveSeconds));
        player.Object.LocalRotation = Quaternion.Slerp(from.Body, to.Body, turned);
        player.SetCameraTargetLocalRotation(Quaternion.Slerp(from.Head, to.Head, turned));
    }

    static float EaseOut(float share) => 1 - MathF.Pow(1 - Maths.Clamp01(share), 2);

    Vector3 PlaceAt(float share)
    {
        if (way.Status != WayStatus.Complete)
            return Vector3.Lerp(from.Place, to.Place, share);

        var beside = Vector3.Lerp(from.Place - way.Corners[0], to.Place - way.Corners[^1], share);
        return way.At(way.Length * share) + beside;
    }
}
