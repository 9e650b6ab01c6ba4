/*
 * Walks to the spot that belongs to the first hint whose words the player reads, stops within 0.3
 * of it on the flat, and turns to look along the aisle. Act relies on Applies having found such a
 * hint.
 */
using Tests.Flights;

namespace Tests.Cabin;

/// <summary>With nothing marked, goes and looks where the words of the task's row say.</summary>
sealed class FollowingHints : Skill
{
    static readonly Hint[] Hints =
    [
        new("Look down the aisle", Place: new(0, 1.3f, -0.3f), LooksTo: -6),
        new("Look back at the cabin", Place: new(0, 1.3f, -9.4f), LooksTo: -4),
        new("Walk down the aisle", Place: new(0, 1.4f, -9), LooksTo: -12),
    ];

    public override Occasion Occasion => Occasion.Leisure;

    public override bool Applies => Shown is not null;

    Hint? Shown => Array.Find(Hints, hint => Player.Reads(hint.Words));

    public override void Act()
    {
        var (_, place, looksTo) = Shown!;
        if ((place - Body.Eyes.Position).Flat().Length() < 0.3f) Body.Stand();
        else Body.WalkTowards(Body.NextStop(place));
        // Only Z changes, so the gaze stays level and straight along the aisle.
        Body.TurnTowards(place with { Z = looksTo });
    }

    sealed record Hint(string Words, Vector3 Place, float LooksTo);
}
