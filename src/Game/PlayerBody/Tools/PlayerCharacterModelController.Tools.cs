/*
 * Hands the player two tools for serving a passenger, the ticket scanner and the cabin thermostat,
 * pairing each with the camera or body movement it needs. Each End call stops the tool and that
 * movement together, and besidePassenger carries the alignment's scope between calls.
 */
using Sunmerra.Passengers;

namespace Sunmerra.PlayerBody;

// What the player takes in hand for a passenger.
public sealed partial class PlayerCharacterModelController : IAttendantTools
{
    const float LookAtTabletSeconds = 0.7f;

    /// <summary>The hand scanner.</summary>
    [Authored] BoardingPassScanner scanner = null!;

    /// <summary>The tablet with the cabin's thermostat.</summary>
    [Authored] CabinTemperaturePanel cabinTemperaturePanel = null!;

    Scope? besidePassenger;

    [Authored] public float ScanCameraPitch { get; init; } = HostessPassengerAlign.DefaultPitch;

    [Authored(Min = 0.01)] public float ScanAlignDuration { get; init; } = HostessPassengerAlign.DefaultDuration;

    /// <summary>From the start of a scan until the scanner is back in the hand.</summary>
    public bool IsBoardingPassScanning => scanner.IsScanning;

    public void BeginHostessScanAlign(NpcPassenger passenger)
    {
        besidePassenger?.Dispose();
        HostessPassengerAlign.StayBeside(firstPersonController, passenger, besidePassenger = new Scope());
    }

    /// <summary>
    /// Completes when the scanner starts back, so IsBoardingPassScanning is still true during the
    /// return.
    /// </summary>
    public Task PlayBoardingPassScanAsync(SceneObject ticket) => scanner.Scan(ticket);

    public void EndBoardingPassScan()
    {
        HostessPassengerAlign.Kill();
        // Killing a running scan also fulfils its task, so whoever awaits it goes on.
        scanner.PutAway();
        besidePassenger?.Dispose();
        besidePassenger = null;
    }

    public void BeginCabinTemperatureAdjust(CabinTemperatureKind kind, Action<bool> onFinished)
    {
        cabinTemperaturePanel.Show(kind, onFinished);
        // Aims at the panel's own position, since its root is still sliding up.
        firstPersonController.LookAtHeldPoint(cabinTemperaturePanel.GetLookTarget(), LookAtTabletSeconds);
    }

    public void EndCabinTemperatureAdjust()
    {
        firstPersonController.CancelHeldLook();
        // Drops the callback, so an adjustment cut short never reports.
        cabinTemperaturePanel.Hide();
    }

    protected override void OnDestroy() => besidePassenger?.Dispose();
}
