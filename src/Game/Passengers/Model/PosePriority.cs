namespace Sunmerra.Passengers;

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
