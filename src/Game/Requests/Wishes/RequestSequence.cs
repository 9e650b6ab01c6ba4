using Sunmerra.Books;

namespace Sunmerra.Requests;

/// <summary>One request of a round, before anybody has asked for it.</summary>
/// <param name="Request">What is asked for.</param>
/// <param name="RequiresAd">It was not bought, so only an ad or gems can serve it.</param>
readonly record struct RequestSlot(SpecialRequestDefinition Request, bool RequiresAd);

/// <summary>Decides what one round asks for: different things that were bought, and at most one that was not.</summary>
static class RequestSequence
{
    public static List<RequestSlot> Build(IEnumerable<SpecialRequestDefinition> onSale, int count, bool allowsAd)
    {
        var byOwnership = onSale.ToLookup(request => request.IsOwned());
        List<RequestSlot> slots = [.. byOwnership[true].Select(request => new RequestSlot(request, RequiresAd: false))];
        Chance.Shuffle(slots);

        // The one that was not bought comes second, so that a round of one always asks for something on board.
        if (allowsAd && byOwnership[false].ToList() is [_, ..] unowned)
            slots.Insert(Math.Min(1, slots.Count), new(Chance.Pick(unowned), RequiresAd: true));
        return [.. slots.Take(count)];
    }
}
