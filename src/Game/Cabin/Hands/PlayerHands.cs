using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>
/// Shows the player's hands: round what is carried, with what is given, and in gestures. They follow what the rules
/// have done already, and never hold up the next deed.
/// </summary>
[Order(100)]
public sealed partial class PlayerHands : LocalSingleton<PlayerHands>
{
    /// <summary>Seconds in which a thing comes into the hands, and in which it is handed over.</summary>
    public const float FetchSeconds = 0.27f, GiveSeconds = 0.35f;

    /// <summary>Seconds in which somebody takes what is held out to them.</summary>
    const float TakeSeconds = 0.25f;

    /// <summary>Seconds in which a trolley rolls to the hands, and onto its place.</summary>
    const float RollSeconds = 0.5f, DockSeconds = 0.25f;

    /// <summary>Seconds in which a thing is put back, and after which the same hand can take another.</summary>
    const float PutBackSeconds = 0.25f, FreeAgain = 0.3f;

    /// <summary>
    /// Metres by which a thing's way is arched, and how much higher for each metre, so that it clears people's laps.
    /// </summary>
    const float Rise = 0.04f, RisePerMetre = 0.02f;

    /// <summary>Metres within which the player takes things. What is from elsewhere was made for the hands.</summary>
    const float Reach = 3.5f;

    /// <summary>Metres from the eyes within which she can take something from a table, if she bows.</summary>
    const float Bowing = 1.6f;

    /// <summary>Metres from the eyes within which no headrest beside the player hides the hands on their way.</summary>
    internal const float BeforeSeats = 1.3f;

    /// <summary>Metres below its held place from which a thing comes that was nowhere before.</summary>
    const float Unseen = 0.2f;

    [Authored] ThingsOnTheWay thingsOnTheWay = null!;

    /// <summary>Where what somebody lets go of is taken, seen from the eyes.</summary>
    [Authored] Vector3 rest = new(0.24f, -0.5f, 0.3f);

    [Authored] Template rightHand = null!, leftHand = null!;

    /// <summary>For small things that do not say how they are held.</summary>
    [Child(".")] HandGrip usualGrip = null!;

    /// <summary>Where the left hand holds what somebody has lent, and how.</summary>
    [Child] HandGrip lent = null!;

    readonly List<HandAtWork> rights = [], lefts = [];
    readonly List<(Foreground Thing, SceneObject Box)> packed = [];
    SceneObject? seenAs;
    (Vector3 Position, Quaternion Rotation)? heldOut;
    (Vector3 Position, Quaternion Rotation) heldAt;
    float heldOutAt, isFreeAt;

    /// <summary>Brings something from where it was into the hands, where it has just been put.</summary>
    public void Fetch(HoldableObject item, (Vector3 Position, Quaternion Rotation) from)
    {
        var thing = item.Object;
        if (item.IsCarriedFarAhead) thingsOnTheWay.Show(new(thing, from, RollSeconds));
        if (item.IsCart || thing.GetInChildren<HandGrip>() is not { } grip) return;
        if (Vector3.Distance(from.Position, Object.Position) > Reach)
            from = (thing.Position - Object.Up * Unseen, thing.Rotation);
        else if (grip.Right is { IsOnRim: true })
            from.Rotation = thing.Rotation; // Trays are taken out level.
        bool isThere = item.ComesInHand;
        float wait = MathF.Max(0, isFreeAt - Clock.Time);
        thingsOnTheWay.Show(new(thing, from, FetchSeconds)
        {
            Rise = Rise, Delay = isThere ? 0 : wait + HandAtWork.ComingSeconds, Size = item.PackedSize,
            Pace = Ease.OutQuad,
        });
        (item.PackedSize, item.ComesInHand) = (1, false);
        if (wait > 0) After(wait, () => Keep(item, isThere));
        else Keep(item, isThere);
    }

    /// <summary>Shows how something gets back into stock. Until then the hand takes nothing else.</summary>
    /// <param name="item">What was held.</param>
    /// <param name="inStock">What is seen of it there.</param>
    /// <param name="from">Where it was held.</param>
    public void PutBack(HoldableObject item, SceneObject inStock, (Vector3 Position, Quaternion Rotation) from)
    {
        if (Vector3.Distance(inStock.Position, Object.Position) > Reach) return;
        thingsOnTheWay.Show(
            new(inStock, from, PutBackSeconds) { Rise = Rise, Carrier = Object, Size = 1 / inStock.LocalScale.X });
        Accompany(inStock, item.Object, PutBackSeconds);
        isFreeAt = Clock.Time + FreeAgain;
    }

    /// <summary>Notes where something is seen that is about to be put down: it may still be on its way here.</summary>
    public void BeginToGive(HoldableObject item) =>
        (seenAs, heldOut, heldAt) = (item.Object, null, thingsOnTheWay.PlaceOf(item.Object));

    /// <summary>Shows how it gets from there to where it has been put.</summary>
    public void ShowGiven(HoldableObject item)
    {
        var (thing, from) = (seenAs ?? item.Object, heldAt);
        if (item.IsCart && item.IsAlive()) thingsOnTheWay.Show(new(item.Object, from, DockSeconds));
        if (item.IsCart || item.Object.GetInChildren<HandGrip>() is null) return;
        // What no hand is on yet stays where it is until one has come.
        bool isMet = heldOut is not null, isInHand = IsOn(item.Object, rights) || IsOn(item.Object, lefts);
        float coming = isInHand ? 0 : HandAtWork.ComingSeconds;
        thingsOnTheWay.Show(new(thing, from, item.SecondsToGive - coming)
        {
            Rise = RiseTo(thing), IsAhead = isMet && isInHand, Carrier = isInHand ? Object : null, Delay = coming,
            To = heldOut?.Position, Wait = isMet ? TakeSeconds : 0,
        });
        Accompany(thing, item.Object, item.SecondsToGive);
    }

    /// <summary>What is being given looks like this from now on: it is a prop of whoever takes it.</summary>
    public void TurnInto(SceneObject prop) => seenAs = prop;

    /// <summary>What is being given is seen to stop here, held out to somebody, until they take it.</summary>
    public void HoldOut(Vector3 place, Quaternion rotation) => (heldOut, heldOutAt) = ((place, rotation), Clock.Time);

    /// <summary>
    /// Shows how somebody takes something from where it was held out: into their hand, or to where they put it.
    /// </summary>
    /// <param name="thing">What they take.</param>
    /// <param name="seconds">How long its way takes.</param>
    /// <param name="hand">On which it lies first, and that carries it on its way.</param>
    /// <param name="delay">Seconds for which it lies there.</param>
    public void LetTake(
        SceneObject thing, float seconds = TakeSeconds, SceneObject? hand = null, float delay = 0)
    {
        if (heldOut is not { } from || Clock.Time > heldOutAt + GiveSeconds + TakeSeconds) return;
        heldOut = null;
        thingsOnTheWay.Show(new(thing, from, seconds)
        {
            Rise = hand is null ? Rise : 0, Delay = delay, Carrier = hand, KeepsRotation = true,
        });
    }

    /// <summary>
    /// Takes something from where it is and puts it into somebody's hand. What is behind the player or out of reach, she
    /// has with her.
    /// </summary>
    public void Pass(SceneObject thing, SceneObject hand, float seconds)
    {
        const float Coming = HandAtWork.ComingSeconds;
        var seen = Object.ToLocal(thing.Position);
        if (seen.Z < 0 || seen.Length() > Bowing) thing.Position = Object.ToWorld(rest);
        var from = (thing.Position, thing.Rotation);
        Accompany(thing, thing, seconds); // From here: afterwards, it is in its new place already.
        thing.SetParent(hand, keepWorldPose: true);
        (thing.LocalPosition, thing.LocalRotation) = (Vector3.Zero, Rotations.Yaw(90)); // Its front to the fingers.
        thingsOnTheWay.Show(new(thing, from, seconds - Coming) { Rise = Rise, Delay = Coming });
    }

    /// <summary>Brings something from a pose to where it is now, even if that moves.</summary>
    /// <param name="thing">What is in its place already.</param>
    /// <param name="from">Where it was seen last.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="size">How large it was seen there, against what it is now.</param>
    public void Bring(
        SceneObject thing, (Vector3 Position, Quaternion Rotation) from, float seconds, float size = 1)
    {
        thingsOnTheWay.Show(new(thing, from, seconds) { Rise = Rise, Carrier = Object, Size = size });
        Accompany(thing, thing, seconds);
    }

    /// <summary>
    /// Keeps a hand on a tool at work, and lets it turn with the handle: the left one, while the right one is busy.
    /// </summary>
    /// <param name="tool">What it may be carrying already.</param>
    /// <param name="handle">Says how the right hand is on it.</param>
    /// <param name="isAtWork">Whether it stays there.</param>
    /// <param name="from">Where the hand brings the tool from, if it has to.</param>
    public void WorkWith(
        SceneObject tool, HandGrip handle, Func<bool> isAtWork, (Vector3 Position, Quaternion Rotation)? from = null)
    {
        tool.Get<Foreground>()?.Enabled = false;
        if (from is { } origin) thingsOnTheWay.Show(new(tool, origin, HandAtWork.ComingSeconds));
        bool isLeft = rights.Exists(hand => hand.Thing is not null && hand.Thing != tool);
        var place = isLeft ? handle.Right!.InOtherHand() : handle.Right!;
        HandFor(tool, isLeft ? lefts : rights).Begin(place.Hold, tool, isBeforeEyes: static () => false, () =>
            handle.IsAlive() && isAtWork() ? place.On(handle.Object, handle.Object.Rotation) : null);
    }

    /// <summary>Takes what somebody lets go of. They keep the prop itself, so a copy is seen.</summary>
    public void Receive(SceneObject prop)
    {
        var copy = prop.Clone();
        copy.SetPose(prop.Position, prop.Rotation);
        copy.SetParent(Object);
        copy.TweenLocalMove(rest, GiveSeconds).Eased(Ease.InOutSine).OnComplete(copy.Destroy);
        Accompany(copy, copy, GiveSeconds);
    }

    /// <summary>Takes what somebody hands over to be looked at. They keep the prop itself, so a copy is held.</summary>
    /// <param name="prop">What they hand over.</param>
    /// <param name="ahead">The way they face: on that side of the picture it is held, clear of their head.</param>
    public SceneObject Borrow(SceneObject prop, Vector3 ahead)
    {
        var (place, turn, side) = (lent.Object.LocalPosition, lent.Object.LocalEuler, Vector3.Dot(Object.Right, ahead));
        lent.Object.LocalPosition = place with { X = MathF.CopySign(place.X, side) };
        lent.Object.LocalEuler = turn with { Y = MathF.CopySign(turn.Y, -side) };
        var copy = prop.Clone(lent.Object);
        (copy.LocalPosition, copy.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        thingsOnTheWay.Show(new(copy, (prop.Position, prop.Rotation), GiveSeconds) { Rise = Rise });
        copy.Add<Foreground>();
        prop.SetActive(false);
        Hold(copy, lent, isBeforeEyes: static () => true, () => copy.IsAlive() ? (copy, Object.Rotation) : null);
        return copy;
    }

    /// <summary>Hands back what was lent.</summary>
    public void GiveBack(SceneObject copy, SceneObject prop)
    {
        prop.SetActive(true);
        thingsOnTheWay.Show(new(prop, (copy.Position, copy.Rotation), GiveSeconds) { Rise = Rise });
        Accompany(prop, copy, GiveSeconds, lent);
        copy.Destroy();
    }

    /// <summary>
    /// Lets something that has just been put in its place be seen to come there, with no hand on it, out of what the
    /// hands are putting down: it is lifted over the rim first.
    /// </summary>
    public void Send(
        SceneObject thing, (Vector3 Position, Quaternion Rotation) from, float seconds, SceneObject? outOf,
        float lift)
    {
        thingsOnTheWay.Show(
            new(thing, from, seconds) { Rise = Rise, Lift = lift, Delay = GiveSeconds, Carrier = outOf });
        if (outOf is not null) packed.Add((thing.Get<Foreground>() ?? thing.Add<Foreground>(), outOf));
    }

    protected override void LateStep()
    {
        KeepHandOnBar();
        WatchStock();
        foreach (var hand in rights) hand.Follow(Object);
        foreach (var hand in lefts) hand.Follow(Object);
        packed.RemoveAll(static thing => !ShowBeforeScene(thing));
    }

    /// <summary>Shows what is packed before the scene for as long as its box is: behind that, nobody would see it.</summary>
    static bool ShowBeforeScene((Foreground Thing, SceneObject Box) packed)
    {
        bool isBefore = packed.Box.IfAlive()?.Get<Foreground>() is { Enabled: true };
        packed.Thing.IfAlive()?.Enabled = isBefore;
        return isBefore;
    }

    float RiseTo(SceneObject thing) => Rise + RisePerMetre * Vector3.Distance(Object.Position, thing.Position);

    /// <param name="thing">What moves.</param>
    /// <param name="held">What the hands are on so far, and what says how.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="grip">How they are on it, unless that lies on what they hold.</param>
    void Accompany(SceneObject thing, SceneObject held, float seconds, HandGrip? grip = null)
    {
        held.Get<Foreground>()?.Enabled = false;
        var foreground = thing.Get<Foreground>() ?? thing.Add<Foreground>();
        float end = Clock.Time + seconds;
        bool wasInReach = false;
        Hold(held, grip ?? held.GetInChildren<HandGrip>() ?? usualGrip, isBeforeEyes: () => foreground.Enabled, () =>
        {
            if (!thing.IsAlive()) return null;
            bool isOnTheWay = Clock.Time < end;
            bool isInReach = Vector3.Distance(thing.Position, Object.Position) < BeforeSeats;
            foreground.Enabled = isOnTheWay && isInReach;
            if (wasInReach && !isInReach) return null; // It is let go of there.
            wasInReach = isInReach;
            return isOnTheWay ? (thing, Object.Rotation) : null;
        });
    }

    /// <summary>Keeps the hands on what is held now. It is before the scene as soon as one has got hold of it.</summary>
    void Keep(HoldableObject item, bool isThere)
    {
        var (thing, body) = (item.Object, item.Object.Parent!);
        if (thing.GetInChildren<HandGrip>() is not { } grip) return;
        var foreground = thing.Get<Foreground>() ?? thing.Add<Foreground>();
        foreground.Enabled = isThere;
        Hold(thing, grip, isBeforeEyes: static () => true, () =>
        {
            if (!item.IsAlive() || !item.IsHeld) return null;
            foreground.Enabled |= IsOn(thing, rights) || IsOn(thing, lefts);
            return (thing, body.Rotation);
        }, isThere);
    }

    /// <summary>Whether one of these hands has got hold of something.</summary>
    static bool IsOn(SceneObject thing, List<HandAtWork> hands)
    {
        foreach (var hand in hands)
            if (hand.Thing == thing && hand.IsThere) return true;
        return false;
    }

    /// <summary>Keeps the hands on a thing, for somebody who faces so, as long as there is an answer.</summary>
    void Hold(
        SceneObject thing, HandGrip grip, Func<bool> isBeforeEyes, Func<(SceneObject Thing, Quaternion Facing)?> follow,
        bool isThere = false)
    {
        if (grip.Right is { } right) Begin(rights, right);
        if (grip.Left is { } left) Begin(lefts, left);

        void Begin(List<HandAtWork> hands, HandPlace place) => HandFor(thing, hands).Begin(
            place.Hold, thing, isBeforeEyes, () => follow() is var (at, facing) ? place.On(at, facing) : null, isThere);
    }

    /// <summary>The one on a thing already, else one without any: what another hands over is seen to arrive.</summary>
    HandAtWork HandFor(SceneObject? thing, List<HandAtWork> hands)
    {
        var found = hands.Find(hand => hand.Thing == thing) ?? hands.Find(static hand => hand.Thing is null);
        if (found is not null) return found;

        bool isLeft = hands == lefts;
        var made = (isLeft ? leftHand : rightHand).Spawn(Object, hand => hand.SetActive(false));
        hands.Add(new(made.Require<CrewHand>(), made.Add<Foreground>()));
        return hands[^1];
    }
}
