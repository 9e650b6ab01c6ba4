namespace Sunmerra.Passengers;

// What a press on the passenger begins, and how a task that ends early calls it off.
public sealed partial class NpcPassenger
{
    /// <inheritdoc cref="NpcSleepController.WakeUp"/>
    public void WakeUpFromSleep() => Sleep.WakeUp();

    /// <inheritdoc cref="NpcSleepController.ForceWakeUp"/>
    public void ForceWakeUpFromSleep() => Sleep.ForceWakeUp();

    /// <inheritdoc cref="NpcBoardingPassController.Verify"/>
    public void VerifyBoardingPass() => BoardingPass.Verify();

    /// <inheritdoc cref="NpcBoardingPassController.ForceCancel"/>
    public void ForceCancelBoardingPassVerify() => BoardingPass.ForceCancel();

    /// <inheritdoc cref="NpcCabinTemperatureController.BeginComplaint"/>
    public void BeginCabinTemperatureComplaint(CabinTemperatureKind kind) => CabinTemperature.BeginComplaint(kind);

    /// <inheritdoc cref="NpcCabinTemperatureController.StartAdjust"/>
    public void StartCabinTemperatureAdjust() => CabinTemperature.StartAdjust();

    /// <inheritdoc cref="NpcCabinTemperatureController.ForceCancel"/>
    public void ForceCancelCabinTemperatureAdjust() => CabinTemperature.ForceCancel();

    /// <inheritdoc cref="NpcEmergencyController.CalmDown"/>
    public void CalmDown() => Emergency.CalmDown();

    /// <inheritdoc cref="NpcEmergencyController.ForceCalmDown"/>
    public void ForceCalmDown() => Emergency.ForceCalmDown();
}
