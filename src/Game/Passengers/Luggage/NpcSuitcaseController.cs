using Engine.Figures;
using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A passenger's bag: in the hand while walking, in the nearest bin during the flight.</summary>
public sealed class NpcSuitcaseController : Component
{
    /// <summary>Seconds for which somebody stands still to take a bag out of its bin and before them.</summary>
    public const float StandSeconds = 0.6f;

    const float TakeOutSeconds = 0.42f, TakeDownSeconds = 1, StowSeconds = 0.7f;

    /// <summary>The share of its way into the bin by which a bag lies level on the floor in there.</summary>
    const float OnTheFloor = 0.45f;

    /// <summary>Metres from the aisle's middle and above its place at which a handle comes out of a bin.</summary>
    const float Lip = 0.75f, OverTheLip = 0.04f;

    /// <summary>Metres that a bag keeps from the wall before the first row, which is at z = 0.</summary>
    const float OffTheWall = 0.06f;

    /// <summary>Seconds at which it comes over the aisle, where no wall is.</summary>
    static readonly Vector2 OverAisle = new(0.64f, 0.72f);

    /// <summary>Seconds at which it goes from one hand to the other, if its bin is on the other side.</summary>
    static readonly Vector2 HandedOver = new(0.74f, 0.84f);

    /// <summary>Where the first, second and third bag of a bin lie; further ones go on top.</summary>
    static readonly Vector3[] BinPlaces = [new(0, 0, 0), new(0, 0, 0.46f), new(0, 0, -0.46f)];

    static readonly Vector3 OnTop = new(0, 0.15f, 0);

    /// <summary>The bags that there are.</summary>
    [Authored] SuitcasePoseDatabase database = null!;

    /// <summary>What this passenger brings. A kind chosen by chance is kept from flight to flight.</summary>
    [Authored] ESuitcaseType suitcaseType = ESuitcaseType.DefaultSuitcase;

    /// <summary>The hand that carries it.</summary>
    [Authored] ESuitcaseHand suitcaseHand = ESuitcaseHand.Right;

    SuitcasePoseEntry? entry;
    bool isPlaced;

    /// <summary>The bag, once it is made.</summary>
    public SceneObject? SuitcaseObject { get => field.IfAlive(); private set; }

    /// <summary>The kind of that bag.</summary>
    public ESuitcaseType? BagType => entry?.Type;

    /// <summary>Whether the bag hangs from a hand and is shown.</summary>
    public bool IsHoldingSuitcase => SuitcaseObject is { IsActiveSelf: true } && !IsSuitcaseInStorage;

    /// <summary>Whether the bag lies in a bin.</summary>
    public bool IsSuitcaseInStorage => SuitcaseObject is { } bag && !bag.IsInside(Object);

    NpcPassenger Owner => Object.Require<NpcPassenger>();

    SceneObject Hand => Object.Require<Figure>().Socket(suitcaseHand == ESuitcaseHand.Left ? Bone.HandL : Bone.HandR);

    /// <summary>Makes the bag, hidden, unless it is there already.</summary>
    public void Prewarm()
    {
        if (SuitcaseObject is not null) return;
        var wanted = TravelParties.Aboard is { Bags: not ESuitcaseType.Random } party && Chance.Value < party.Share
            ? party.Bags
            : suitcaseType;
        var type = entry?.Type ?? database.ResolveType(wanted);
        entry = database.Find(type);
        if (entry is null)
        {
            Log.Warning($"NpcPassenger [{Object.Name}]: Suitcase DB lookup failed (type={type}, hand={suitcaseHand}).");
            return;
        }

        SuitcaseObject = entry.SuitcasePrefab.Spawn(Hand, bag => bag.SetActive(false));
    }

    /// <summary>Gives a bag to a passenger who is to bring one, and hides that of one who is not.</summary>
    public void EnsureForProfile()
    {
        if (Owner.HasBehavior(NpcBehavior.Suitcase)) Prewarm();
        else HideSuitcase();
    }

    /// <summary>Shows the bag in the hand, wherever it was, if the passenger is to have one.</summary>
    public void PrepareForWalk()
    {
        if (!Owner.HasBehavior(NpcBehavior.Suitcase) || SuitcaseObject is not { } bag) return;
        var (poses, scale) = Owner.VoiceGender == ENpcVoiceGender.Female
            ? (entry!.Female, entry.FemaleLocalScale)
            : (entry!.Male, entry.MaleLocalScale);
        var pose = suitcaseHand == ESuitcaseHand.Left ? poses.LeftHand : poses.RightHand;
        var comesFromBin = IsSuitcaseInStorage && bag.IsActive && Object.IsActive && Owner.IsEnd;

        Tween.KillAll(bag);
        bag.SetParent(Hand);
        bag.SetActive(true);
        bag.LocalScale = scale;
        isPlaced = false;
        if (comesFromBin) TakeDown(bag, pose);
        else (bag.LocalPosition, bag.LocalRotation) = (pose.LocalPosition, Rotations.Euler(pose.LocalRotationEuler));
    }

    /// <summary>Called by the stowing clip: the bag goes into the bin nearest to the seat, if there is one.</summary>
    public void PlaceSuitcase()
    {
        if (Owner.IsEnd || isPlaced || SuitcaseObject is not { } bag || Owner.ClosestLid is not { } bin) return;
        var others = bin.LuggagePoint.Children.Count;
        bin.ForceOpen();
        bag.SetParent(bin.LuggagePoint);
        var (layer, place) = Math.DivRem(others, BinPlaces.Length);
        PushIn(bag, BinPlaces[place] + OnTop * layer);
        isPlaced = true;
    }

    /// <summary>Over the lip first, and then only as fast as the hands behind it push.</summary>
    static void PushIn(SceneObject bag, Vector3 place)
    {
        var (from, turned) = (bag.LocalPosition, bag.LocalRotation);
        Tween.Progress(bag, StowSeconds, share =>
        {
            var lifted = Maths.SmoothStep(share / OnTheFloor);
            var way = Vector3.Lerp(from, place, Maths.SmoothStep(share));
            bag.LocalPosition = way with { Y = float.Lerp(from.Y, place.Y, lifted) };
            bag.LocalRotation = Quaternion.Slerp(turned, Quaternion.Identity, lifted);
        }).Eased(Ease.Linear);
    }

    /// <summary>Hides the bag, wherever it is.</summary>
    public void HideSuitcase() => SuitcaseObject?.SetActive(false);

    /// <summary>Destroys the bag and forgets its kind.</summary>
    public void Clear()
    {
        SuitcaseObject?.Destroy();
        (SuitcaseObject, entry, isPlaced) = (null, null, false);
    }

    protected override void OnCreate() =>
        Owner.Anim.Animator.SetBool(PassengerStates.BagInLeftHand, suitcaseHand == ESuitcaseHand.Left);

    protected override void OnDestroy() => Clear();

    /// <summary>
    /// Out over the lip, into the hand on that side, and down beside or before its owner. The straight way would lead
    /// through the face.
    /// </summary>
    void TakeDown(SceneObject bag, SuitcaseHandPose pose)
    {
        var hanging = Rotations.Euler(pose.LocalRotationEuler);
        var fromHandle = Quaternion.Conjugate(hanging).Turn(pose.LocalPosition);
        var (turned, handle) = (bag.Rotation, bag.Position - bag.Rotation.Turn(fromHandle));
        var isOnRight = Object.ToLocal(handle).X > 0;
        var taking = Object.Require<Figure>().Socket(isOnRight ? Bone.HandR : Bone.HandL);
        var lip = handle with { X = Object.Position.X + MathF.CopySign(Lip, handle.X - Object.Position.X) };
        lip.Y += OverTheLip;
        float furthestAhead = handle.Z - Drawn.BoundsOf(bag).Max.Z - OffTheWall;
        bool isAcross = taking != Hand;
        Owner.Anim.PlayTakeDown(isAcross);

        // Straight down, and round below its handle: on the shortest way to the hand it would swing far ahead.
        var hung = Rotations.FromTo(turned.Turn(fromHandle).Flat(), -Vector3.UnitY) * turned;
        float round = isAcross ? 0 : 180;

        Tween.Progress(bag, TakeDownSeconds, share =>
        {
            var seconds = share * TakeDownSeconds;
            // Not before a hand has hold of it: it would swing about with an arm that is still on its way.
            var holder = seconds < TakeOutSeconds ? Object : seconds < HandedOver.X ? taking : Hand;
            if (bag.Parent != holder) bag.SetParent(holder);
            var grip = Vector3.Lerp(taking.Position, Hand.Position, Maths.Ramp(HandedOver.X, HandedOver.Y, seconds));
            var taken = Maths.Ramp(0, TakeOutSeconds, seconds);
            grip = Vector3.Lerp(Vector3.Lerp(handle, lip, taken), Vector3.Lerp(lip, grip, taken), taken);
            var overAisle = Maths.Ramp(OverAisle.X, OverAisle.Y, seconds);
            grip.Z = float.Lerp(MathF.Min(grip.Z, furthestAhead), grip.Z, overAisle);
            var down = Maths.Ramp(TakeOutSeconds / 2, OverAisle.Y, seconds);
            var tipped = Quaternion.Slerp(turned, hung, down) * Rotations.About(Vector3.UnitX, round * down);
            var inHand = Maths.Ramp(OverAisle.Y, TakeDownSeconds, seconds);
            var turn = Quaternion.Slerp(tipped, Hand.Rotation * hanging, inHand);
            bag.SetPose(grip + turn.Turn(fromHandle), turn);
        }).Eased(Ease.Linear);
    }

    // Nothing here calls what follows.

    /// <summary>For clips: the hand closes on the bag.</summary>
    public void GrabSuitcase() => PrepareForWalk();
}
