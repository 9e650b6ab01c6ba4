using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. What she has in the hands is held out to a guest under the crosshair who reaches for it,
/// about halfway, and hides no face while she stands.
/// </summary>
public sealed class HeldPastFaces : Component
{
    /// <summary>Shares of the way to the guest's hand. It leads aside first, and rises late.</summary>
    const float Ahead = 0.35f, Aside = 0.75f;

    /// <summary>Metres from the eyes to what an outstretched arm holds.</summary>
    const float ArmsLength = 1.1f;

    /// <summary>Metres within which others sit whose faces could be hidden, and the most of them that count.</summary>
    const float Near = 2.2f;
    const int MostFaces = 24;

    /// <summary>Metres from the middle of a face, of what is held or of a sleeve to where it ends.</summary>
    const float HalfFace = 0.18f, HalfThing = 0.12f, HalfSleeve = 0.05f;

    /// <summary>
    /// How far from straight ahead things are held at most, in metres for each metre; lower if nobody reaches for them.
    /// </summary>
    const float MostAside = 0.6f, Lowest = 0.34f, LowestAtRest = 0.44f;

    /// <summary>The same between two places that are tried.</summary>
    const float Apart = 0.05f;

    /// <summary>What a hidden face counts against a metre of detour, and a new place against the latest one.</summary>
    const float FaceWeight = 3, ChangeWeight = 0.6f;

    /// <summary>Metres and degrees a second up to which the player stands and looks at something.</summary>
    const float Standing = 0.3f, Looking = 15;

    /// <summary>From what is held to the elbow, which is on the player's right.</summary>
    static readonly Vector3 Elbow = new(0.3f, -0.28f, -0.16f);

    (Vector3 Position, Vector3 Forward) eyes;
    ReachingOut? reaching;
    Vector3? held;

    /// <inheritdoc/>
    protected override void Step()
    {
        bool isStill = Vector3.Distance(eyes.Position, Object.Position) <= Standing * Clock.Delta
            && Maths.Angle(eyes.Forward, Object.Forward) <= Looking * Clock.Delta;
        eyes = (Object.Position, Object.Forward);

        var now = Reaching();
        if (now != reaching) (reaching, held) = (now, null);
        if (now is not null) held = FreePlace(Halfway(now), Lowest);
        else if (Interactor.InstanceIfExists is not { IsHolding: true }) held = null;
        else if (isStill) held = FreePlace(HandsAtEdge.Instance.RestingPlace, LowestAtRest);
        if (held is { } place) HandsAtEdge.Instance.OfferAt(place);
    }

    static ReachingOut? Reaching() =>
        Interactor.InstanceIfExists?.Current is NPCInteractable { Passenger: { } guest }
        && guest.Object.Require<ReachingOut>() is { IsOut: true } reaching ? reaching : null;

    Vector3 Halfway(ReachingOut guest)
    {
        var (rest, hand) = (HandsAtEdge.Instance.RestingPlace, Object.ToLocal(guest.Hand.Position));
        var place = Vector3.Lerp(rest, hand, Ahead) with { X = float.Lerp(rest.X, hand.X, Aside) };
        return place * MathF.Min(1, ArmsLength / place.Length());
    }

    /// <summary>The place nearest to the one wanted, and to the latest one, where no face is hidden.</summary>
    Vector3 FreePlace(Vector3 wanted, float lowest)
    {
        Span<Vector3> faces = stackalloc Vector3[MostFaces];
        faces = faces[..FindFaces(faces)];
        var middle = Seen(wanted);
        var before = held is { } latest ? Seen(latest) : middle;
        var (best, least) = (middle, float.MaxValue);
        for (float y = MathF.Max(middle.Y, -lowest); y >= -lowest; y -= Apart)
            for (float x = middle.X - MostAside; x <= middle.X + MostAside; x += Apart)
            {
                if (MathF.Abs(x) > MostAside) continue;
                var tried = new Vector2(x, y);
                float cost = Vector2.Distance(tried, middle) + ChangeWeight * Vector2.Distance(tried, before)
                    + FaceWeight * HiddenBehind(new Vector3(tried, 1) * wanted.Z, faces);
                if (cost < least) (best, least) = (tried, cost);
            }
        return new Vector3(best, 1) * wanted.Z;
    }

    int FindFaces(Span<Vector3> faces)
    {
        int count = 0;
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count && count < faces.Length; index++)
        {
            var guest = guests[index];
            if (!guest.IsSitting || Ground.Distance(guest.Object.Position, Object.Position) > Near) continue;
            var face = Object.ToLocal(guest.Object.Require<LeaningAside>().FaceNow);
            if (face.Z > HalfFace) faces[count++] = face;
        }
        return count;
    }

    /// <summary>How much of all faces is behind what is held there, and behind the arm that holds it.</summary>
    static float HiddenBehind(Vector3 thing, ReadOnlySpan<Vector3> faces)
    {
        var elbow = (thing + Elbow) with { X = Elbow.X };
        return Hidden(thing, HalfThing, faces)
            + Hidden(Vector3.Lerp(thing, elbow, 0.5f), HalfSleeve, faces) + Hidden(elbow, HalfSleeve, faces);
    }

    /// <summary>How deep something is in the sight of all faces together.</summary>
    static float Hidden(Vector3 place, float half, ReadOnlySpan<Vector3> faces)
    {
        float hidden = 0;
        foreach (var face in faces)
            hidden += MathF.Max(0, half / place.Z + HalfFace / face.Z - Vector2.Distance(Seen(place), Seen(face)));
        return hidden;
    }

    static Vector2 Seen(Vector3 place) => new Vector2(place.X, place.Y) / place.Z;
}
