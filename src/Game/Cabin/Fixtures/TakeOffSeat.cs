using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Cabin;

/// <summary>A jump seat. The first use of any in a flight is the take-off, a later one the landing.</summary>
public sealed class TakeOffSeat : Fixture
{
    /// <summary>Above the player's origin, which lies 0.04 m under the floor.</summary>
    const float SeatedEyeHeight = 1.26f;

    /// <summary>Metres from the wall to the origin of a figure that sits with its back on the cushion.</summary>
    const float SittingDepth = 0.28f;

    /// <summary>After so many the aircraft is on the ground again.</summary>
    const int SittingsOfAFlight = 2;

    const float AmbienceFadeSeconds = 2;

    /// <summary>Where the player sits.</summary>
    [Authored] SceneObject hostessSeatCenter = null!;

    /// <summary>What folds down.</summary>
    [Authored] ModelPart pan = null!;

    /// <summary>Whether the player faces the nose instead of the tail.</summary>
    [Authored] bool isReverse;

    /// <summary>Degrees by which the seated player's head is turned, so as not to face a wall.</summary>
    [Authored] float swivel;

    /// <summary>Whether the player has reached a seat; the cutscene waits for that.</summary>
    public static bool PlayerSeatedForCutscene => Flight.IsPlayerSeated;

    /// <summary>Whether there are several and this is the one nearest to the tail. It shows no marker.</summary>
    public bool IsAftJumpSeat => IsHindmost();

    static Uses Flight => World.Local<Uses>();

    /// <summary>Stops the player on the way into a seat and lets all seats fold up.</summary>
    public static void CancelActiveSeatingSequences()
    {
        Flight.Seating?.Kill();
        Flight.IsPlayerSeated = false;
        ObjectManager.Instance.GetObjectsOfType<TakeOffSeat>().ForEach(seat => seat.CloseSeat());
    }

    /// <summary>Folds it down.</summary>
    public Tween OpenSeat() => Fold(1);

    /// <summary>Folds it up.</summary>
    public Tween CloseSeat() => Fold(0);

    public override void Initialize()
    {
        base.Initialize();
        IsInteractionAvailable = true;
    }

    public override void EnableIndicator()
    {
        if (!IsAftJumpSeat) base.EnableIndicator();
    }

    public override void Interact()
    {
        if (!IsInteractionAvailable || ObjectManager.Instance.FirstPersonController is not { } player) return;
        Flight.Seating?.Kill();
        Flight.IsPlayerSeated = false;
        Flight.Seating = Seat(player, isLanding: Flight.Count++ > 0);
        SoundManager.Instance.CrossFadeAmbience(ESoundType.AirplaneInteriorAmbience, AmbienceFadeSeconds);
        base.Interact();
    }

    public override HandGesture Gesture => HandGesture.None;

    protected override void OnCreate()
    {
        base.OnCreate();
        (Flight.Count, Flight.IsPlayerSeated) = (0, false);
    }

    static void AnnouncePhase(bool isLanding)
    {
        if (isLanding) HideEnvironment.Instance.Show();
        else HideEnvironment.Instance.Hide();
        DataManager.Instance.SetLandingPhaseStarted(isLanding);
        EventManager.Trigger(isLanding ? Consts.EventNames.LandingStarted : Consts.EventNames.TakeoffStarted);
    }

    Tween Fold(float share)
    {
        Tween.KillAll(pan);
        return pan.TweenTo(share, 0.5f);
    }

    Tween Seat(FirstPersonController player, bool isLanding)
    {
        var (body, eyes) = (player.Object, player.CameraFollowTarget);
        player.DisableController();
        InputLocks.Take(this, Controls.Body);
        return new Sequence(this)
            .Append(OpenSeat())
            .Append(body.TweenMove(hostessSeatCenter.Position with { Y = body.Position.Y }, 2).Eased(Ease.InOutQuad))
            .Join(body.TweenLocalRotation(Rotations.Yaw(isReverse ? 0 : -180), 2).Eased(Ease.InOutSine))
            .Append(eyes.TweenLocalRotation(Rotations.Yaw(swivel), 1).Eased(Ease.InOutSine))
            .Join(eyes.TweenLocalMove(eyes.LocalPosition with { Y = SeatedEyeHeight }, 1).Eased(Ease.InOutSine))
            .Call(() => AnnouncePhase(isLanding)) // Any sooner, and clouds would pass the windows at the gate.
            .Call(() => SitDown(player))
            .OnKilled(() => InputLocks.Release(this))
            .WhileActive();
    }

    void SitDown(FirstPersonController player)
    {
        InputLocks.Release(this);
        player.LockCamera();
        if (player.CharacterModel.IfAlive() is { } model)
        {
            var place = Object.Position + player.Object.Forward * SittingDepth;
            model.SetParent(null);
            model.SetPose(place with { Y = player.Object.Position.Y }, player.Object.Rotation);
        }
        Flight.IsPlayerSeated = true;
        player.Sit();
        if (Flight.Count == SittingsOfAFlight)
            SoundManager.Instance.CrossFadeAmbience(ESoundType.AirportPublicAmbience, AmbienceFadeSeconds);
    }

    /// <summary>What all jump seats of a flight share.</summary>
    sealed class Uses
    {
        public int Count;
        public bool IsPlayerSeated;
        public Tween? Seating;
    }
}
