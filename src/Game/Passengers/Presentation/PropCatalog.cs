using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>What a passenger can be seen holding or wearing.</summary>
public enum Prop
{
    WaterTier1, WaterTier2, WaterTier3, CoffeeCup, WhiskeyCup, Beer, Wine, Painkiller,
    Fork, Bite, Hamburger, Nuts, NutsHandPiece, Popcorn, PopcornHandPiece, Chocolate, Napkin,
    PillowInHand, Pillow, HeadphonesInHand, Headphones, Blanket, SleepBandInHand, SleepBand, Glasses,
    Phone, ScratchCard, ScratchCoin, LostPhone, LostPassport, LostWallet, Ticket, CreditCard, Cash,
    VomitBag,
}

/// <summary>How each <see cref="Prop"/> looks and where it goes.</summary>
[Authored]
public sealed class PropCatalog : Asset
{
    public Dictionary<Prop, PropPlace> Props { get; set; } = [];

    public override void Check(Problems problems)
    {
        foreach (var prop in Enum.GetValues<Prop>().Except(Props.Keys)) problems.Add("props", $"{prop} is missing");
        foreach (var (prop, place) in Props)
            if (place is { Radius: > 0, On: not (Bone.HandL or Bone.HandR) })
                problems.Add("props", $"{prop} has a radius but is in no hand");
    }
}

/// <summary>A prop's model and its pose.</summary>
[Authored]
public sealed class PropPlace
{
    /// <summary>What is seen. Without one the prop is only a place for something else.</summary>
    public ModelFile? Model { get; set; }

    /// <summary>The bone that carries it. Without one it lies on the floor below the passenger.</summary>
    public Bone? On { get; set; }

    /// <summary>Relative to the bone, or to the floor.</summary>
    public Vector3 Position { get; set; }

    /// <summary>Relative to the bone, or to the floor.</summary>
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>Of the model.</summary>
    public Vector3 Scale { get; set; } = Vector3.One;

    /// <summary>A parameter of the animator that is on while its carrier has it.</summary>
    public string? Parameter { get; set; }

    /// <summary>Metres from the grip up to the rim of a drink.</summary>
    public float Rim { get; set; }

    /// <summary>Of something round and upright in a hand, in metres: the fingers close round it. Otherwise 0.</summary>
    public float Radius { get; set; }
}
