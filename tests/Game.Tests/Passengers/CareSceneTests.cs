using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.PlayerBody;
using Tests.Requests;

namespace Tests.Passengers;

/// <summary>A passenger's side of the pass check and of the thermostat.</summary>
public sealed class CareSceneTests : IDisposable
{
    readonly RequestFlight flight = new(new());
    /// <summary>
    /// Field initializers run from top to bottom, so the flight and its player exist before the
    /// player's own controller is replaced. This must stay below flight.
    /// </summary>
    readonly Tools tools = Tools.InPlaceOfThePlayers();
    /// <summary>
    /// Counts the one event a test subscribes to; xUnit creates a new instance for each case, so it
    /// starts at 0.
    /// </summary>
    int events;

    NpcPassenger Guest => flight.Passengers[0];

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void ThePassShowsInTimeIsScannedAndPocketedUnlessTheCheckIsCalledOff(float clipSpeed, bool isCalledOff)
    {
        EventManager.Subscribe<BoardingPassVerified>(_ => events++);
        // A speed of 0 freezes the guest's clip, so the ticket and the scan must come in time
        // without waiting for the animation to progress.
        Guest.Anim.Animator.Speed = clipSpeed;
        flight.Address(Guest, NpcBehavior.BoardingPass, EInteractionText.Check);

        flight.Game.RunUntil(() => Guest.Props.IsShown(Prop.Ticket), seconds: 0.62f);
        flight.Game.RunUntil(() => tools.IsScanning, seconds: 2.45f);
        Guest.Anim.Animator.Speed = 1;
        // The cancellation comes during the scan, when the ticket is out and the scanner is
        // running. Both must be put away as after a finished check, but no event may be raised.
        if (isCalledOff) Guest.BoardingPass.ForceCancel();
        flight.Game.RunUntil(() => Guest.IsFreeForTask);

        Assert.Equal(isCalledOff ? 0 : 1, events);
        Assert.True(Guest.Props.IsEmpty && !tools.IsScanning && !Guest.NeedsBoardingPassCheck);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void AnAdjustmentResolvesTheComplaintAndScoresOnlyIfItSucceeds(bool succeeds, int scored)
    {
        EventManager.Subscribe<CabinTemperatureResolved>(_ => events++);
        Guest.CabinTemperature.BeginComplaint(CabinTemperatureKind.Cold);
        flight.Address(Guest, NpcBehavior.CabinTemperature, EInteractionText.Adjust);
        // Two seconds with the panel open must resolve nothing; only the panel's callback does.
        flight.Game.Run(2);
        Assert.Equal(0, events);

        // Ends the panel as the player would. If the guest had never opened it, Panel would be
        // null and the call would throw.
        tools.Panel!(succeeds);
        flight.Game.RunUntil(() => Guest.IsFreeForTask);

        // A failed adjustment still raises the event and closes the complaint; the tally below is
        // where success makes a difference.
        Assert.Equal((1, null, false), (events, tools.Panel, Guest.NeedsCabinTemperatureAdjust));
        Assert.Equal((scored, 0), RequestFlight.Tally(SatisfactionType.ResolveCabinTemperature));
    }

    public void Dispose() => flight.Dispose();

    /// <summary>Stands in for the player's own, so that the test decides how the panel ends.</summary>
    sealed class Tools : Component, IAttendantTools
    {
        public bool IsScanning { get; private set; }

        public Action<bool>? Panel { get; private set; }

        public float ScanCameraPitch => 45;

        public float ScanAlignDuration => 0.4f;

        public static Tools InPlaceOfThePlayers()
        {
            // The real controller has to go first, so that this component is the only one of the
            // two left to serve as the tools.
            PlayerCharacterModelController.Instance.Destroy();
            return new SceneObject("Tools").Add<Tools>();
        }

        public void BeginHostessScanAlign(NpcPassenger passenger)
        {
        }

        public async Task PlayBoardingPassScanAsync(SceneObject ticket)
        {
            IsScanning = true;
            // The scan takes one second but does not clear IsScanning itself, so the flag falls
            // only if the passenger's code calls EndBoardingPassScan.
            await Wait.Seconds(1, Lifetime);
        }

        public void EndBoardingPassScan() => IsScanning = false;

        /// <summary>
        /// Just keeps the callback, so the adjustment stays open until the test invokes it.
        /// </summary>
        public void BeginCabinTemperatureAdjust(CabinTemperatureKind kind, Action<bool> onFinished) =>
            Panel = onFinished;

        public void EndCabinTemperatureAdjust() => Panel = null;
    }
}
