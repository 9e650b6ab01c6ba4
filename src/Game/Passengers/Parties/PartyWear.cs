using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>Puts a party's clothes on a passenger, and what it wears round the neck.</summary>
public sealed class PartyWear : Component
{
    [Child(".")] Figure figure = null!;

    SceneObject? worn;

    /// <summary>The next call takes off what this one adds to the passenger's own clothes.</summary>
    public void PutOn(TravelParty? party)
    {
        worn?.Destroy();
        worn = null;
        if (party is null) return;

        if (party.Clothes.Length > 0) Object.Require<NpcBodyMaterialVariant>().Wear(Chance.Pick(party.Clothes));
        if (party.Worn is null) return;
        worn = Model.Spawn(party.Worn, figure.Socket(Bone.Neck)).Object;
        worn.GetInChildren<MeshRenderer>()!.Tint = Chance.Pick(party.Colors);
        (worn.LocalPosition, worn.LocalScale) = (party.WornAt, new Vector3(figure.Size));
    }
}
