using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. Whoever gets what is in her hands leans out to where she can see them, and seated guests
/// lean aside whose heads are in between. Those behind others look on over their heads, and nobody near her shows half
/// a face at the picture's edge. What is far behind whom she serves is out of focus. While she walks and serves nobody,
/// all stay as they are.
/// </summary>
public sealed class ClearView : Component
{
    /// <summary>Metres from the eyes beyond which nobody is served.</summary>
    const float Range = 3;

    /// <summary>
    /// Degrees from the line of sight beyond which nobody is meant, with empty hands and with something in them.
    /// </summary>
    const float BesideSight = 10, BesideSightWithThing = 70;

    /// <summary>Degrees by which whoever waits for what is in her hands comes before all others.</summary>
    const float Precedence = 180;

    /// <summary>Degrees by which somebody else must be nearer to the line of sight to be meant instead.</summary>
    const float Constancy = 15;

    /// <summary>Degrees that count as much as a metre, for she turns to whoever is next to her first.</summary>
    const float DegreesPerMetre = 25;

    /// <summary>
    /// Metres within which somebody sits at her elbow, too close for the picture unless she looks at them; the same for
    /// the back of a head; and within which those who have sat up for it remain so while she looks elsewhere.
    /// </summary>
    const float Elbow = 0.75f, ElbowFromBehind = 1.1f, Beside = 1.4f;

    /// <summary>Metres within which somebody is so large that a face behind them matters more.</summary>
    const float Large = 1.35f;

    /// <summary>
    /// How far she can look the way in which guests sit and still stand abreast of them: the sine of that turn.
    /// </summary>
    const float Abreast = 0.5f;

    /// <summary>
    /// Degrees from the line of sight within which she turns to whoever sits there, or to what lies on their table, and
    /// beyond which she turns away.
    /// </summary>
    const float TurnedTo = 25, TurnedAway = 40;

    /// <summary>By how much less while she serves somebody, who may sit behind them; and for how long after.</summary>
    const float Closer = 14, Afterwards = 1.5f;

    /// <summary>Seconds for which nobody near her blinks once she turns to somebody.</summary>
    const float Attentive = 3;

    /// <summary>Metres a second up to which she is standing.</summary>
    const float Standing = 0.3f;

    /// <summary>Degrees a second up to which she looks at something, and up to which her view is still.</summary>
    const float Turning = 60, Still = 10;

    /// <summary>
    /// Seconds after which nobody bends over any more or comes up again, unless she looks at them: they do so while
    /// her view moves.
    /// </summary>
    const float Settling = 0.1f;

    /// <summary>
    /// Seconds before she turns to somebody from which on those who bent over did so for that: she may have passed by
    /// others.
    /// </summary>
    const float Hasty = 0.3f;

    /// <summary>Seconds by which she is known to turn on.</summary>
    const float Foresight = 0.08f;

    /// <summary>From the eyes to the shoulder of the arm that gives.</summary>
    static readonly Vector3 Shoulder = new(0.25f, -0.3f, 0);

    [Child(".")] Camera camera = null!;
    [Child(".")] CameraFovControl view = null!;

    /// <summary>Seated guests who are near, in this frame.</summary>
    readonly List<LeaningAside> near = [];

    EyesOnGuest lens = null!;
    Vector3 eyes, sight, aim;
    NpcPassenger? latest, turnedTo;
    float servesUntil, attentiveUntil, calmAt, turnsSince;

    /// <summary>Whom the player serves, or is about to.</summary>
    public NpcPassenger? Served { get; private set; }

    /// <summary>The one who waits and whom she looks at, or will in a moment: she walks or turns there.</summary>
    public NpcPassenger? TurnsTo { get; private set; }

    /// <summary>What she sees then.</summary>
    internal ComingPicture Coming { get; private set; } = null!;

    /// <inheritdoc/>
    protected override void OnCreate() => (Coming, lens) = (new(camera), new(camera, view));

    /// <inheritdoc/>
    protected override void LateStep()
    {
        var step = (Object.Position - eyes).Flat();
        bool isStanding = step.Length() <= Standing * Clock.Delta;
        float turned = Maths.Angle(sight, Object.Forward);
        bool isLooking = turned <= Turning * Clock.Delta;
        aim = Clock.Delta > 0 ? Object.Forward + (Object.Forward - sight) * (Foresight / Clock.Delta) : Object.Forward;
        (eyes, sight) = (Object.Position, Object.Forward);
        var former = Served;
        var served = Served = FindServed(isLooking);
        bool isWaiting = served is { HeadAim.IsOrderActive: true };
        if (isWaiting) servesUntil = Clock.Time + Afterwards;
        bool isServing = Clock.Time < servesUntil;
        lens.RestOn(served ?? (isServing ? latest.IfAlive() : null), comesCloser: isStanding && isServing);
        TurnsTo = null;
        if (!isStanding && !isServing) return;

        var seen = served?.Object.Require<LeaningAside>();
        var face = seen is null ? default : isWaiting ? seen.ComeIntoView() : seen.Face;
        bool turnsThere = isWaiting
            && !(isStanding && isLooking && Maths.Angle(sight, face - eyes) > BesideSight);
        if (!isStanding || turned > Still * Clock.Delta) calmAt = Clock.Time + Settling;
        if (turnsThere) TurnsTo = served;
        if (turnsThere && served != turnedTo) (turnedTo, turnsSince) = (served, Clock.Time);
        Coming.Follow(isStanding ? default : step, turnsThere ? face : null);
        Coming.Spread = turnsThere ? lens.SpreadFor(Vector3.Distance(Coming.Eyes, face)) : camera.View.Spread;
        if (served is not null && served != former) attentiveUntil = Clock.Time + Attentive;
        latest = served ?? latest;
        seen?.Stay();
        seen?.FitIntoPicture(0, mayBend: false);
        FindNear();
        foreach (var guest in near)
        {
            if (guest == seen) continue;
            FitIntoPicture(guest, isLooking, isWaiting, isServing);
            if (Clock.Time < attentiveUntil) guest.KeepEyesOpen();
            if (seen is null) continue;
            if (isWaiting && Coming.Shows(guest.Face)) guest.LookOn();
            float missing = MathF.Max(
                HeadsBetween.Missing(guest.Face, Coming.Eyes, face, HeadsBetween.HalfFace, out var offset),
                HeadsBetween.Missing(guest.Face, Coming.ToWorld(Shoulder), face, HeadsBetween.HalfArm, out _));
            if (missing <= 0 && isServing) missing = BeforeOthers(guest, guest.Face, out offset);
            if (missing > 0) guest.LetSee(seen, offset, missing);
            else if (isServing && Coming.WayFromSide(guest.Face, out bool isOutside) is { } way)
                guest.LeanOn(seen, way, isUnseen: isOutside);
            else guest.SitUp(seen);
            if (isServing && BehindOthers(guest) is > 0 and var up) guest.LookOver(seen, up);
        }
    }

    /// <summary>
    /// Nobody near her shows half a face at the picture's lower edge, or bobs while she turns. They bend over only
    /// while others are served, and never behind her back; whoever has done so comes up when she looks at them.
    /// </summary>
    void FitIntoPicture(LeaningAside guest, bool isLooking, bool isWaiting, bool isServing)
    {
        bool isLookedAt = FromSight(guest.FaceNow) < TurnedTo;
        bool isCalm = Clock.Time > calmAt;
        bool wentForThis = Coming.HasMiddle && guest.OutSince > turnsSince - Hasty;
        if (guest.IsOut && isServing && !isLookedAt && (isCalm || wentForThis))
        {
            guest.FitIntoPicture(null, mayBend: true);
            return;
        }

        float sameWay = Vector3.Dot(Coming.Forward, guest.Object.Forward);
        if (sameWay > (isServing ? Abreast : 0) && !(guest.IsOut && isLookedAt)) return;
        float? missing = Coming.Below(guest.FaceAside);
        bool isTooMuch = (guest.IsOut || !isCalm) && (IsInTheWay(guest, isServing)
            || (Coming.HasMiddle && (Coming.CutOff(guest) || HidesSomebody(guest, missing ?? 0))));
        // Whoever has bent over beside the picture comes up before she turns there.
        float? below = isTooMuch ? float.MaxValue : missing ?? (guest.IsOut ? 0 : null);
        if (below is not null || Ground.Distance(Coming.Eyes, guest.Object.Position) < Beside)
            guest.FitIntoPicture(isLooking || isWaiting || guest.IsOut ? below : null, mayBend: isServing);
    }

    /// <summary>
    /// Whether somebody is too close for the picture, and she serves others or looks elsewhere. Bent over, they are
    /// below it wherever she turns. The back of a head is in the way from further off.
    /// </summary>
    bool IsInTheWay(LeaningAside guest, bool isServing) =>
        Ground.Distance(Coming.Eyes, guest.Object.Position)
            < (isServing && Vector3.Dot(guest.Face - Coming.Eyes, guest.Object.Forward) > 0 ? ElbowFromBehind : Elbow)
        && MathF.Min(FromSight(guest.Face), FromSight(guest.FaceNow))
            > (guest.IsOut ? TurnedTo : TurnedAway) - (isServing ? Closer : 0)
        && !Coming.ShowsWhole(guest);

    /// <summary>Whether somebody at her elbow hides a face that neither leaning aside nor getting up would free.</summary>
    /// <param name="missing">Metres by which the guest would sit up.</param>
    bool HidesSomebody(LeaningAside guest, float missing) =>
        Ground.Distance(Coming.Eyes, guest.Object.Position) < Large
        && BeforeOthers(guest, guest.Face + Vector3.UnitY * MathF.Max(0, missing), out _) > LeaningAside.MostAside;

    /// <summary>Degrees from the middle of the coming picture to a face.</summary>
    float FromSight(Vector3 face) => Maths.Angle(Coming.Forward, face - Coming.Eyes);

    /// <summary>Metres by which a guest has to get up to be seen over nearer heads and the seat ahead.</summary>
    float BehindOthers(LeaningAside guest)
    {
        bool hasSeatBefore = Vector3.Dot(Coming.Eyes - guest.Face, guest.Object.Forward) > SeatRows.RowsApart;
        float most = hasSeatBefore ? guest.BelowSeat : 0;
        foreach (var other in near)
            if (other != guest && !other.IsOut)
                most = MathF.Max(most, HeadsBetween.ToLookOver(other.FaceThen, Coming.Eyes, guest.Face));
        return most;
    }

    /// <summary>Metres by which a guest hides somebody who cannot get up as far as that takes.</summary>
    /// <param name="head">Where the guest's own is.</param>
    /// <param name="offset">From the line of sight to it.</param>
    float BeforeOthers(LeaningAside guest, Vector3 head, out Vector3 offset)
    {
        float most = 0;
        offset = default;
        foreach (var other in near)
        {
            if (other == guest || other.IsOut || !Coming.Shows(other.Face)) continue;
            var (from, face) = (Coming.Eyes, other.Face);
            if (HeadsBetween.ToLookOver(head, from, face) <= LeaningAside.MostOver) continue;
            float missing = HeadsBetween.Missing(head, from, face, HeadsBetween.HalfFace, out var way);
            if (missing > most) (most, offset) = (missing, way);
        }
        return most;
    }

    void FindNear()
    {
        near.Clear();
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
            if (IsNear(guests[index])) near.Add(guests[index].Object.Require<LeaningAside>());
    }

    bool IsNear(NpcPassenger guest) =>
        guest.IsActive && guest.IsSitting && Ground.Distance(eyes, guest.Object.Position) < Range;

    /// <summary>
    /// Whom the crosshair touches, unless something is in her hands that others wait for; else, close to the crosshair,
    /// somebody who asks or was served last.
    /// </summary>
    /// <param name="isLooking">Whether she looks at something, and the crosshair doesn't just pass over others.</param>
    NpcPassenger? FindServed(bool isLooking)
    {
        var hands = Interactor.InstanceIfExists;
        var touched = hands?.Current is NPCInteractable { Passenger: { IsSitting: true } there } ? there : null;
        if (touched is not null && (hands is not { IsHolding: true } || (touched.HeadAim.IsOrderActive && isLooking)))
            return touched;

        (NpcPassenger? Guest, float Degrees) closest = (null, float.MaxValue);
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
        {
            var guest = guests[index];
            if (!IsNear(guest) || !(guest.HeadAim.IsOrderActive || guest == latest)) continue;
            var way = guest.Object.Require<LeaningAside>().Face - eyes;
            float degrees = Maths.Angle(aim, way);
            bool isExpecting = guest.Object.Require<ReachingOut>().IsExpecting;
            if (degrees > (isExpecting ? BesideSightWithThing : BesideSight)) continue;
            if (degrees > BesideSight) degrees += way.Length() * DegreesPerMetre;
            if (isExpecting) degrees -= Precedence;
            if (guest == latest) degrees -= Constancy;
            if (degrees < closest.Degrees) closest = (guest, degrees);
        }
        return closest.Guest ?? touched;
    }
}
