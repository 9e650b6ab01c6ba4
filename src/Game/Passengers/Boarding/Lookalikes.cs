using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>A full cabin has more seats than there are faces. This keeps equal ones apart, and like hair.</summary>
static class Lookalikes
{
    /// <summary>Metres to whoever sits beside, before or behind somebody, or across the aisle.</summary>
    const float ToNeighbours = 1.45f;

    /// <summary>Metres along the cabin that one look takes in: a little less than three rows.</summary>
    const float InView = 2.3f;

    /// <summary>How much it matters that two are alike who are in view together, but no neighbours.</summary>
    const float Further = 0.1f;

    /// <summary>The likeness of two with one face; that of hair is 1 at most.</summary>
    const float Twins = 100;

    /// <summary>Swaps passengers, who take the seats of their indices, for as long as that helps.</summary>
    public static void Separate(List<NpcPassenger> passengers, IReadOnlyList<SceneObject> seats)
    {
        var all = passengers.ToArray();
        var closeness = Compare([.. seats.Take(all.Length).Select(seat => seat.Position)], Closeness);
        var likeness = Compare(
            [.. all.Select(passenger => Cast.Find(passenger.Object.Require<Figure>().Body))], LikenessOf);
        var order = Enumerable.Range(0, all.Length).ToArray();
        bool hasHelped;
        do
        {
            hasHelped = false;
            for (var one = 0; one < all.Length; one++)
                for (var other = 0; other < one; other++)
                    hasHelped |= TrySwap(one, other);
        }
        while (hasHelped);
        for (var index = 0; index < all.Length; index++)
            passengers[index] = all[order[index]];

        bool TrySwap(int one, int other)
        {
            var before = Trouble(one) + Trouble(other);
            Swap(one, other);
            if (Trouble(one) + Trouble(other) < before - 0.01f) return true;
            Swap(one, other);
            return false;
        }

        void Swap(int one, int other) => (order[one], order[other]) = (order[other], order[one]);

        float Trouble(int index)
        {
            var (trouble, near, like) = (0f, closeness[index], likeness[order[index]]);
            for (var other = 0; other < order.Length; other++)
                trouble += near[other] * like[order[other]];
            return trouble;
        }
    }

    static float[][] Compare<T>(T[] items, Func<T, T, float> compare) =>
        [.. items.Select(one => items.Select(other => compare(one, other)).ToArray())];

    static float Closeness(Vector3 one, Vector3 other) =>
        one == other || MathF.Abs(one.Z - other.Z) > InView ? 0
        : Vector3.Distance(one, other) < ToNeighbours ? 1 : Further;

    static float LikenessOf(Person? one, Person? other)
    {
        if (one == other) return Twins;
        if (one is null || other is null) return 0;
        return one.Hair.Keys.Intersect(other.Hair.Keys)
            .Select(shape => Likeness.Of(one.Hair[shape], other.Hair[shape])).DefaultIfEmpty().Max();
    }
}
