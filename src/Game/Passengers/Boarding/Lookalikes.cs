using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>A full cabin has more seats than there are faces. This keeps equal ones apart.</summary>
static class Lookalikes
{
    /// <summary>Metres along the cabin: a little less than three rows.</summary>
    const float LeastGap = 2.3f;

    /// <summary>Swaps passengers, who take the seats of their indices, until no twins sit close.</summary>
    public static void Separate(List<NpcPassenger> passengers, IReadOnlyList<SceneObject> seats)
    {
        for (var index = 0; index < passengers.Count; index++)
            for (var other = 0; other < passengers.Count && HasTwinNear(index); other++)
            {
                Swap(index, other);
                if (HasTwinNear(index) || HasTwinNear(other)) Swap(index, other);
            }

        void Swap(int one, int other) => (passengers[one], passengers[other]) = (passengers[other], passengers[one]);

        bool HasTwinNear(int index) => Enumerable.Range(0, passengers.Count).Any(other => other != index
            && MathF.Abs(seats[other].Position.Z - seats[index].Position.Z) < LeastGap
            && FaceOf(passengers[other]) == FaceOf(passengers[index]));
    }

    static ModelFile FaceOf(NpcPassenger passenger) => passenger.Object.Require<Figure>().Body;
}
