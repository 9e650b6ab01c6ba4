/*
 * Drives the attendant's scanner and temperature tablet through whole requests and checks that the
 * player gets the controls back. Most tests address the guest, which walks the player up and locks
 * the body, then run the game to a chosen moment and look at the locks, the scanner and the guest
 * together. The locks and the body controller are shared static state, so each test disposes its
 * flight.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.PlayerBody;
using Tests.Requests;

namespace Tests.PlayerBody;

/// <summary>The player's real scanner and tablet, with a real passenger.</summary>
public sealed class AttendantToolTests : IDisposable
{
    readonly RequestFlight flight = new(new());

    static PlayerCharacterModelController Body => PlayerCharacterModelController.Instance;

    static SceneObject Scanner => Body.Object.FindDeep("ScanProp")!;

    NpcPassenger Guest => flight.Passengers[0];

    [Fact]
    public void TheScannerGoesToThePassAndThePassengerPocketsItWhileTheScannerComesBack()
    {
        flight.Address(Guest, NpcBehavior.BoardingPass, EInteractionText.Check);
        flight.Game.RunUntil(() => Body.IsBoardingPassScanning, seconds: 4);
        flight.Game.Run(0.4f);
        var sight = Body.Object.FindDeep("Ticket")!.Position - Scanner.Position;
        // The pass has to lie 0.08 to 0.16 from the scanner and within 20 degrees of where it
        // points.
        Assert.InRange(sight.Length(), 0.08f, 0.16f);
        Assert.InRange(Maths.Angle(sight, Scanner.Forward), 0, 20);

        // The state depends on the hand the guest uses. Next is the state being blended to, so the
        // check falls at the very start of the pocketing, when the scanner must still be out.
        var pocketing = PassengerStates.ShowBoardingPassExit.For(Guest.UsesRightHandPaymentCard);
        flight.Game.RunUntil(() => Guest.Anim.Animator.Next()?.Id == pocketing, seconds: 1);
        Assert.True(Body.IsBoardingPassScanning && Scanner.IsActive);

        flight.Game.RunUntil(() => Guest.IsFreeForTask);
        Assert.Equal((Controls.None, false), (InputLocks.Locked, Scanner.IsActive));
    }

    [Theory]
    [InlineData(-1)] // still stepping up
    [InlineData(0.1f)]
    [InlineData(0.5f)]
    [InlineData(0.9f)]
    public void AScanThatIsEndedAtAnyMomentGivesThePlayerBack(float secondsIntoScan)
    {
        flight.Address(Guest, NpcBehavior.BoardingPass, EInteractionText.Check);
        // For -1 nothing is run, so the cancel comes before any scan has begun, though the body is
        // already locked.
        if (secondsIntoScan > 0)
        {
            flight.Game.RunUntil(() => Body.IsBoardingPassScanning, seconds: 4);
            flight.Game.Run(secondsIntoScan);
        }
        Assert.Equal(Controls.Body, InputLocks.Locked);

        // The guest's side is cancelled first and the player's scan after it. Everything is
        // checked without another step, so the release must be immediate.
        Guest.BoardingPass.ForceCancel();
        Body.EndBoardingPassScan();

        Assert.Equal((Controls.None, false, false), (InputLocks.Locked, Scanner.IsActive, Body.IsBoardingPassScanning));
        // A scan ended midway must not leave the scanner away from its resting place.
        Assert.Equal(Vector3.Zero, Scanner.LocalPosition);
    }

    [Fact]
    public void ASecondScanEndsTheFirstAndAHandOverBetweenDoesNotFreeThePlayer()
    {
        Body.BeginHostessScanAlign(Guest);
        var first = Body.PlayBoardingPassScanAsync(Guest.Object);
        // Aligning beside another guest while the first scan runs must not release the lock that
        // scan needs.
        HostessPassengerAlign.AlignBesidePassenger(flight.Passengers[1]);
        flight.Game.Run(0.4f);
        Assert.Equal(Controls.Body, InputLocks.Locked);

        // Starting the second scan completes the first task. Both are kept instead of awaited, so
        // that the test can see the second still pending.
        var second = Body.PlayBoardingPassScanAsync(Guest.Object);
        flight.Game.Step(2);
        Assert.Equal((true, false), (first.IsCompleted, second.IsCompleted));
    }

    /// <summary>
    /// A hot cabin reads 26 and has to come down to 22 or 23; a cold one reads 18 and has to rise
    /// to 21 or 22. The button for the wrong direction is disabled.
    /// </summary>
    [Theory]
    [InlineData(CabinTemperatureKind.Hot, "ColderButton", "WarmerButton", "26°C", 22, 23)]
    [InlineData(CabinTemperatureKind.Cold, "WarmerButton", "ColderButton", "18°C", 21, 22)]
    public void OnlyTheButtonThatHelpsWorksAndTheTabletGoesWhenTheCabinIsRight(
        CabinTemperatureKind kind, string helps, string harms, string reading, int least, int most)
    {
        var screen = new ScreenDriver(flight.Game);
        // The complaint sets the temperature, so it comes before the guest is addressed and the
        // tablet is read.
        Guest.CabinTemperature.BeginComplaint(kind);
        flight.Address(Guest, NpcBehavior.CabinTemperature, EInteractionText.Adjust);
        flight.Game.Run(1);
        Assert.Equal((reading, false), (screen.Read("CurrentTempText"), screen.Find<Button>(harms).Interactable));

        screen.Press(helps);
        flight.Game.RunUntil(() => Guest.IsFreeForTask);

        Assert.InRange(World.First<CabinTemperaturePanel>()!.CurrentTempC, least, most);
        Assert.Equal((1, 0), RequestFlight.Tally(SatisfactionType.ResolveCabinTemperature));
        Assert.Equal((Controls.None, false), (InputLocks.Locked, screen.IsShown(helps)));
    }

    public void Dispose() => flight.Dispose();
}
