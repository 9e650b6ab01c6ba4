using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Where the player holds something out to a guest who reaches for it: about halfway, and on the aisle's side of any
/// face that it would hide.
/// </summary>
static class OfferedPlace
{
    /// <summary>Shares of the way to the guest's hand. It leads aside first, where nobody sits.</summary>
    const float Ahead = 0.25f, Aside = 0.75f;

    /// <summary>Metres from the eyes to what an outstretched arm holds.</summary>
    const float ArmsLength = 1.1f;

    /// <summary>Metres within which others sit whose faces could be hidden.</summary>
    const float Near = 2;

    /// <summary>Metres from the middle of a face, or of what is offered, to where it ends.</summary>
    const float HalfFace = 0.14f, HalfThing = 0.13f;

    /// <summary>Metres to the side for each metre ahead, beyond which the arm would cross the picture.</summary>
    const float MostAside = 0.5f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToFace = new(0, 0.13f, 0);

    /// <summary>The place, seen from the eyes.</summary>
    public static Vector3 For(NpcPassenger guest, SceneObject eyes)
    {
        var (rest, hand) = (HandsAtEdge.Instance.RestingPlace, eyes.ToLocal(guest.AisleHand.Position));
        var place = Vector3.Lerp(rest, hand, Ahead) with { X = float.Lerp(rest.X, hand.X, Aside) };
        place *= MathF.Min(1, ArmsLength / place.Length());

        var seat = guest.Object.Position;
        float side = MathF.Sign(eyes.ToLocalDirection(new(guest.ServingAisleX - seat.X, 0, 0)).X);
        var others = NpcSpawner.Boarded;
        // Whoever sits behind the one passed may be in the way then.
        for (int pass = 0; pass < 2; pass++)
            for (int index = 0; index < others.Count; index++)
                if (others[index].IsSitting && Ground.Distance(others[index].Object.Position, eyes.Position) < Near)
                    place.X = PastFace(place, eyes.ToLocal(FaceOf(others[index])), side);
        return place with { X = Math.Clamp(place.X, -MostAside * place.Z, MostAside * place.Z) };
    }

    static Vector3 FaceOf(NpcPassenger guest) => guest.Object.Require<Figure>().PlaceOf(Bone.Head) + ToFace;

    static float PastFace(Vector3 place, Vector3 face, float side)
    {
        if (face.Z <= 0) return place.X;
        float apart = HalfFace / face.Z + HalfThing / place.Z;
        var (x, y) = (face.X / face.Z, face.Y / face.Z);
        bool isHidden = MathF.Abs(place.X / place.Z - x) < apart && MathF.Abs(place.Y / place.Z - y) < apart;
        return isHidden ? (x + side * apart) * place.Z : place.X;
    }
}
