using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Where somebody looks who wants nothing from the player. Like actors, guests stay open to her when she is close,
/// whatever they do.
/// </summary>
sealed class LookAtLeisure(SceneObject guest, Figure figure, PassengerAttention attention)
{
    /// <summary>Degrees beyond which nobody looks over the shoulder at the player beside the seat.</summary>
    public const float OverShoulder = 125;

    /// <summary>How far the head turns to a neighbour or what else is of interest; the eyes do the rest.</summary>
    const float HeadShare = 0.7f;

    /// <summary>Metres within which the player is close.</summary>
    const float Close = 2.5f;

    /// <summary>Degrees by which a head gives way to her, for each one short of a look over the shoulder.</summary>
    const float GivingWay = 1.5f;

    /// <summary>Degrees of giving way up to which a head still follows the clip too.</summary>
    const float Slightly = 20;

    /// <summary>
    /// The share of the way up to her eyes that a face near her keeps: seen from above, one that is lowered is all
    /// hair and eyelids.
    /// </summary>
    const float Upward = 0.75f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToEyes = new(0, 0.1f, 0);

    /// <summary>Degrees from straight ahead up to which somebody is looked at who is served.</summary>
    const float BeforeSeat = 80;

    /// <summary>Degrees between the player's face and what she holds, within which a look at it seems a stare.</summary>
    const float InLine = 18;

    /// <summary>How much somebody minds the player who sits at her elbow, and who is near as she serves others.</summary>
    const float AtElbow = 0.65f, Nearby = 0.3f;

    /// <summary>Degrees between the player's face and what she holds, beyond which whoever looks at it turns away.</summary>
    const float Aside = 55;

    /// <summary>
    /// Degrees from straight ahead from which on the shoulders turn along, by how many for each further one, and at
    /// most; and up to which somebody turns round so who sits near the player.
    /// </summary>
    const float ShouldersFrom = 65, ShouldersShare = 0.8f, MostShoulders = 40, Round = 140;

    /// <summary>Metres from the player at which she is at somebody's elbow, and at which that begins.</summary>
    static readonly Vector2 Elbow = new(0.9f, 2.2f);

    /// <summary>Degrees from her beyond which no face turns away: at her elbow, and some metres off.</summary>
    static readonly Vector2 OpenToPlayer = new(40, 60);

    /// <summary>
    /// What is of interest: the company, and now and then what the player does. Whoever sits at her elbow minds only
    /// that and her, or they would stare past her.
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

    /// <summary>Whether somebody near looks at the player who serves others, also round the seat.</summary>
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
    /// To what they like to look at, or where the clip looks; but not too far from the player, and up from a book when
    /// she stands at their elbow.
    /// </summary>
    /// <returns>The place, if it isn't the clip's, and how far the head turns there.</returns>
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

    /// <summary>A place, or one above it, so that who looks there lifts the face to the player beside them.</summary>
    public Vector3 Raised(Vector3 place, SceneObject? player)
    {
        if (player is null) return place;
        var (eyes, up) = (Eyes, player.Position - Eyes);
        float slope = up.Y / MathF.Max(up.Flat().Length(), Elbow.X) * Upward * Math.Min(1, RiseFor(player) * 3);
        return place with { Y = MathF.Max(place.Y, eyes.Y + slope * (place - eyes).Flat().Length()) };
    }

    /// <summary>How much somebody minds the player: not at all behind the seat, and most at the elbow.</summary>
    float RiseFor(SceneObject player) =>
        Nearness(player) * Maths.InverseLerp(OverShoulder, BeforeSeat, MathF.Abs(YawTo(player)));

    float Nearness(SceneObject player) =>
        Maths.InverseLerp(Elbow.Y, Elbow.X, Ground.Distance(player.Position, guest.Position));

    Vector3 Eyes => figure.PlaceOf(Bone.Head) + ToEyes;

    bool IsBefore(SceneObject other) => MathF.Abs(YawTo(other)) < BeforeSeat;

    float YawTo(SceneObject other) => guest.ToLocal(other.Position).Flat().Yaw();
}
