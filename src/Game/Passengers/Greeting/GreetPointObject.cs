using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>The player's place at the door. Coming near it starts the boarding, or the farewell.</summary>
public sealed class GreetPointObject : WalkMarker
{
    /// <summary>Metres from the stand point below which the player has arrived.</summary>
    public const float ArrivalDistance = 6;

    const float SuspectListVisibleDuration = 18;

    /// <summary>Degrees by which the player may look away and still see everybody who comes.</summary>
    const float WidestLook = 3;

    /// <summary>Where the player greets; by default at the marker.</summary>
    [Authored] SceneObject? greetingStandPoint;

    /// <summary>Degrees: the body while greeting.</summary>
    [Authored] Vector3 greetingPlayerBodyEuler = new(0, -85, 0);

    /// <summary>Degrees: the head while greeting.</summary>
    [Authored] Vector3 greetingCameraTargetEuler;

    /// <summary>Where the player says goodbye; by default at the marker.</summary>
    [Authored] SceneObject? goodbyeStandPoint;

    /// <summary>Degrees: the body while saying goodbye.</summary>
    [Authored] Vector3 goodbyePlayerBodyEuler = new(0, 180, 0);

    /// <summary>Degrees: the head while saying goodbye.</summary>
    [Authored] Vector3 goodbyeCameraTargetEuler;

    bool isGoodbye;
    Vector3 restingPlace;
    Promise? passengersSpawned;
    Tween? alignment;

    Vector3 StandPlace => ((isGoodbye ? goodbyeStandPoint : greetingStandPoint) ?? Object).Position;

    /// <summary>Degrees: how the player stands there.</summary>
    (Vector3 Body, Vector3 Head) Stance => isGoodbye
        ? (goodbyePlayerBodyEuler, goodbyeCameraTargetEuler)
        : (greetingPlayerBodyEuler, greetingCameraTargetEuler);

    /// <summary>Moves the marker to the stand point of the greeting or the goodbye, and waits for the player.</summary>
    public void RegisterWalking(SceneObject walkingTransform, bool goodbye)
    {
        (isGoodbye, passengersSpawned) = (goodbye, null);
        if (goodbye)
        {
            ObjectManager.Instance.RegisterFallbacks();
            ObjectManager.Instance.ClearFallbacks();
            NpcSpawner.Instance.ChangeNpcInteractionText(EInteractionText.Goodbye);
        }
        Object.Position = StandPlace;
        RegisterWalking(walkingTransform);
    }

    /// <summary>Turns a player back who has looked away from those who come.</summary>
    public void RecallTheEyes()
    {
        if (alignment is not null || ObjectManager.Instance.FirstPersonController is not { } player) return;
        var (body, head) = Stance;
        var ahead = Vector3.Transform(Vector3.UnitZ, Rotations.Euler(body) * Rotations.Euler(head));
        if (Maths.Angle(player.CameraFollowTarget.Forward, ahead) > WidestLook) Align(player);
    }

    /// <summary>Puts the marker back and lets the player walk again.</summary>
    public override void UnregisterWalking()
    {
        base.UnregisterWalking();
        Object.Position = restingPlace;
        if (alignment is null)
            InputLocks.Release(this);
    }

    /// <summary>Ends when the passengers stand in the queue; at once when nobody is being lined up.</summary>
    public Task WaitUntilPassengersSpawnedAsync(CancellationToken token) =>
        passengersSpawned?.Wait(token) ?? Task.CompletedTask;

    protected override bool IsNearEnough(float distance) => distance < ArrivalDistance;

    protected override void OnCreate()
    {
        base.OnCreate();
        restingPlace = Object.Position;
    }

    protected override void OnDisable()
    {
        alignment?.Kill(complete: true);
        InputLocks.Release(this);
    }

    protected override void OnArrival()
    {
        if (ObjectManager.Instance.FirstPersonController is { } player)
            Align(player);
        ESoundType.TaskCompleted1.Play();
        if (isGoodbye)
            return;

        if (LevelManager.Instance.SuspectMode)
            ObjectManager.Instance.FirstPersonController?.SuspectList?.Hold(SuspectListVisibleDuration, WhileEnabled);
        Board(passengersSpawned = new Promise()).Forget();
    }

    void Align(FirstPersonController player)
    {
        alignment?.Kill(complete: true);
        InputLocks.Take(this, Controls.Feet | Controls.Eyes);
        var glide = new StandAlignment(player, StandPlace, Stance.Body, Stance.Head);
        alignment = Tween.Value(this, 0f, StandAlignment.Seconds, StandAlignment.Seconds, glide.Show).OnComplete(() =>
        {
            alignment = null;
            if (HasWalker)
                InputLocks.Take(this, Controls.Feet);
            else
                InputLocks.Release(this);
        });
    }

    async Task Board(Promise spawned)
    {
        try
        {
            await Wait.NextFrame(Lifetime);
            await LevelController.Instance.SpawnNpcAsync();
        }
        finally
        {
            spawned.Fulfil();
        }

        foreach (var door in ObjectManager.Instance.GetObjectsOfType<DoorObject>())
            await door.WaitUntilSettledAsync(Lifetime);
        await Wait.Until(() => alignment is null, Lifetime);
        await NpcSpawner.Instance.InvokeNpcMovement();
    }
}
