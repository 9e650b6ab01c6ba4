using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// People who travel together: what some groups in a cabin wear, bring and do, so that a look down the aisle tells who
/// they are. One sign is enough, and their own clothes set it off.
/// </summary>
public sealed class TravelParty : Asset
{
    /// <summary>The share of those aboard who belong to it.</summary>
    [Authored(Min = 0.1, Max = 1)] public float Share { get; init; } = 0.3f;

    /// <summary>Whoever has a top that can be printed wears one of these; without any, their own clothes.</summary>
    [Authored] public BodyLook[] Clothes { get; init; } = [];

    /// <summary>
    /// Their sign, which all of them wear; only what lies on the chest is not for those whose hair falls over it.
    /// </summary>
    [Authored] public ModelFile? Worn { get; init; }

    /// <summary>The bone on which it is worn.</summary>
    [Authored] public Bone WornOn { get; init; } = Bone.Neck;

    /// <summary>Its place there.</summary>
    [Authored] public Vector3 WornAt { get; init; } = new(0, 0.03f, 0);

    /// <summary>Each has it in one of these colours.</summary>
    [Authored] public Color[] Colors { get; init; } = [];

    /// <summary>Whether those left of the aisle wear the first colour, and those right of it the second.</summary>
    [Authored] public bool IsTwoTeams { get; init; }

    /// <summary>What those with luggage bring.</summary>
    [Authored] public ESuitcaseType Bags { get; init; }

    /// <summary>Each passes the time with one of these; without any, as anybody would.</summary>
    [Authored] public Pastime[] Pastimes { get; init; } = [];

    /// <summary>The covers of what they hold; without any, of every colour.</summary>
    [Authored] public Color[] ThingColors { get; init; } = [];

    /// <summary>How many more are on the phone, on a flight where somebody is.</summary>
    [Authored(Min = 0)] public int MorePhones { get; init; }

    /// <summary>How many more spill something, on a flight where somebody does.</summary>
    [Authored(Min = 0)] public int MoreSpills { get; init; }

    public override void Check(Problems problems)
    {
        problems.Require(Worn is null || Colors.Length > 0, nameof(Colors), "needs one for what is worn");
        problems.Require(!IsTwoTeams || Colors.Length == 2, nameof(Colors), "needs one for each team");
        problems.Require(Worn is null || WornOn == Bone.Head || (Pastimes.Length > 0 && Array.TrueForAll(Pastimes, own => own.WornOn is null)),
            nameof(Pastimes), "needs some that leave the neck free");
    }
}
