using Engine.Bodies;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// Sits on the player's eyes. What she has in the hands is held out to a guest under the crosshair who reaches for it:
/// a hand's breadth from that hand, or as near as it gets without hiding a face, and rather before a seat than before
/// somebody's chest. It lies in the hand whose arm passes beside others, or it would look like theirs. On the way to
/// that guest it is carried low and close to her, and hides no face either.
/// </summary>
public sealed class HeldPastFaces : Component
{
    /// <summary>Metres ahead between which things are held out, and those to the hand that waits.</summary>
    const float Nearest = 0.75f, Furthest = 1.1f, ShortOfHand = 0.2f;

    /// <summary>Metres within which others sit who could be hidden, and how much counts of what could be.</summary>
    const float Near = 3.6f;
    const int MostGuests = 32, MostStock = 4;

    /// <summary>Half the width of what is not to be hidden.</summary>
    const float HalfFace = 0.14f, HalfHead = 0.19f, HalfChest = 0.18f, HalfHand = 0.08f, HalfStock = 0.14f;

    /// <summary>
    /// Metres aside and up within which things are held, for each metre ahead; lower if nobody reaches for them, and
    /// below the faces that she passes while she turns to somebody.
    /// </summary>
    const float MostAside = 0.7f, Lowest = -0.4f, Highest = -0.04f, HighestAtRest = -0.2f, BelowFaces = -0.1f;

    /// <summary>The same between two places that are tried.</summary>
    const float Apart = 0.05f;

    /// <summary>What a metre counts that is hidden, too close to a head or out of the picture.</summary>
    const float FaceWeight = 30, HeadWeight = 5, ChestWeight = 4, StockWeight = 5, EdgeWeight = 10;

    /// <summary>
    /// The same for a hand that is held out, for others of its kind and for the cuff, which shows whose hand it is.
    /// </summary>
    const float HandWeight = 10, LikeWeight = 10, CuffWeight = 12;

    /// <summary>What one of detour counts while somebody reaches and otherwise, and what a change does.</summary>
    const float DetourWeight = 0.6f, DetourAtRest = 1.7f, ChangeWeight = 0.5f, ChangeCost = 1,
        ChangeCostAtRest = 0.3f;

    /// <summary>
    /// Metres from the middle of the hand that waits to the near edge of what is held out; what one more counts, and
    /// one by which the arm that gives reaches past that hand.
    /// </summary>
    const float HandsBreadth = 0.1f, FarWeight = 8, PastWeight = 4;

    /// <summary>Half the width of the prompt, with room for a hand; and what is held behind it counts so much.</summary>
    const float HalfPrompt = 0.13f, PromptWeight = 10;

    /// <summary>What it counts to hold something in the left hand, and to change hands for it.</summary>
    const float LeftCost = 0.05f, OtherHandCost = 1.5f;

    /// <summary>Seconds from one choice of a place to the next while somebody reaches and otherwise.</summary>
    const float Pause = 0.1f, PauseAtRest = 0.03f;

    /// <summary>Metres along the aisle within which she holds something out to a hand, even at the window.</summary>
    const float WithinReach = 1.35f;

    /// <summary>
    /// Metres from the picture's middle to its upper edge, for each metre ahead, for which the places at rest are
    /// meant.
    /// </summary>
    const float UsualSpread = 0.51f;

    /// <summary>Where the prompt is, as a share of the way from the crosshair to the picture's upper right corner.</summary>
    static readonly Vector2 Prompt = new(-0.87f, -0.9f);

    /// <summary>Where things are carried among guests: low and over the aisle, with a bent arm.</summary>
    static readonly Vector2 Carried = new(0.1f, -0.3f);

    /// <summary>From the middle of a head to that of the face, for hair may be hidden.</summary>
    static readonly Vector3 ToFace = new(0, -0.03f, 0);

    readonly List<IStock> stocks = [];

    [Child(".")] Camera camera = null!;
    [Child(".")] ClearView view = null!;

    SoonInSight sight = null!;
    ReachingOut? reaching;
    SceneObject? thing, offered;
    Bounds size;

    /// <summary>From there to the wrist of the hand that holds it.</summary>
    Vector3 toWrist;

    /// <summary>Whether she has just turned to them, and it has no place yet where it is held out.</summary>
    bool hasArrived;

    /// <summary>Where it is held: in the world once she stands before somebody, otherwise seen from the eyes.</summary>
    Vector3? held;

    /// <summary>Where it was before it is held out to somebody, seen from the eyes.</summary>
    Vector3? comesFrom;

    /// <summary>What was taken from the trolley last.</summary>
    OrderType order;

    Vector2 detour;
    float nextChoice;

    /// <inheritdoc/>
    protected override void OnCreate() => sight = new(camera, view);

    /// <inheritdoc/>
    protected override void Step()
    {
        sight.Follow();
        var guest = Reaching();
        var awaited = PlayerHands.Instance.Awaited;
        if (awaited is not null) order = awaited.Order;
        var taken = Interactor.InstanceIfExists?.GetHeldObject();
        var item = taken is { IsAimed: true } ? null : taken?.Object ?? awaited?.Next;
        if (item != thing || guest != reaching) (thing, size, toWrist) = (item, SizeOf(item), ToWrist(item));
        // Once it is held out to somebody, it stays there while she looks about.
        bool turnsThere = sight.IsMoving && guest is not null && (guest != reaching || sight.IsComing);
        if (guest != reaching || sight.IsComing != turnsThere)
        {
            // It leaves its place only for a better one.
            if (held is { } left && reaching is not null && !sight.IsComing) held = Object.ToLocal(left);
            hasArrived = guest is not null && guest == reaching;
            if (!hasArrived) comesFrom = guest is null ? null : Object.ToLocal(HandsAtEdge.Instance.UsualPlace);
            (reaching, sight.IsComing, nextChoice) = (guest, turnsThere, 0);
        }
        bool isBeforeThem = guest is not null && !sight.IsComing;
        if (guest is null && item is null) held = null;
        else if (Clock.Time >= nextChoice)
        {
            (held, nextChoice) = (FreePlace(guest), Clock.Time + (isBeforeThem ? Pause : PauseAtRest));
            // She may still look round: then it stays where it is held out.
            if (isBeforeThem) held = Object.ToWorld(held.Value);
        }
        if (held is { } place) HandsAtEdge.Instance.OfferAt(isBeforeThem ? Object.ToLocal(place) : place);
    }

    /// <summary>Whoever reaches for what she brings, or will once she has turned to them.</summary>
    ReachingOut? Reaching()
    {
        if (SoonInSight.IsWalking
            || (view.TurnsTo ?? view.Served).IfAlive()?.Object.Require<ReachingOut>() is not { } guest) return null;
        var hand = guest.HandFor(Object.Position, out _);
        if (MathF.Abs(hand.Z - Object.Position.Z) > WithinReach) return null;
        if (view.TurnsTo is not null) return guest.IsExpecting ? guest : null;
        return guest.IsOut && (guest == reaching || !sight.IsMoving)
            && Object.ToLocal(hand) is { Z: > 0 } seen && MathF.Abs(seen.X) < sight.Edge.X * seen.Z ? guest : null;
    }

    /// <summary>What holds all of a thing, seen from where things are usually held.</summary>
    static Bounds SizeOf(SceneObject? thing)
    {
        var (hands, box) = (HandsAtEdge.Instance, Bounds.Empty);
        bool isHeld = thing?.IsInside(hands.Object) == true;
        foreach (var part in thing?.AllInChildren<MeshRenderer>() ?? [])
            for (int index = 0; index < 8 && part.Mesh is { } mesh; index++)
            {
                var corner = part.Object.ToWorld(mesh.Bounds.Corner(index));
                // What is still coming will lie there upright.
                box = box.With(isHeld ? hands.Object.ToLocal(corner) - hands.RestingPlace : thing!.ToLocal(corner));
            }
        return box.IsEmpty ? Bounds.Around(default, new(0.2f)) : box;
    }

    /// <summary>From a thing to the wrist of the right hand that holds it, seen from the eyes.</summary>
    Vector3 ToWrist(SceneObject? thing)
    {
        bool isHeld = thing?.IsInside(HandsAtEdge.Instance.Object) == true;
        if (!isHeld || thing!.GetInChildren<HandGrip>()?.Right is not { } grip) return ArmOutline.UsualWrist;
        var (place, turn) = grip.On(thing, Object.Rotation);
        return Object.ToLocalDirection(place + turn.Turn(ArmOutline.HandToWrist) - thing.Position);
    }

    /// <summary>
    /// Finds the best place for what is held, near its usual one if nobody reaches for it, and lays it into the better
    /// hand.
    /// </summary>
    Vector3 FreePlace(ReachingOut? guest)
    {
        var others = new Others(
            stackalloc Vector3[MostGuests], stackalloc Vector3[MostGuests], stackalloc Vector3[MostGuests],
            stackalloc (Vector3, bool)[MostStock]);
        FindGuests(ref others);
        FindStock(ref others);
        var rest = HandsAtEdge.Instance.RestingPlace;
        var (hand, wrist) = (rest, Vector3.Zero);
        if (guest is not null)
        {
            hand = sight.Of(guest.HandFor(Object.Position, out wrist));
            hand.Z = MathF.Max(hand.Z, HalfHand); // It may reach past the eyes.
            (others.Hand, wrist) = (hand, sight.Of(wrist));
        }
        // The more the lens brings near, the further off and the higher things are held that nobody reaches for.
        float nearer = sight.Edge.Y / UsualSpread;
        float ahead = guest is null
            ? Math.Clamp(rest.Z / nearer, rest.Z, Furthest)
            : Math.Clamp(hand.Z - ShortOfHand, Nearest, Furthest);
        bool wasLeft = PlayerHands.Instance.IsInLeft(thing);
        var wanted = guest is null && others.Faces.Length > 0
            ? Carried * new Vector2(wasLeft ? -nearer : nearer, nearer)
            : ThingOutline.Seen(hand);
        var former = (guest is null || sight.IsComing || hasArrived) && held is { Z: > 0 } at
            ? ThingOutline.Seen(at)
            : wanted + detour;
        float highest = guest is null ? HighestAtRest * nearer
            : sight.IsComing ? MathF.Min(Highest, BelowFaces - size.Max.Y / ahead)
            : Highest;
        // However tall the thing is, there is a place to try.
        float lowest = MathF.Min(
            (Lowest * (ahead + size.Min.Z) - size.Min.Y) / ahead, guest is null ? wanted.Y : highest);
        var edge = sight.Edge;
        var prompt = new Vector3(Prompt * edge, 1);
        var best = (Seen: wanted, IsLeft: wasLeft, Cost: float.MaxValue);
        for (float y = highest; y >= lowest; y -= Apart)
            for (float x = -MostAside; x <= MostAside; x += Apart)
            {
                var tried = new Vector2(x, y);
                // It was carried low: now it may come up.
                float change = held is null ? 0
                    : hasArrived ? MathF.Abs(x - former.X)
                    : Vector2.Distance(tried, former);
                float cost = (guest is null ? DetourAtRest : DetourWeight) * Vector2.Distance(tried, wanted)
                    + ChangeWeight * change;
                if (change > Apart) cost += guest is null ? ChangeCostAtRest : ChangeCost;
                if (cost >= best.Cost) continue;
                var place = new Vector3(tried, 1) * ahead;
                var outline = new ThingOutline(place, size);
                cost += EdgeWeight * outline.Beyond(edge);
                if (guest is not null)
                    cost += FarWeight * MathF.Max(0, outline.DistanceTo(wanted) - HandsBreadth / hand.Z);
                if (cost >= best.Cost) continue;
                cost += PromptWeight * outline.Before(prompt, HalfPrompt) + others.CostBehind(outline);
                if (guest is not null) cost += FaceWeight * outline.Before(wrist, HalfHand);
                foreach (var (ready, isAlike) in others.Stock)
                    cost += (isAlike ? LikeWeight : StockWeight) * outline.Before(ready, HalfStock);
                // Nor does it pass before them.
                if (comesFrom is { } start)
                    cost += others.CostBehind(new ThingOutline(Vector3.Lerp(start, place, 0.5f), size)) / 2;
                TryIn(isLeft: false, in others);
                if (guest is not null || (wasLeft && others.Faces.Length > 0)) TryIn(isLeft: true, in others);

                void TryIn(bool isLeft, in Others others)
                {
                    if (cost >= best.Cost) return;
                    var arm = new ArmOutline(place, toWrist, isLeft);
                    float all = cost + others.CostBehind(arm) + CuffWeight * arm.CuffBeyond(edge);
                    if (isLeft) all += LeftCost;
                    if (guest is not null)
                        all += FaceWeight * arm.Before(wrist, HalfHand) + PromptWeight * arm.Before(prompt, HalfPrompt)
                            + PastWeight * MathF.Max(0, isLeft ? x - wanted.X : wanted.X - x);
                    if (isLeft != wasLeft && thing == offered) all += OtherHandCost;
                    if (all < best.Cost) best = (tried, isLeft, all);
                }
            }
        (detour, comesFrom, hasArrived) = (best.Seen - wanted, null, false);
        if (guest is not null) offered = thing;
        if (best.IsLeft != wasLeft) PlayerHands.Instance.ChangeHands(best.IsLeft);
        return new Vector3(best.Seen, 1) * ahead;
    }

    /// <summary>Finds the faces and chests of all near guests in the picture.</summary>
    void FindGuests(ref Others others)
    {
        var (faces, chests, hands) = (0, 0, 0);
        float lowerEdge = -sight.Edge.Y;
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count && faces < MostGuests; index++)
        {
            var guest = guests[index].Object;
            if (!guests[index].IsSitting || Ground.Distance(guest.Position, Object.Position) > Near) continue;
            var leaning = guest.Require<LeaningAside>();
            var chest = sight.Of(leaning.FaceSoon + LeaningAside.ToChest);
            bool isTheirs = guest == reaching?.Object;
            if (AddFace(leaning.FaceSoon, others.Faces) && chest.Z > HalfChest && !isTheirs)
                others.Chests[chests++] = chest;
            if (leaning.FaceNow != leaning.FaceSoon && faces < MostGuests) AddFace(leaning.FaceNow, others.Faces);
            // She turns past others.
            if (sight.IsComing && faces < MostGuests) Add(Object.ToLocal(leaning.FaceNow + ToFace), others.Faces);
            if (hands < MostGuests && guest.Require<ReachingOut>() is { IsOut: true } waiting && waiting != reaching
                && sight.Of(waiting.Hand.Position) is { Z: > HalfHand } hand) others.Hands[hands++] = hand;
        }
        others.Faces = others.Faces[..faces];
        others.Chests = others.Chests[..chests];
        others.Hands = others.Hands[..hands];

        bool AddFace(Vector3 head, Span<Vector3> found) => Add(sight.Of(head + ToFace), found);

        bool Add(Vector3 face, Span<Vector3> found)
        {
            if (face.Z < HalfFace || face.Y < lowerEdge * face.Z) return false;
            found[faces++] = face;
            return true;
        }
    }

    /// <summary>Finds the things on the trolley. Before others of its kind, what she holds is not seen.</summary>
    void FindStock(ref Others others)
    {
        int count = 0;
        stocks.Clear();
        Interactor.InstanceIfExists?.Pushing?.Object.AllInChildren(into: stocks);
        foreach (var box in stocks)
            if (count < MostStock && box.Next is not null && box.Object.Get<Shape>() is { } shape
                && sight.Of(shape.Bounds.Center) is { Z: > HalfStock } place)
                others.Stock[count++] = (place, box.Order == order);
        others.Stock = others.Stock[..count];
    }

    /// <summary>What is not to be hidden, seen from the eyes.</summary>
    ref struct Others(
        Span<Vector3> faces, Span<Vector3> chests, Span<Vector3> hands, Span<(Vector3 Place, bool IsAlike)> stock)
    {
        public Span<Vector3> Faces = faces, Chests = chests, Hands = hands;
        public Span<(Vector3 Place, bool IsAlike)> Stock = stock;

        /// <summary>The one for which something is held out.</summary>
        public Vector3? Hand;

        /// <summary>
        /// What it counts that something is before guests, or so close to them that it seems to be theirs.
        /// </summary>
        public readonly float CostBehind<T>(in T outline) where T : IHeldOutline
        {
            float cost = Hand is { } hand ? FaceWeight * outline.Before(hand, HalfHand) : 0;
            foreach (var other in Hands) cost += HandWeight * outline.Before(other, HalfHand);
            foreach (var face in Faces)
                cost += FaceWeight * outline.Before(face, HalfFace) + HeadWeight * outline.Before(face, HalfHead);
            foreach (var chest in Chests) cost += ChestWeight * outline.Before(chest, HalfChest);
            return cost;
        }
    }
}
