using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Gives a hand's pose in the world, or nothing once its work is done.</summary>
public delegate (Vector3 Position, Quaternion Rotation)? HandWork();

/// <summary>
/// One hand of the player. It comes up from below the picture, does its work, and drops out of the picture again as
/// soon as it has nothing to do.
/// </summary>
sealed class HandAtWork(CrewHand hand, Foreground foreground)
{
    /// <summary>Seconds of the way to a thing.</summary>
    public const float ComingSeconds = 0.13f;

    /// <summary>Seconds of the way down from a thing, and of that after a gesture.</summary>
    const float LeavingSeconds = 0.1f, CalmSeconds = 0.25f;

    /// <summary>
    /// Its height from the eyes, in metres, once it has left the picture, and the share of its distance that is left.
    /// </summary>
    const float OutOfSight = -0.7f, DrawnBack = 0.6f;

    /// <summary>Metres from the eyes to which it reaches. Beyond, things move by themselves.</summary>
    const float ArmsLength = 1.3f;

    /// <summary>Metres of the way on which it slips round a thing, or off it.</summary>
    const float Slip = 0.1f;

    /// <summary>How it is closed on its way to a thing and from it: spread fingers would hide more.</summary>
    const HandHold OnTheWay = HandHold.Fist;

    /// <summary>The share of the way up after which it is closed as it will hold the thing.</summary>
    const float Closing = 0.75f;

    HandWork? work;
    Func<bool> isBeforeEyes = static () => false;
    (Vector3 Position, Quaternion Rotation) pose, start;
    float share, seconds;

    /// <summary>How it is closed once it is there.</summary>
    HandHold grip;

    /// <summary>What it holds or hands over. A hand without a thing can turn to something else at any time.</summary>
    public SceneObject? Thing { get; private set; }

    /// <summary>Whether it has arrived where it works.</summary>
    public bool IsThere => work is not null && share == 1;

    /// <summary>Whether it is out of the picture, with nothing to do.</summary>
    public bool IsAtRest => !hand.Object.IsActiveSelf;

    /// <param name="hold">How it is closed.</param>
    /// <param name="thing">What it holds.</param>
    /// <param name="isBeforeEyes">Whether both are before the scene. Further off, seats hide them.</param>
    /// <param name="next">Where to be.</param>
    /// <param name="isThere">Whether it is there at once.</param>
    public void Begin(
        HandHold hold, SceneObject? thing, Func<bool> isBeforeEyes, HandWork next, bool isThere = false)
    {
        if (IsAtRest && next() is var (position, rotation))
        {
            var eyes = hand.Object.Parent!;
            pose = (Below(eyes.ToLocal(position)), Quaternion.Conjugate(eyes.Rotation) * rotation);
        }
        if (work is null || thing is null || thing != Thing) (start, share, seconds) = (pose, isThere ? 1 : 0, ComingSeconds);
        (work, Thing, grip, this.isBeforeEyes) = (next, thing, hold, isBeforeEyes);
        bool isGesture = thing is null && isBeforeEyes();
        Shape(isGesture || share == 1 ? grip : OnTheWay);
        hand.Object.SetActive(true);
    }

    /// <summary>Places it for the picture.</summary>
    public void Follow(SceneObject eyes)
    {
        if (IsAtRest) return;
        if (work?.Invoke() is var (position, rotation))
        {
            var (way, turn) = (eyes.ToLocal(position), Quaternion.Conjugate(eyes.Rotation) * rotation);
            way *= MathF.Min(1, ArmsLength / way.Length());
            // A thing is seen until the hand has it; a gesture begins at once.
            float eased = GoOn(Thing is null ? Ease.OutQuad : Ease.InQuad);
            pose = (Transit.Bend(start.Position, BeforeSlip(way, turn), way, eased),
                Quaternion.Slerp(start.Rotation, turn, eased));
            if (share > Closing) Shape(grip);
            foreground.Enabled = isBeforeEyes();
        }
        else
        {
            if (work is not null)
            {
                seconds = Thing is null ? CalmSeconds : LeavingSeconds;
                if (Thing is not null) Shape(OnTheWay);
                (work, Thing, start, share) = (null, null, pose, 0);
            }
            float eased = GoOn(Ease.OutQuad);
            var (from, turn) = start;
            pose.Position = Transit.Bend(from, BeforeSlip(from, turn), Below(from), eased);
            foreground.Enabled |= pose.Position.Length() < PlayerHands.BeforeSeats;
            if (share == 1) hand.Object.SetActive(false);
        }
        hand.Object.SetPose(eyes.ToWorld(pose.Position), eyes.Rotation * pose.Rotation);
        hand.ReachForShoulder();
    }

    /// <summary>Out of the picture, straight below a place in it.</summary>
    static Vector3 Below(Vector3 place) => (place * DrawnBack) with { Y = OutOfSight };

    /// <summary>
    /// Where the way to a thing bends: round something upright the hand slips from below, and over an edge from before
    /// it, with the thumb above and the fingers beneath.
    /// </summary>
    Vector3 BeforeSlip(Vector3 place, Quaternion turn) => place
        - Slip * (grip is HandHold.Flat or HandHold.Rim ? turn.Turn(Vector3.UnitZ) : Vector3.UnitY);

    /// <summary>Asked for in every frame, it only touches the models when something changes.</summary>
    void Shape(HandHold hold)
    {
        if (hand.Hold != hold) hand.Hold = hold;
    }

    float GoOn(Ease ease) => ease.At(share = Maths.MoveTowards(share, 1, Clock.Delta / seconds));
}
