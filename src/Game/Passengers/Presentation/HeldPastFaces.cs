using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. What she has in the hands is held out to a guest under the crosshair who reaches for it:
/// as near to that hand as it gets without hiding a face, and rather before a seat than before somebody else's chest.
/// It hides no face either while she only stands there.
/// </summary>
public sealed class HeldPastFaces : Component
{
    /// <summary>Metres ahead between which things are held out, and those to the hand that waits.</summary>
    const float Nearest = 0.6f, Furthest = 0.95f, ShortOfHand = 0.2f;

    /// <summary>Metres within which others sit who could be hidden, and the most of them that count.</summary>
    const float Near = 2.6f;
    const int MostGuests = 24;

    /// <summary>Half the width of what is not to be hidden, and of a sleeve.</summary>
    const float HalfFace = 0.14f, HalfHead = 0.19f, HalfChest = 0.18f, HalfHand = 0.06f, HalfSleeve = 0.06f;

    /// <summary>
    /// Metres aside and up within which things are held, for each metre ahead; lower if nobody reaches for them.
    /// </summary>
    const float MostAside = 0.7f, Lowest = -0.4f, Highest = -0.04f, HighestAtRest = -0.25f;

    /// <summary>The same between two places that are tried.</summary>
    const float Apart = 0.05f;

    /// <summary>
    /// What a metre counts that is hidden, or too close to a head, against one of detour; and what a change does.
    /// </summary>
    const float FaceWeight = 20, HeadWeight = 3, ChestWeight = 3, ChangeWeight = 0.5f, ChangeCost = 0.15f;

    /// <summary>
    /// Where the prompt is below the crosshair, as a share of the way to the picture's edge; half its width, with room
    /// for a hand; and what is held behind it counts so much.
    /// </summary>
    const float PromptBelow = 0.9f, HalfPrompt = 0.13f, PromptWeight = 10;

    /// <summary>How much of a face may be hidden on the way.</summary>
    const float Brush = 0.06f;

    /// <summary>Metres and degrees a second up to which the player stands and looks at something.</summary>
    const float Standing = 0.3f, Looking = 15;

    /// <summary>
    /// Degrees a second from which she lowers what somebody waits for, and the metres by which she does: out of the
    /// picture, but a tray only as far as it is seen whole.
    /// </summary>
    const float Turning = 90, Lowered = 0.3f, LoweredTray = 0.12f;

    /// <summary>Metres from which something is as wide as a tray.</summary>
    const float TrayWidth = 0.2f;

    /// <summary>Seconds from one choice of a place to the next.</summary>
    const float Pause = 0.1f;

    /// <summary>From the middle of a head to that of the face, for hair may be hidden, and to the chest.</summary>
    static readonly Vector3 ToFace = new(0, -0.03f, 0), ToChest = new(0, -0.36f, 0);

    [Child(".")] Camera camera = null!;

    (Vector3 Position, Vector3 Forward) eyes;
    ReachingOut? reaching;
    SceneObject? thing;
    Bounds size;
    Vector3? held;
    Vector2 detour;
    float nextChoice;

    /// <inheritdoc/>
    protected override void Step()
    {
        float turn = Maths.Angle(eyes.Forward, Object.Forward);
        bool isStill = Vector3.Distance(eyes.Position, Object.Position) <= Standing * Clock.Delta
            && turn <= Looking * Clock.Delta;
        eyes = (Object.Position, Object.Forward);

        var (guest, item) = (Reaching(), Interactor.InstanceIfExists?.GetHeldObject()?.Object);
        if (item != thing) (thing, size) = (item, SizeOf(item));
        if (guest != reaching) (reaching, held, nextChoice) = (guest, null, 0);
        if (item is not null && turn > Turning * Clock.Delta && IsAwaited())
        {
            // It passes below those who sit between the trolley and the guest.
            held = null;
            float lowered = size.Max.X - size.Min.X < TrayWidth ? Lowered : LoweredTray;
            HandsAtEdge.Instance.OfferAt(HandsAtEdge.Instance.RestingPlace - Vector3.UnitY * lowered);
            return;
        }
        if (guest is null && item is null) held = null;
        else if ((guest is not null || isStill) && Clock.Time >= nextChoice)
            (held, nextChoice) = (FreePlace(guest), Clock.Time + Pause);
        if (held is { } place) HandsAtEdge.Instance.OfferAt(place);
    }

    /// <summary>Whether anybody has ordered what the player holds.</summary>
    static bool IsAwaited()
    {
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
            if (guests[index].Object.Require<ReachingOut>().IsExpecting) return true;
        return false;
    }

    static ReachingOut? Reaching() =>
        Interactor.InstanceIfExists?.Current is NPCInteractable { Passenger: { } guest }
        && guest.Object.Require<ReachingOut>() is { IsOut: true } reaching ? reaching : null;

    /// <summary>What holds all of a thing, seen from where things are usually held.</summary>
    static Bounds SizeOf(SceneObject? thing)
    {
        var (hands, box) = (HandsAtEdge.Instance, Bounds.Empty);
        foreach (var part in thing?.AllInChildren<MeshRenderer>() ?? [])
            for (int corner = 0; corner < 8 && part.Mesh is { } mesh; corner++)
                box = box.With(hands.Object.ToLocal(part.Object.ToWorld(mesh.Bounds.Corner(corner))));
        return box.IsEmpty ? Bounds.Around(default, new(0.2f))
            : new(box.Min - hands.RestingPlace, box.Max - hands.RestingPlace);
    }

    /// <summary>The best place for what is held: near its usual one, if nobody reaches for it.</summary>
    Vector3 FreePlace(ReachingOut? guest)
    {
        Span<Vector3> faces = stackalloc Vector3[MostGuests], chests = stackalloc Vector3[MostGuests];
        FindOthers(guest, ref faces, ref chests);
        var rest = HandsAtEdge.Instance.RestingPlace;
        var hand = guest is null ? rest : Object.ToLocal(guest.Hand.Position);
        hand.Z = MathF.Max(hand.Z, HalfHand); // It may reach past the eyes.
        float ahead = guest is null ? rest.Z : Math.Clamp(hand.Z - ShortOfHand, Nearest, Furthest);
        var wanted = Outline.Seen(hand);
        float highest = guest is null ? HighestAtRest : Highest;
        // However tall the thing is, there is a place to try.
        float lowest = MathF.Min(
            (Lowest * (ahead + size.Min.Z) - size.Min.Y) / ahead, guest is null ? wanted.Y : highest);
        var prompt = new Vector3(0, -PromptBelow * camera.View.Spread, 1);
        var before = held is null ? wanted : wanted + detour;
        var (best, least) = (wanted, float.MaxValue);
        for (float y = lowest; y <= highest; y += Apart)
            for (float x = -MostAside; x <= MostAside; x += Apart)
            {
                var tried = new Vector2(x, y);
                float change = Vector2.Distance(tried, before);
                float cost = Vector2.Distance(tried, wanted) + ChangeWeight * change;
                if (change > Apart) cost += ChangeCost;
                if (cost >= least) continue;
                var outline = new Outline(new Vector3(tried, 1) * ahead, size);
                cost += PromptWeight * outline.ThingBefore(prompt, HalfPrompt);
                foreach (var face in faces)
                    cost += FaceWeight * (outline.ThingBefore(face, HalfFace) + outline.ArmBefore(face, HalfFace))
                        + HeadWeight * (outline.ThingBefore(face, HalfHead) + outline.ArmBefore(face, HalfHead));
                foreach (var chest in chests) cost += ChestWeight * outline.ThingBefore(chest, HalfChest);
                if (guest is not null)
                    cost += FaceWeight * (outline.ThingBefore(hand, HalfHand) + outline.ArmBefore(hand, HalfHand));
                if (cost < least) (best, least) = (tried, cost);
            }
        detour = best - wanted;
        var place = new Vector3(best, 1) * ahead;
        bool isNew = held is null || Vector2.Distance(best, before) > Apart;
        if (guest is not null && isNew && LeadsAcross(faces, HandsAtEdge.Instance.Place, place))
            HandsAtEdge.Instance.Sink();
        return place;
    }

    /// <summary>Whether a straight way to another place would pass before a face.</summary>
    bool LeadsAcross(ReadOnlySpan<Vector3> faces, Vector3 from, Vector3 to)
    {
        for (float share = 0.25f; share < 1; share += 0.25f)
        {
            var outline = new Outline(Vector3.Lerp(from, to, share), size);
            foreach (var face in faces)
                if (outline.ThingBefore(face, HalfFace) > Brush) return true;
        }
        return false;
    }

    /// <summary>
    /// Fills in the faces of all near guests in the picture, and the chests of all but the served one.
    /// </summary>
    void FindOthers(ReachingOut? served, ref Span<Vector3> faces, ref Span<Vector3> chests)
    {
        var (faceCount, chestCount) = (0, 0);
        float lowerEdge = -camera.View.Spread;
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count && faceCount < MostGuests; index++)
        {
            var guest = guests[index].Object;
            if (!guests[index].IsSitting || Ground.Distance(guest.Position, Object.Position) > Near) continue;
            var head = guest.Require<LeaningAside>().FaceNow;
            var (face, chest) = (Object.ToLocal(head + ToFace), Object.ToLocal(head + ToChest));
            if (face.Z < HalfFace || face.Y < lowerEdge * face.Z) continue;
            faces[faceCount++] = face;
            if (chest.Z > HalfChest && guest != served?.Object) chests[chestCount++] = chest;
        }
        faces = faces[..faceCount];
        chests = chests[..chestCount];
    }

    /// <summary>What a thing and the arm that holds it take of the picture, in metres for each metre ahead.</summary>
    readonly struct Outline
    {
        /// <summary>Metres of forearm, and of upper arm as far as it is seen.</summary>
        const float ForeArm = 0.27f, UpperArm = 0.3f;

        /// <summary>
        /// From what is held to the wrist, and what the arm's parts lead to: the same as for the player's right hand.
        /// </summary>
        static readonly Vector3 ToWrist = new(0.05f, -0.05f, -0.08f), Elbow = new(0.28f, -0.8f, -0.35f),
            Shoulder = new(0.22f, -0.8f, -0.3f);

        readonly Vector2 low, high, hand, elbow, end;
        readonly float halfSleeve;

        /// <param name="place">Where the thing is held.</param>
        /// <param name="size">What holds all of it, seen from there.</param>
        public Outline(Vector3 place, in Bounds size)
        {
            (low, high) = (Seen(place + size.Min with { Z = 0 }), Seen(place + size.Max with { Z = 0 }));
            var bend = Along(place + ToWrist, Elbow, ForeArm);
            (hand, elbow, end) = (Seen(place), Seen(bend), Seen(Along(bend, Shoulder, UpperArm)));
            halfSleeve = HalfSleeve / bend.Z;
        }

        public static Vector2 Seen(Vector3 place) => new Vector2(place.X, place.Y) / place.Z;

        /// <summary>How far something round reaches behind the thing.</summary>
        public float ThingBefore(Vector3 other, float half)
        {
            var seen = Seen(other);
            return MathF.Max(0, half / other.Z - Vector2.Distance(seen, Vector2.Clamp(seen, low, high)));
        }

        /// <summary>How far something round reaches behind the arm.</summary>
        public float ArmBefore(Vector3 other, float half)
        {
            var seen = Seen(other);
            float apart = MathF.Min(DistanceToLine(seen, hand, elbow), DistanceToLine(seen, elbow, end));
            return MathF.Max(0, halfSleeve + half / other.Z - apart);
        }

        static Vector3 Along(Vector3 from, Vector3 way, float length) =>
            from + Vector3.Normalize(way with { X = way.X - from.X }) * length;

        static float DistanceToLine(Vector2 point, Vector2 from, Vector2 to)
        {
            var way = to - from;
            float share = Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
            return Vector2.Distance(point, from + way * share);
        }
    }
}
