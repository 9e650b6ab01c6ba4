using Engine.Bodies;
using Sunmerra.Core;

namespace Sunmerra.Cabin;

/// <summary>The player, and the operations by which the rest of the game takes them over.</summary>
public sealed class FirstPersonController : Component
{
    /// <summary>Seconds after the start in which the player can do nothing yet.</summary>
    const float ReadySeconds = 1;

    /// <summary>Metres below the start of the scene from which the player has fallen out of it.</summary>
    const float DeepestFall = 3;

    /// <summary>The body.</summary>
    [Authored] CapsuleMover mover = null!;

    /// <summary>The feet.</summary>
    [Authored] PlayerWalk walk = null!;

    /// <summary>The eyes.</summary>
    [Authored] PlayerView view = null!;

    /// <summary>Sitting and standing up.</summary>
    [Authored] PlayerSeating seating = null!;

    readonly object notReady = new();
    Routine? spawning;

    /// <summary>What the player wants.</summary>
    [Authored] public FirstPersonInputs Inputs { get; private set; } = null!;

    /// <summary>What carried props are put under.</summary>
    [Authored] public SceneObject HandsRoot { get; private set; } = null!;

    /// <summary>The passenger list that the ground crew brings.</summary>
    [Authored] public HeldPaper? AirplaneList { get; private set; }

    /// <summary>The list of those to watch out for.</summary>
    [Authored] public HeldPaper? SuspectList { get; private set; }

    /// <summary>The pivot that the camera hangs on.</summary>
    public SceneObject CameraFollowTarget => view.Pivot;

    /// <summary>Degrees that the view lies below the horizon.</summary>
    public float Pitch => view.Pitch;

    /// <summary>Whether nobody has locked the hands.</summary>
    public bool IsInputAvailable => !InputLocks.IsLocked(Controls.Hands);

    /// <summary>Whether somebody has locked the eyes.</summary>
    public bool LockCameraRotation => InputLocks.IsLocked(Controls.Eyes);

    /// <summary>Whether somebody has locked the feet.</summary>
    public bool IsMovementSuspended => InputLocks.IsLocked(Controls.Feet);

    /// <summary>Whether a cart or the duty-free table is being carried.</summary>
    public bool IsHoldingCart => Interactor.Instance.GetHeldObject() is HoldableObject { IsCart: true };

    /// <inheritdoc cref="PlayerWalk.MoveSpeedMultiplier"/>
    public float MoveSpeedMultiplier
    {
        get => walk.MoveSpeedMultiplier;
        set => walk.MoveSpeedMultiplier = value;
    }

    /// <inheritdoc cref="PlayerSeating.CharacterModel"/>
    public SceneObject? CharacterModel
    {
        get => seating.CharacterModel;
        set => seating.CharacterModel = value;
    }

    /// <summary>Locks the feet in an owner's name.</summary>
    public void SuspendMovement(object owner) => InputLocks.Take(owner, Controls.Feet);

    /// <summary>Gives an owner's lock back. After the last, the player walks on at the next fresh input.</summary>
    public void ResumeMovement(object owner) => InputLocks.Release(owner);

    /// <summary>Lets others move the body through whatever is in the way.</summary>
    public void DisableController() => mover.Enabled = false;

    public void EnableController() => mover.Enabled = true;

    /// <summary>Puts the player where an object is.</summary>
    public void TeleportTo(SceneObject target) => TeleportTo(target.Position, target.Rotation);

    /// <summary>Puts the player somewhere.</summary>
    public void TeleportTo(Vector3 position, Quaternion rotation)
    {
        view.CancelSmoothLook();
        walk.Halt();
        Object.SetPose(position, rotation);
    }

    /// <inheritdoc cref="PlayerView.LookTowards"/>
    public void LookTowards(Vector3 point) => view.LookTowards(point);

    /// <summary>Faces a place at once, with a level view.</summary>
    public void LookTowardsYaw(Vector3 point) => view.LookTowards(point with { Y = view.Pivot.Position.Y });

    /// <inheritdoc cref="PlayerView.LookTowardsSmooth"/>
    public bool LookTowardsSmooth(Vector3 point, float duration) =>
        mover.Enabled && view.LookTowardsSmooth(point, duration);

    public void CancelSmoothLook() => view.CancelSmoothLook();

    /// <inheritdoc cref="PlayerView.LookAtHeldPoint"/>
    public void LookAtHeldPoint(Vector3 point, float duration) => view.LookAtHeldPoint(point, duration);

    public void CancelHeldLook() => view.CancelHeldLook();

    /// <inheritdoc cref="PlayerView.BeginForcedPitch"/>
    public void BeginForcedCameraPitch(float pitch, float duration, float freeLookRange = 0) =>
        view.BeginForcedPitch(pitch, duration, freeLookRange);

    public void EndForcedCameraPitch() => view.EndForcedPitch();

    /// <summary>Gives the head a rotation from which the player looks on.</summary>
    public void SetCameraTargetLocalRotation(Quaternion localRotation)
    {
        view.Pivot.LocalRotation = localRotation;
        view.ReadPivot();
    }

    /// <summary>
    /// Looks at the nearest object of exactly a class: smoothly, or with a negative duration at once.
    /// </summary>
    public bool TryLookTowardsClosestOfType(
        Type? type, Vector3? eye = null, float smoothDuration = -1, float heightOffset = 0)
    {
        var closest = type is null ? null : ObjectManager.Instance.GetObjectsOfType(type)
            .Where(thing => thing.Object.IsActive)
            .MinBy(thing => Vector3.DistanceSquared(thing.Object.Position, Object.Position));
        if (closest is null) return false;

        var point = closest.Object.Position + Vector3.UnitY * heightOffset;
        if (smoothDuration >= 0) return LookTowardsSmooth(point, smoothDuration);
        view.LookTowards(point, eye);
        return true;
    }

    /// <inheritdoc cref="PlayerSeating.LockCamera"/>
    public void LockCamera() => seating.LockCamera();

    /// <inheritdoc cref="PlayerSeating.Sit"/>
    public void Sit() => seating.Sit();

    /// <inheritdoc cref="PlayerSeating.StandUp"/>
    public void StandUp() => seating.StandUp();

    /// <inheritdoc cref="PlayerSeating.RestoreStanding"/>
    public void RestoreStandingAfterCutscene() => seating.RestoreStanding();

    public void ShowAirplaneList() => AirplaneList?.Read();

    public void ShowSuspectList() => SuspectList?.Read();

    protected override void OnEnable()
    {
        ObjectManager.Instance.RegisterCharacter(this);
        WhileEnabled.Add(() => ObjectManager.InstanceIfExists?.UnregisterCharacter());
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileEnabled);
    }

    protected override void OnStart()
    {
        InputLocks.Take(notReady, Controls.Body);
        WhileAlive.Add(BecomeReady);
        After(ReadySeconds, BecomeReady);
    }

    /// <summary>Whatever made the player fall, it must not cost the flight.</summary>
    protected override void Step()
    {
        if (ObjectManager.Instance.SpawnPoint is { } start && Object.Position.Y < start.Position.Y - DeepestFall)
            GoTo(start);
    }

    void BecomeReady() => InputLocks.Release(notReady);

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType is not (ESceneType.GameLevel or ESceneType.CharacterRoom or ESceneType.Airport)) return;
        if (loaded.SceneType == ESceneType.Airport) BecomeReady();
        EnableController();
        spawning?.Stop();
        spawning = Run(GoToSpawnPoint());
    }

    IEnumerator<Wait> GoToSpawnPoint()
    {
        while (ObjectManager.Instance.SpawnPoint is null) yield return Wait.NextFrame();
        GoTo(ObjectManager.Instance.SpawnPoint);
    }

    void GoTo(SceneObject start)
    {
        TeleportTo(start.Position, Quaternion.Identity);
        LookTowards(view.Pivot.Position + start.Forward); // A tilted spawn point tilts the view, not the body.
    }

    // Nothing here calls what follows.

    /// <inheritdoc cref="PlayerSeating.UnlockCamera"/>
    public void UnlockCamera() => seating.UnlockCamera();

    /// <summary>Leaves the seat without a cutscene.</summary>
    public void BeginSeatStandUnlock(Quaternion standingLocalRotation)
    {
        seating.StandUp();
        seating.UnlockCamera(standingLocalRotation);
    }
}
