using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Decides where guests look who want nothing from the player: at whom they chat with, at a book, at what she does.
/// When she is close, they never turn their faces far away from her, and lift them towards hers.
/// </summary>
sealed class LookAtLeisure(SceneObject guest, Figure figure, PassengerAttention attention)
{
    /// <summary>
    /// Degrees from straight ahead beyond which nobody turns the head to the player, unless she serves others close by.
    /// </summary>
    public const float OverShoulder = 125;

    /// <summary>The share of the way to a neighbour or a thing by which the head turns; the eyes do the rest.</summary>
    const float HeadShare = 0.7f;

    /// <summary>Metres within which the player is close.</summary>
    const float Close = 2.5f;

    /// <summary>
    /// Degrees by which a head turns back to her at most, for each by which she is before <see cref="OverShoulder"/>.
    /// </summary>
    const float GivingWay = 1.5f;

    /// <summary>Degrees of turning back to her up to which the head still moves with the clip as well.</summary>
    const float Slightly = 20;

    /// <summary>
    /// The share of the way up to her eyes by which a face near her is lifted. She looks down on them, and would see
    /// only hair.
    /// </summary>
    const float Upward = 0.75f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToEyes = new(0, 0.1f, 0);

    /// <summary>Degrees from straight ahead within which things and people are looked at.</summary>
    const float BeforeSeat = 80;

    /// <summary>
    /// Degrees between her face and what she holds within which they look at her instead: it would seem a stare.
    /// </summary>
    const float InLine = 18;

    /// <summary>
    /// How much of <see cref="RiseFor"/> it takes to be at her elbow, and of <see cref="Nearness"/> to look at her
    /// while she serves others.
    /// </summary>
    const float AtElbow = 0.65f, Nearby = 0.3f;

    /// <summary>
    /// Degrees between her face and something else beyond which they would turn away from her for it.
    /// </summary>
    const float Aside = 55;

    /// <summary>
    /// Degrees from straight ahead from which on the shoulders turn to her too, by how many for each further one, and
    /// by how many at most; and up to which anybody turns round to see her serve others.
    /// </summary>
    const float ShouldersFrom = 65, ShouldersShare = 0.8f, MostShoulders = 40, Round = 140;

    /// <summary>
    /// Metres from the player within which she is right beside them, and from which on she isn't at all.
    /// </summary>
    static readonly Vector2 Elbow = new(0.9f, 2.2f);

    /// <summary>Degrees from her beyond which no face turns away: right beside her, and further off.</summary>
    static readonly Vector2 OpenToPlayer = new(40, 60);

    /// <summary>
    /// What somebody looks at: whom they chat with, and now and then what the player does. Right beside her it is only
    /// that or herself, or they would stare past her.
    /// </summary>
    public SceneObject? Interest(SceneObject? player, SceneObject? company, bool isWatching)
    {
        bool isOpen = player is not null && attention is { IsCalm: true, IsAbsent: false };
        bool isAtElbow = isOpen && RiseFor(player!) > AtElbow;
        return (isWatching || isAtElbow ? Attraction(player, isWatching) : null)
            ?? (isAtElbow || (isOpen && isWatching && MindsServing(player!)) ? player : company);
    }

    /// <summary>Degrees by which the shoulders turn round to the player.</summary>
    public float ShouldersTo(SceneObject player)
    {
        float yaw = YawTo(player);
        return MathF.CopySign(Math.Clamp((MathF.Abs(yaw) - ShouldersFrom) * ShouldersShare, 0, MostShoulders), yaw);
    }

    /// <summary>Whether somebody looks at the player who serves others close by, and turns round for it.</summary>
    bool MindsServing(SceneObject player) => MathF.Abs(YawTo(player)) < Round && Nearness(player) > Nearby;

    /// <summary>
    /// What the player holds out to somebody else, or else that one's face, if it happens close by. Now and then it is
    /// also what she carries or takes. Nobody turns far away from her for it.
    /// </summary>
    SceneObject? Attraction(SceneObject? player, bool isWatching)
    {
        if (Interactor.InstanceIfExists is not { } hands) return null;
        var served = (hands.Current as NPCInteractable)?.Passenger?.Object;
        if (served == guest || (served is null && !isWatching)) return null;
        var thing = hands.GetHeldObject()?.Object ?? (served is null ? hands.Current?.Object : null);
        float seen = player is null ? 0 : YawTo(player);
        if (thing is not null && player is not null && MathF.Abs(YawTo(thing) - seen) < InLine) return null;
        return IsOpen(thing) ? thing : IsOpen(served) ? served!.Require<Figure>().Socket(Bone.Head) : null;

        bool IsOpen(SceneObject? other) =>
            other is not null && IsBefore(other) && MathF.Abs(YawTo(other) - seen) < Aside;
    }

    /// <summary>
    /// Where the head turns: to what they look at, or as the clip has it; but not too far away from the player, and up
    /// from a book when she stands beside them.
    /// </summary>
    /// <returns>The place, or none if the clip decides, and the share of the way there.</returns>
    public (Vector3? Point, float Share) Towards(SceneObject? focus, SceneObject? player)
    {
        if (player is null || attention.IsAbsent || Ground.Distance(player.Position, guest.Position) >= Close)
            return (focus?.Position, HeadShare);
        if (focus == player) return (player.Position, 1);

        float wanted = focus is null ? figure.Turned : YawTo(focus) * HeadShare;
        float seen = YawTo(player), most = MathF.Max(0, OverShoulder - MathF.Abs(seen)) * GivingWay;
        float rise = RiseFor(player), open = float.Lerp(OpenToPlayer.Y, OpenToPlayer.X, rise);
        float given = Math.Clamp(wanted, seen - open, seen + open) - wanted;
        given = Math.Clamp(given, -most, most);
        if (given == 0 && rise == 0) return (focus?.Position, HeadShare);

        var ahead = guest.ToWorld(Rotations.Yaw(wanted + given).Turn(Vector3.UnitZ)) with { Y = Eyes.Y };
        var share = focus is null ? Math.Min(1, MathF.Max(rise * 2, MathF.Abs(given) / Slightly)) : 1;
        return (Raised(ahead, player), share);
    }

    /// <summary>A place, or one above it: whoever looks there lifts the face towards a player who is close.</summary>
    public Vector3 Raised(Vector3 place, SceneObject? player)
    {
        if (player is null) return place;
        var (eyes, up) = (Eyes, player.Position - Eyes);
        float slope = up.Y / MathF.Max(up.Flat().Length(), Elbow.X) * Upward * Math.Min(1, RiseFor(player) * 3);
        return place with { Y = MathF.Max(place.Y, eyes.Y + slope * (place - eyes).Flat().Length()) };
    }

    /// <summary>From 0 to 1: how much they lift the face to her; not at all if she is behind the seat.</summary>
    float RiseFor(SceneObject player) =>
        Nearness(player) * Maths.InverseLerp(OverShoulder, BeforeSeat, MathF.Abs(YawTo(player)));

    /// <summary>From 0, some metres off, to 1 right beside them.</summary>
    float Nearness(SceneObject player) =>
        Maths.InverseLerp(Elbow.Y, Elbow.X, Ground.Distance(player.Position, guest.Position));

    Vector3 Eyes => figure.PlaceOf(Bone.Head) + ToEyes;

    bool IsBefore(SceneObject other) => MathF.Abs(YawTo(other)) < BeforeSeat;

    float YawTo(SceneObject other) => guest.ToLocal(other.Position).Flat().Yaw();
}
