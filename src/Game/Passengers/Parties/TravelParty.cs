using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// People who travel together: what most of a cabin wears, brings and does, so that a look down the aisle tells who
/// they are. Where they sit is still left to chance.
/// </summary>
public sealed class TravelParty : Asset
{
    /// <summary>The share of those aboard who look and behave like it.</summary>
    [Authored(Min = 0, Max = 1)] public float Share { get; init; } = 0.85f;

    /// <summary>Whoever has a top that can be printed wears one of these; without any, their own clothes.</summary>
    [Authored] public BodyLook[] Clothes { get; init; } = [];

    /// <summary>What all wear round the neck.</summary>
    [Authored] public ModelFile? Worn { get; init; }

    /// <summary>Its place on the neck.</summary>
    [Authored] public Vector3 WornAt { get; init; } = new(0, 0.03f, 0);

    /// <summary>Each has it in one of these colours.</summary>
    [Authored] public Color[] Colors { get; init; } = [];

    /// <summary>What those with luggage bring.</summary>
    [Authored] public ESuitcaseType Bags { get; init; }

    /// <summary>Each passes the time with one of these; without any, as anybody would.</summary>
    [Authored] public Pastime[] Pastimes { get; init; } = [];

    /// <summary>How many more are on the phone, on a flight where somebody is.</summary>
    [Authored(Min = 0)] public int MorePhones { get; init; }

    /// <summary>How many more spill something, on a flight where somebody does.</summary>
    [Authored(Min = 0)] public int MoreSpills { get; init; }

    /// <inheritdoc/>
    public override void Check(Problems problems)
    {
        problems.Require(Worn is null || Colors.Length > 0, nameof(Colors), "needs one for what is worn");
        problems.Require(Worn is null || (Pastimes.Length > 0 && Array.TrueForAll(Pastimes, own => own.WornOn is null)),
            nameof(Pastimes), "needs some that leave the neck free");
    }
}
