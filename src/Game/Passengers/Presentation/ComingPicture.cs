using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// What the player sees in a moment, and what its edges cut off of seated guests. Whoever she turns to is in its
/// middle.
/// </summary>
sealed class ComingPicture(Camera camera)
{
    /// <summary>
    /// Metres beyond an edge up to which the middle of a face still comes back into the picture, and by which it does
    /// so; and how much of somebody's shoulders can be taken out of it.
    /// </summary>
    const float Outside = 0.03f, LeanedIn = 0.15f, MostShoulder = 0.3f;

    /// <summary>Metres further into the picture for each metre up from which on it helps to sit up.</summary>
    const float LeastGained = 0.2f;

    /// <summary>Metres that a face leans further in than it has to, for she may stand a little elsewhere.</summary>
    const float Spare = 0.04f;

    /// <summary>Seconds that a guest needs to get out of the way, and the way that a face takes then.</summary>
    const float Foresight = 0.2f, BentForward = 0.29f, BentDown = 0.57f;

    /// <summary>Metres along the aisle from which somebody is served.</summary>
    const float Serving = 1;

    /// <summary>From the middle of the face to the collar below the chin, which juts out towards her.</summary>
    static readonly Vector3 ToChin = new(0, -0.2f, 0.1f);

    Quaternion turn = Quaternion.Identity;

    /// <summary>Metres from its middle to the upper edge, for each metre ahead.</summary>
    public float Spread { get; set; }

    /// <summary>From where she sees it.</summary>
    public Vector3 Eyes { get; private set; }

    public Vector3 Forward => turn.Turn(Vector3.UnitZ);

    /// <summary>Whether she turns to somebody.</summary>
    public bool HasMiddle { get; private set; }

    /// <summary>Looks ahead.</summary>
    /// <param name="step">Her last one, if she is walking.</param>
    /// <param name="face">Of whom she turns to, if she does.</param>
    public void Follow(Vector3 step, Vector3? face)
    {
        (Eyes, HasMiddle) = (camera.Object.Position, face is not null);
        if (step != default && Clock.Delta > 0)
        {
            var (speed, way) = (step.Length() / Clock.Delta, step.Normalized());
            float left = face is { } goal ? Vector3.Dot(goal - Eyes, way) - Serving : speed * Foresight;
            Eyes += way * MathF.Max(left, 0);
        }
        turn = face is { } there ? Rotations.Look(there - Eyes) : camera.Object.Rotation;
    }

    public Vector3 ToWorld(Vector3 seen) => Eyes + turn.Turn(seen);

    /// <summary>
    /// Metres by which a face is too low to be in the picture down to the chin; none if it is beside the picture.
    /// </summary>
    public float? Below(Vector3 face)
    {
        var towardsHer = Vector3.Normalize((Eyes - face).Flat());
        var chin = Seen(face + towardsHer * ToChin.Z + Vector3.UnitY * ToChin.Y);
        if (chin.Z <= 0 || Beside(chin) > Outside) return null;
        // She may look down so steeply that nobody gets further into the picture by sitting up.
        float gained = turn.Turn(Vector3.UnitY).Y + Spread * Forward.Y;
        return gained < LeastGained ? 0 : -(chin.Y + Spread * chin.Z) / gained;
    }

    /// <summary>Whether the middle of a face is between its left and its right edge.</summary>
    public bool Shows(Vector3 face) => Seen(face) is { Z: > 0 } seen && Beside(seen) < 0;

    /// <summary>Whether the whole head of a guest who sits upright is in it, down to the collar.</summary>
    public bool ShowsWhole(LeaningAside guest)
    {
        float margin = HeadsBetween.HalfHead + (guest.IsOut ? Spare : 0);
        return Seen(guest.Face) is { Z: > 0 } head && Beside(head) < -margin
            && Beyond(Seen(guest.Face + ToChin with { Z = 0 })) < (guest.IsOut ? -Spare : 0);
    }

    /// <summary>
    /// Whether the left or right edge cuts off more of a guest's face than they can lean into the picture, or a head
    /// from its shoulders, while bent over they are out of it.
    /// </summary>
    public bool CutOff(LeaningAside guest)
    {
        float beyond = Beside(Seen(guest.Face)), margin = guest.IsOut ? Outside : 0;
        var bent = guest.Face + guest.Object.Forward * BentForward - Vector3.UnitY * BentDown;
        return beyond > LeanedIn - HeadsBetween.HalfFace - margin
            && Beside(Seen(guest.Face + LeaningAside.ToChest)) < HeadsBetween.HalfShoulders + margin
            && Beyond(Seen(bent)) > HeadsBetween.HalfHead - margin;
    }

    /// <summary>
    /// The way on which a guest has to lean so that the left or right edge doesn't cut off half a face, or a head from
    /// its shoulder; none if it doesn't, or if there is no help.
    /// </summary>
    /// <param name="face">The guest's.</param>
    /// <param name="isOutside">Whether most of it is not in the picture.</param>
    public Vector3? WayFromSide(Vector3 face, out bool isOutside)
    {
        var (head, chest) = (Seen(face), Seen(face + LeaningAside.ToChest));
        float beyond = Beside(head), shoulder = HeadsBetween.HalfShoulders - Beside(chest);
        isOutside = beyond > Outside;
        if (chest.Z < HeadsBetween.HalfFace) return null;
        float away = !isOutside ? MathF.Min(0, -beyond - HeadsBetween.HalfFace - Spare)
            : shoulder is > 0 and < MostShoulder ? shoulder * 2 : 0;
        return away == 0 ? null : turn.Turn(Vector3.UnitX) * (MathF.Sign(head.X) * away);
    }

    Vector3 Seen(Vector3 place) => Quaternion.Conjugate(turn).Turn(place - Eyes);

    /// <summary>Metres by which a place seen from the eyes is beyond the left, right or lower edge.</summary>
    float Beyond(Vector3 seen) => MathF.Max(Beside(seen), -Spread * seen.Z - seen.Y);

    /// <summary>The same beyond the left or right edge.</summary>
    float Beside(Vector3 seen) => MathF.Abs(seen.X) - Spread * Camera.ScreenAspect * seen.Z;
}
