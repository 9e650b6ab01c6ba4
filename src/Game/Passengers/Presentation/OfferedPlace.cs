using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Where the player holds something out to a guest who reaches for it: about halfway, or close to that where it hides no
/// face.
/// </summary>
struct OfferedPlace
{
    /// <summary>Shares of the way to the guest's hand. It leads aside first, and rises late.</summary>
    const float Ahead = 0.35f, Aside = 0.75f;

    /// <summary>Metres from the eyes to what an outstretched arm holds.</summary>
    const float ArmsLength = 1.1f;

    /// <summary>Metres within which others sit whose faces could be hidden, and the most of them that count.</summary>
    const float Near = 2.2f;
    const int MostFaces = 24;

    /// <summary>Metres from the middle of a face, or of what is offered, to where it ends.</summary>
    const float HalfFace = 0.14f, HalfThing = 0.12f;

    /// <summary>
    /// How far from straight ahead, in metres for each metre, it is whole in the picture; and between places that are
    /// tried.
    /// </summary>
    const float MostAside = 0.6f, Lowest = 0.34f, Step = 0.05f;

    /// <summary>What a hidden face counts against a metre of detour, and a new place against the latest one.</summary>
    const float FaceWeight = 2, ChangeWeight = 0.6f;

    /// <summary>Seconds after which the latest place counts no more.</summary>
    const float Memory = 0.3f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToFace = new(0, 0.13f, 0);

    Vector2 latest;
    float latestAt;

    /// <summary>The place, seen from the eyes.</summary>
    public Vector3 For(NpcPassenger guest, SceneObject eyes)
    {
        var (rest, hand) = (HandsAtEdge.Instance.RestingPlace, eyes.ToLocal(guest.Object.Require<ReachingOut>().Hand.Position));
        var place = Vector3.Lerp(rest, hand, Ahead) with { X = float.Lerp(rest.X, hand.X, Aside) };
        place *= MathF.Min(1, ArmsLength / place.Length());
        Span<Vector3> faces = stackalloc Vector3[MostFaces];
        faces = faces[..FindFaces(eyes, faces)];

        var halfway = new Vector2(place.X, place.Y) / place.Z;
        if (Clock.Time > latestAt + Memory) latest = halfway;
        var (best, least) = (halfway, float.MaxValue);
        for (float y = MathF.Max(halfway.Y, -Lowest); y >= -Lowest; y -= Step)
            for (float x = -MostAside; x <= MostAside; x += Step)
            {
                var tried = new Vector2(x, y);
                float cost = Vector2.Distance(tried, halfway) + ChangeWeight * Vector2.Distance(tried, latest)
                    + FaceWeight * Hidden(tried, HalfThing / place.Z, faces);
                if (cost < least) (best, least) = (tried, cost);
            }
        (latest, latestAt) = (best, Clock.Time);
        return new Vector3(best, 1) * place.Z;
    }

    static int FindFaces(SceneObject eyes, Span<Vector3> faces)
    {
        int count = 0;
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count && count < faces.Length; index++)
        {
            if (!guests[index].IsSitting || Ground.Distance(guests[index].Object.Position, eyes.Position) > Near) continue;
            var face = eyes.ToLocal(guests[index].Object.Require<Figure>().PlaceOf(Bone.Head) + ToFace);
            if (face.Z > HalfFace) faces[count++] = face;
        }
        return count;
    }

    /// <summary>How deep something is in the sight of all faces together.</summary>
    static float Hidden(Vector2 place, float halfThing, ReadOnlySpan<Vector3> faces)
    {
        float hidden = 0;
        foreach (var face in faces)
            hidden += MathF.Max(
                0, halfThing + HalfFace / face.Z - Vector2.Distance(place, new Vector2(face.X, face.Y) / face.Z));
        return hidden;
    }
}
