using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>Puts on a passenger what tells of their party.</summary>
public sealed class PartyWear : Component
{
    [Child(".")] Figure figure = null!;

    SceneObject? worn;
    bool isOnTheRight;

    /// <summary>With whom the passenger travels on this flight.</summary>
    public TravelParty? Party { get; private set; }

    /// <summary>The colour of what is worn round the neck.</summary>
    public Color? Color { get; private set; }

    /// <summary>Makes the passenger one of a party, or of none.</summary>
    public void Join(TravelParty? party, bool isOnTheRight) => (Party, this.isOnTheRight) = (party, isOnTheRight);

    /// <summary>Takes off what the last call has put on.</summary>
    public void PutOn()
    {
        worn?.Destroy();
        (worn, Color) = (null, null);
        if (Party is null) return;

        if (Party.Clothes.Length > 0) Object.Require<NpcBodyMaterialVariant>().Wear(Chance.Pick(Party.Clothes));
        if (Party.Worn is null) return;
        var person = Cast.Find(figure.Body);
        if (Party.WornOn == Bone.Chest ? person is { HidesShoulders: true } : person is { HidesNeck: true }) return;
        Color = Party.IsTwoTeams ? Party.Colors[isOnTheRight ? 1 : 0] : Chance.Pick(Party.Colors);
        worn = Model.Spawn(Party.Worn, figure.Socket(Party.WornOn)).Object;
        worn.GetInChildren<MeshRenderer>()!.Tint = Color.Value;
        (worn.LocalPosition, worn.LocalScale) = (Party.WornAt * figure.Size, new Vector3(figure.Size));
    }
}
