using Engine.Interface;

namespace Sunmerra.Hub;

/// <summary>A job, a skill or an outfit as one row of the career panel.</summary>
/// <param name="Id">Names the row's object.</param>
/// <param name="Icon">Its picture.</param>
/// <param name="Title">Its name.</param>
/// <param name="Detail">What it brings.</param>
public sealed record CareerOffer(string Id, Sprite Icon, string Title, string Detail)
{
    /// <summary>What its button says; without a deed, how matters stand.</summary>
    public string Caption { get; init; } = "";

    /// <summary>What its button does. False when the player cannot pay.</summary>
    public Func<bool>? Deed { get; init; }

    /// <summary>Whether the deed costs something.</summary>
    public bool IsPurchase { get; init; }

    /// <summary>Whether that is more than the player has.</summary>
    public bool IsTooDear { get; init; }

    /// <summary>Whether the deed is a step up the ladder of jobs.</summary>
    public bool IsPromotion { get; init; }

    /// <summary>Whether it is the player's: the present job, a learnt skill, the outfit being worn.</summary>
    public bool IsHeld { get; init; }
}
