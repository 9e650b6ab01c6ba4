using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Decides where guests look who want nothing from the player. Whoever is right beside her looks at what she gives to
/// others, or at her; anybody else looks at whom they chat with, or does as they please.
/// </summary>
sealed class LookAtLeisure(SceneObject guest, PassengerAttention attention)
{
    /// <summary>
    /// Degrees from straight ahead within which things and people are looked at, beyond which nobody turns the head to
    /// the player, and beyond which not even to see her serve others.
    /// </summary>
    public const float BeforeSeat = 80, OverShoulder = 125, Round = 140;

    /// <summary>The share of the way to a neighbour or a thing by which the head turns; the eyes do the rest.</summary>
    public const float HeadShare = 0.7f;

    /// <summary>Metres from the player within which somebody is right beside her.</summary>
    const float Elbow = 1.2f;

    /// <summary>
    /// Degrees between her face and something else within which they look at her instead, or it would seem a stare; and
    /// beyond which they would turn away from her for it.
    /// </summary>
    const float InLine = 18, Aside = 55;

    /// <summary>
    /// Degrees from straight ahead from which on the shoulders turn to her too, by how many for each further one, and
    /// by how many at most.
    /// </summary>
    const float ShouldersFrom = 65, ShouldersShare = 0.8f, MostShoulders = 40;

    /// <summary>What somebody looks at. None if they do as they please.</summary>
    public SceneObject? Interest(SceneObject? player, SceneObject? company, bool isWatching)
    {
        if (player is null || !attention.IsCalm || attention.IsAbsent) return company;
        float aside = MathF.Abs(YawTo(player));
        bool isBeside = aside < BeforeSeat && Ground.Distance(player.Position, guest.Position) < Elbow;
        if (!isBeside && !isWatching) return company;
        return Deed(player, isWatching) ?? (isBeside || (aside < Round && attention.Nearness > 0) ? player : company);
    }

    /// <summary>Degrees by which the shoulders turn to the player too; none while the head gets there alone.</summary>
    public float? ShouldersTo(SceneObject player)
    {
        float yaw = YawTo(player), further = MathF.Abs(yaw) - ShouldersFrom;
        return further > 0 ? MathF.CopySign(MathF.Min(further * ShouldersShare, MostShoulders), yaw) : null;
    }

    /// <summary>
    /// What the player holds out to somebody else, or else that one's face. Now and then it is also what she carries or
    /// takes. Nobody turns far away from her for it.
    /// </summary>
    SceneObject? Deed(SceneObject player, bool isWatching)
    {
        if (Interactor.InstanceIfExists is not { } hands) return null;
        var served = (hands.Current as NPCInteractable)?.Passenger?.Object;
        if (served == guest || (served is null && !isWatching)) return null;
        var thing = hands.GetHeldObject()?.Object ?? (served is null ? hands.Current?.Object : null);
        if (thing is not null && FromPlayer(thing) < InLine) return null;
        return IsOpen(thing) ? thing : IsOpen(served) ? served!.Require<Figure>().Socket(Bone.Head) : null;

        bool IsOpen(SceneObject? other) =>
            other is not null && MathF.Abs(YawTo(other)) < BeforeSeat && FromPlayer(other) < Aside;

        float FromPlayer(SceneObject other) => MathF.Abs(YawTo(other) - YawTo(player));
    }

    float YawTo(SceneObject other) => guest.ToLocal(other.Position).Flat().Yaw();
}
