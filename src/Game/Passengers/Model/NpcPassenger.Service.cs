using Engine.Figures;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

// Being served, and what the passenger holds and looks at.
public sealed partial class NpcPassenger
{
    /// <summary>Orders, and enjoys what is served.</summary>
    public NpcServeController Serve => field ??= Object.Require<NpcServeController>();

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

    /// <summary>Is on the phone when that is forbidden.</summary>
    public PhonePresentation Phone => field ??= Object.Require<PhonePresentation>();

    /// <summary>Scratches a card that was bought.</summary>
    public ScratchCardPresentation ScratchCard => field ??= Object.Require<ScratchCardPresentation>();

    /// <summary>Holds out a card or cash.</summary>
    public PaymentPresentation Payment => Object.Require<PaymentPresentation>();

    /// <summary>Where the player takes a payment.</summary>
    public NPCObject PaymentPoint => Object.Require<NPCObject>();

    /// <summary>Shows what was paid.</summary>
    public DutyFreeCashPaymentVfxPlayer CashEffect => Object.GetInChildren<DutyFreeCashPaymentVfxPlayer>(true)!;

    /// <summary>What is held and worn.</summary>
    public PassengerProps Props => field ??= Object.Require<PassengerProps>();

    public void MoveLips(float seconds)
    {
        Object.Require<Figure>().Speak(seconds);
        if (PoseOwner == PassengerPoseOwner.None) HeadAim.Glance(seconds);
    }

    /// <summary>Answers the player, who has begun to speak just now and takes that long.</summary>
    public void Answer(ENpcSoundType reply, float afterSeconds) => Run(AnswerAfter(reply, afterSeconds));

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

    IEnumerator<Wait> AnswerAfter(ENpcSoundType reply, float seconds)
    {
        yield return Wait.Seconds(seconds);
        NpcSoundManager.Instance.TryPlayInteractionSound(reply, this);
    }
}
