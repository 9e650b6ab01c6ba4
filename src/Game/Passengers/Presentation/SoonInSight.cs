using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>What the player sees by the time that something in her hands has got to its place.</summary>
sealed class SoonInSight(Camera camera, ClearView view)
{
    /// <summary>Metres a second from which on she is still on her way to a guest.</summary>
    const float Walking = 0.3f;

    /// <summary>
    /// Degrees a second from which on she still turns, past others, and seconds after which she has stopped.
    /// </summary>
    const float Turning = 60, Settling = 0.08f;

    /// <summary>Seconds in which things follow the hands' choice: her view turns on meanwhile.</summary>
    const float Lag = 0.03f;

    /// <summary>How the eyes are turned, and how things move before them as they turn on.</summary>
    Quaternion facing = Quaternion.Identity, turnsOn = Quaternion.Identity;
    float movedAt;

    public static bool IsWalking => HandsAtEdge.Instance.WalkingSpeed > Walking;

    /// <summary>Whether she walks or turns, or has only just stopped.</summary>
    public bool IsMoving => Clock.Time <= movedAt + Settling;

    /// <summary>Whether she still turns to somebody: then this is the picture that she will have before them.</summary>
    public bool IsComing { get; set; }

    /// <summary>Its upper right corner, in metres from its middle for each metre ahead.</summary>
    public Vector2 Edge => new Vector2(Camera.ScreenAspect, 1) * (IsComing ? view.Coming.Spread : camera.View.Spread);

    /// <summary>Takes her look in this frame.</summary>
    public void Follow()
    {
        var turn = Quaternion.Conjugate(camera.Object.Rotation) * facing;
        facing = camera.Object.Rotation;
        turnsOn = Clock.Delta > 0 ? Quaternion.Slerp(Quaternion.Identity, turn, Lag / Clock.Delta) : turn;
        if (IsWalking || Rotations.Angle(Quaternion.Identity, turn) > Turning * Clock.Delta) movedAt = Clock.Time;
    }

    /// <summary>Where a place is then, seen from her eyes.</summary>
    public Vector3 Of(Vector3 place) =>
        IsComing ? view.Coming.SeenFromRest(place) : turnsOn.Turn(camera.Object.ToLocal(place));
}
