using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

// Being served, and what the passenger holds and looks at.
public sealed partial class NpcPassenger
{
    /// <summary>Orders, and enjoys what is served.</summary>
    public NpcServeController Serve => Object.Require<NpcServeController>();

    /// <summary>Has the bag.</summary>
    public NpcSuitcaseController Suitcase => Object.Require<NpcSuitcaseController>();

    /// <summary>Shows what is wanted.</summary>
    public NpcBubbleController BubbleController => Object.Require<NpcBubbleController>();

    /// <summary>Turns the head.</summary>
    public NpcHeadAim HeadAim => field ??= Object.Require<NpcHeadAim>();

    /// <summary>Falls asleep and wakes up.</summary>
    public NpcSleepController Sleep => Object.Require<NpcSleepController>();

    /// <summary>Takes a sleep mask and puts it on.</summary>
    public SleepKitPresentation SleepKit => Object.Require<SleepKitPresentation>();

    /// <summary>Shows the boarding pass.</summary>
    public NpcBoardingPassController BoardingPass => Object.Require<NpcBoardingPassController>();

    /// <summary>Is too hot or too cold.</summary>
    public NpcCabinTemperatureController CabinTemperature => Object.Require<NpcCabinTemperatureController>();

    /// <summary>Is sick, is hurt, or panics.</summary>
    public NpcEmergencyController Emergency => field ??= Object.Require<NpcEmergencyController>();

    /// <summary>Holds out a card or cash.</summary>
    public PaymentPresentation Payment => Object.Require<PaymentPresentation>();

    /// <summary>Where the player takes a payment.</summary>
    public NPCObject PaymentPoint => Object.Require<NPCObject>();

    /// <summary>Shows what was paid.</summary>
    public DutyFreeCashPaymentVfxPlayer CashEffect => Object.GetInChildren<DutyFreeCashPaymentVfxPlayer>(true)!;

    /// <summary>What is held and worn.</summary>
    public PassengerProps Props => Object.Require<PassengerProps>();

    /// <inheritdoc cref="NpcServeController.WaterServe"/>
    public ReleaseAreaGrid WaterServe => Serve.WaterServe;

    /// <inheritdoc cref="NpcServeController.NapkinServe"/>
    public ReleaseAreaGrid NapkinServe => Serve.NapkinServe;

    /// <inheritdoc cref="NpcServeController.FoodServe"/>
    public ReleaseAreaGrid FoodServe => Serve.FoodServe;

    /// <inheritdoc cref="NpcServeController.FirstAidServe"/>
    public ReleaseAreaGrid FirstAidServe => Serve.FirstAidServe;

    /// <inheritdoc cref="NpcServeController.VomitBagServe"/>
    public ReleaseAreaGrid VomitBagServe => Serve.VomitBagServe;

    /// <inheritdoc cref="NpcEmergencyController.IsVomiting"/>
    public bool IsVomiting => Emergency.IsVomiting;

    /// <inheritdoc cref="NpcEmergencyController.IsPanicking"/>
    public bool IsPanicking => Emergency.IsPanicking;

    /// <inheritdoc cref="NpcSuitcaseController.IsHoldingSuitcase"/>
    public bool IsHoldingSuitcase => Suitcase.IsHoldingSuitcase;

    /// <inheritdoc cref="PhonePresentation.IsOnPhoneTask"/>
    public bool IsOnPhoneTask => Phone.IsOnPhoneTask;

    /// <inheritdoc cref="ScratchCardPresentation.IsScratchCardActive"/>
    public bool IsScratchCardActive => Object.Require<ScratchCardPresentation>().IsScratchCardActive;

    /// <inheritdoc cref="NpcHeadAim.IsOrderActive"/>
    public bool IsOrderActive => HeadAim.IsOrderActive;

    /// <inheritdoc cref="NpcServeController.IsConsuming"/>
    public bool IsConsuming => Serve.IsConsuming;

    PhonePresentation Phone => Object.Require<PhonePresentation>();

    /// <inheritdoc cref="PhonePresentation.StartPhoneAnim"/>
    public void StartPhoneAnim() => Phone.StartPhoneAnim();

    /// <inheritdoc cref="PhonePresentation.EndPhoneAnim"/>
    public void EndPhoneAnim() => Phone.EndPhoneAnim();

    /// <inheritdoc cref="NpcServeController.RequestOrder"/>
    public void RequestOrder(OrderType order) => Serve.RequestOrder(order);

    /// <summary>Stops asking, served or not. Whatever is being enjoyed goes on.</summary>
    public void ReturnToIdle(bool serve = false) => Serve.ReturnToIdle();

    /// <inheritdoc cref="NpcHeadAim.EndOrderPresentation"/>
    public void EndOrderPresentation() => HeadAim.EndOrderPresentation();

    /// <inheritdoc cref="NpcServeController.BeginDeliveredConsume"/>
    public void BeginDeliveredConsume() => Serve.BeginDeliveredConsume();

    /// <inheritdoc cref="NpcServeController.EndDrinking"/>
    public void EndDrinking() => Serve.EndDrinking();

    /// <inheritdoc cref="NpcServeController.EndEating"/>
    public void EndEating() => Serve.EndEating();

    /// <inheritdoc cref="NpcServeController.EndSpecialRequests"/>
    public void EndSpecialRequests() => Serve.EndSpecialRequests();

    /// <inheritdoc/>
    public void MoveLips(float seconds) => Object.Require<Figure>().Speak(seconds);

    /// <summary>Puts on the sunglasses that were bought.</summary>
    public void ShowDutyFreeGlasses() => Props.Show(Prop.Glasses);

    /// <summary>Pinches the nose, and does not go back to an idle.</summary>
    public void PlayNosebleedHoldPose()
    {
        Object.Require<PassengerSeating>().StopSeatedIdle();
        Anim.PlayNosebleedHold();
    }

    /// <summary>Breaks off what the passenger is asking for, enjoying or showing, and empties their hands.</summary>
    public void CancelPosePresentations()
    {
        HeadAim.CloseHeadAimIfActive();
        BubbleController.HideAllBubbles();
        Serve.ResetState();
        foreach (var presentation in Object.All<Presentation>()) presentation.Cancel();
    }
}
