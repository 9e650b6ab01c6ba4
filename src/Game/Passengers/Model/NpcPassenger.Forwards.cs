using Engine.Ways;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

// Old names for what the passenger's parts do. Each only passes the call on; new code calls the part itself.
public sealed partial class NpcPassenger
{
    /// <inheritdoc cref="NpcBoardingPassController.Verify"/>
    public void VerifyBoardingPass() => BoardingPass.Verify();

    /// <inheritdoc cref="NpcEmergencyController.CalmDown"/>
    public void CalmDown() => Emergency.CalmDown();

    /// <inheritdoc cref="NpcEmergencyController.ForceCalmDown"/>
    public void ForceCalmDown() => Emergency.ForceCalmDown();

    /// <summary>Starts the walk from the bridge to the seat, or to the wrong seat where there is one.</summary>
    public void Init(bool isEnd) => Movement.Board(isEnd);

    /// <summary>Gets up and walks out.</summary>
    public void LeftThePlane(bool isEnd) => Movement.Leave(isEnd);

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

    /// <inheritdoc cref="NpcSuitcaseController.IsHoldingSuitcase"/>
    public bool IsHoldingSuitcase => Suitcase.IsHoldingSuitcase;

    /// <inheritdoc cref="PhonePresentation.IsOnPhoneTask"/>
    public bool IsOnPhoneTask => Phone.IsOnPhoneTask;

    /// <inheritdoc cref="NpcHeadAim.IsOrderActive"/>
    public bool IsOrderActive => HeadAim.IsOrderActive;

    /// <inheritdoc cref="NpcServeController.IsConsuming"/>
    public bool IsConsuming => Serve.IsConsuming;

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

    /// <inheritdoc cref="NpcServeController.EndEating"/>
    public void EndEating() => Serve.EndEating();

    /// <inheritdoc cref="NpcServeController.EndSpecialRequests"/>
    public void EndSpecialRequests() => Serve.EndSpecialRequests();

    // Nothing here calls what follows.

    /// <inheritdoc cref="NpcSleepController.WakeUp"/>
    public void WakeUpFromSleep() => Sleep.WakeUp();

    /// <inheritdoc cref="NpcSleepController.ForceWakeUp"/>
    public void ForceWakeUpFromSleep() => Sleep.ForceWakeUp();

    /// <inheritdoc cref="NpcBoardingPassController.ForceCancel"/>
    public void ForceCancelBoardingPassVerify() => BoardingPass.ForceCancel();

    /// <inheritdoc cref="NpcCabinTemperatureController.BeginComplaint"/>
    public void BeginCabinTemperatureComplaint(CabinTemperatureKind kind) => CabinTemperature.BeginComplaint(kind);

    /// <inheritdoc cref="NpcCabinTemperatureController.StartAdjust"/>
    public void StartCabinTemperatureAdjust() => CabinTemperature.StartAdjust();

    /// <inheritdoc cref="NpcCabinTemperatureController.ForceCancel"/>
    public void ForceCancelCabinTemperatureAdjust() => CabinTemperature.ForceCancel();

    /// <summary>Gets up and walks to another seat point; with none, to the passenger's own.</summary>
    public void ChangeSeat(SceneObject? seat = null) => Movement.ChangeSeat(seat);

    /// <summary>Tells the passenger where the exit is and, if it is known, the way there.</summary>
    public void SetLeaveDestination(SceneObject? exit, Way? way) => Movement.SetLeaveDestination(exit, way);

    /// <summary>Complains about the window shade.</summary>
    public void FixWindowRequest() => Anim.PlayFixWindow();

    /// <summary>For clips: the hand points at the shade. Nobody has to answer that.</summary>
    public void FixingWindow() { }

    /// <inheritdoc cref="NpcEmergencyController.IsPanicking"/>
    public bool IsPanicking => Emergency.IsPanicking;

    /// <inheritdoc cref="ScratchCardPresentation.IsScratchCardActive"/>
    public bool IsScratchCardActive => ScratchCard.IsScratchCardActive;

    /// <inheritdoc cref="NpcServeController.EndDrinking"/>
    public void EndDrinking() => Serve.EndDrinking();
}
