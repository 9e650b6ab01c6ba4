using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

public sealed partial class NpcPassenger : IHasVoice
{
    /// <summary>Which of the shared voices speaks where the profile has no line.</summary>
    [Authored] public ENpcVoiceGender VoiceGender { get; private set; }

    /// <summary>The passenger's own voice.</summary>
    [Authored] public NpcVoiceProfileSO? VoiceProfile { get; private set; }

    /// <summary>Raised after the reset for a new flight.</summary>
    public event Action? OnInitialized;

    /// <summary>Where the player aims to deal with this passenger.</summary>
    public NPCInteractable Interactable => field ??= Object.Require<NPCInteractable>();

    /// <summary>What plays the passenger's poses.</summary>
    public NpcAnimator Anim => field ??= Object.Require<NpcAnimator>();

    /// <summary>Whether there is a seat, and so a tray, in front.</summary>
    public bool HasSeatInFront => SeatController.FromNpc(this) is { NoSeatInFront: false };

    /// <summary>The x of the aisle from which the passenger is served.</summary>
    public float ServingAisleX => AisleSide.ServingAisleX(this);

    /// <summary>Whether no other seat is between.</summary>
    public bool IsNextToAisle => AisleSide.IsNextToAisle(this);

    /// <summary>The side decides which hand holds things and which way poses are mirrored.</summary>
    public bool IsLeftSideOfAisle => (PaymentSeatTransform ?? Object).Position.X < ServingAisleX;

    /// <summary>Whether the right hand is the one nearer to the aisle.</summary>
    public bool UsesRightHandPaymentCard => AisleSide.IsOnRightHand(this);

    /// <summary>The hand that reaches for what the player holds out.</summary>
    public SceneObject AisleHand => Object.Require<Figure>().Socket(AisleHandBone);

    /// <inheritdoc cref="AisleHand"/>
    public Bone AisleHandBone => IsLeftSideOfAisle ? Bone.HandR : Bone.HandL;

    /// <summary>The back rest of the passenger's seat.</summary>
    public SeatObjectBehavior? SeatBack => SeatController.FromNpc(this)?.Back;

    /// <summary>Whether the seat is reclined and waits for the player to put it upright.</summary>
    public bool IsAwaitingFixSeat => SeatBack is { IsAwaitingFixSeat: true };

    /// <summary>The activity that decides the pose.</summary>
    public PassengerPoseOwner PoseOwner => PosePriority.OwnerOf(this);

    /// <summary>Whether an activity is under way that no other pose may interrupt.</summary>
    public bool HoldsExclusivePose => PoseOwner is not (PassengerPoseOwner.None or PassengerPoseOwner.FixSeat);

    /// <summary>Seated in the right place, awake, and wanted by nobody.</summary>
    public bool IsFreeForTask =>
        Object.IsActive && IsSitting && !IsInTask && !IsOfferBubbleActive && WrongSeatPoint is null
        && RuntimeProfile is { WrongSeat: false, WillOrder: false } && !IsInToilet && !IsSleeping;

    /// <summary>Whether the passenger occupies a lavatory.</summary>
    public bool IsInToilet => ToiletController.IsAnyToiletOccupiedBy(this);
}

/// <summary>Which of a passenger's activities decides the pose when several are assigned.</summary>
static class PosePriority
{
    /// <summary>The first that holds, from the top.</summary>
    public static PassengerPoseOwner OwnerOf(NpcPassenger passenger) => passenger switch
    {
        { Emergency.IsVomiting: true } => PassengerPoseOwner.Vomit,
        { Phone.IsOnPhoneTask: true } => PassengerPoseOwner.Phone,
        _ when passenger.HasBehavior(NpcBehavior.Phone) => PassengerPoseOwner.Phone,
        { IsSleeping: true } => PassengerPoseOwner.Sleep,
        { Emergency.IsPanicking: true } => PassengerPoseOwner.Panic,
        { HasLostItem: true } => PassengerPoseOwner.LostItem,
        { HasNosebleed: true } => PassengerPoseOwner.Nosebleed,
        { ScratchCard.IsScratchCardActive: true } => PassengerPoseOwner.ScratchCard,
        { NeedsBoardingPassCheck: true } => PassengerPoseOwner.BoardingPass,
        { NeedsCabinTemperatureAdjust: true } => PassengerPoseOwner.CabinTemperature,
        { IsAwaitingFixSeat: true } => PassengerPoseOwner.FixSeat,
        _ => PassengerPoseOwner.None,
    };
}
