using Engine.Bodies;
using Engine.Figures;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Where the player looks on standing up, when the next task is about a certain thing.</summary>
[Authored]
public sealed class StandLook
{
    /// <summary>The classes to look at; of the first that has an object, the nearest.</summary>
    public List<string> Targets { get; init; } = [];

    /// <summary>Metres from its origin, which may lie on the floor, to where it is looked at.</summary>
    public float Height { get; init; }

    /// <summary>A fixed yaw and pitch to use instead.</summary>
    public Vector2? Override { get; init; }
}

/// <summary>The player on the crew seat, and getting up from it.</summary>
public sealed class PlayerSeating : Component
{
    /// <summary>The height of the eyes of a standing player.</summary>
    public const float StandingCameraLocalY = 1.75f;

    const float RiseSeconds = 1;
    const float UnlockSeconds = 0.6f;

    /// <summary>The yaw and pitch on standing up, when what is to be looked at is missing.</summary>
    [Authored] Vector2 standLook = new(91, 21);

    /// <summary>What to look at before which kind of task.</summary>
    [Authored] Dictionary<LandingStandLookKind, StandLook> standLooks = [];

    /// <summary>The player.</summary>
    [Authored] FirstPersonController player = null!;

    /// <summary>The eyes.</summary>
    [Authored] PlayerView view = null!;

    /// <summary>The body.</summary>
    [Authored] CapsuleMover mover = null!;

    /// <summary>The player's own figure, which is seen only while seated.</summary>
    public SceneObject? CharacterModel { get; set; }

    /// <summary>Keeps the feet still and lets only the head turn.</summary>
    public void LockCamera()
    {
        view.IsSeated = true;
        view.ReadPivot();
        InputLocks.Take(this, Controls.Feet);
    }

    /// <summary>Shows the figure, sitting and belted.</summary>
    public void Sit()
    {
        CharacterModel.IfAlive()?.SetActive(true);
        CharacterModel.IfAlive()?.GetInChildren<Animator>()?.Play("CrewSeat_Sit");
        Belt(true);
    }

    /// <summary>Takes the figure back to the body and hides it.</summary>
    public void StandUp()
    {
        if (!CharacterModel.IsAlive()) return;
        Belt(false);
        CharacterModel.GetInChildren<Animator>()?.Play("Walk");
        CharacterModel.SetActive(false);
        CharacterModel.SetParent(Object);
        (CharacterModel.LocalPosition, CharacterModel.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>Turns the head ahead and gives the player back, with the body in a given rotation if wanted.</summary>
    public void UnlockCamera(Quaternion? standingLocalRotation = null)
    {
        InputLocks.Take(this, Controls.Body);
        var ahead = Rotations.Euler(standLook.Y, 0, 0);
        view.Pivot.TweenLocalRotation(ahead, UnlockSeconds).Eased(Ease.OutQuad).OnComplete(() =>
        {
            Object.LocalRotation = standingLocalRotation ?? Object.LocalRotation;
            CompleteUnlock();
        });
    }

    /// <summary>Rises from the seat, already looking at what comes next.</summary>
    public void RestoreStanding()
    {
        Tween.KillAll(Object);
        Tween.KillAll(view.Pivot);
        StandUp();
        view.IsSeated = true;
        InputLocks.Take(this, Controls.Body);

        var eyes = view.Pivot.LocalPosition with { Y = StandingCameraLocalY };
        LookAtNextTask(Object.ToWorld(eyes));
        Object.TweenMove(FindRoomToStand(), RiseSeconds).Eased(Ease.OutSine);
        view.Pivot.TweenLocalMove(eyes, RiseSeconds).OnComplete(CompleteUnlock);
    }

    void LookAtNextTask(Vector3 eye)
    {
        // The phone hangs beside the seat: turning away from it would only make the player turn back.
        if (TaskRunner.InstanceIfExists is not { } runner) return;
        if (runner.TryPeekFirstLandingStandTask(out var task) && task?.TargetObjectTypeName == "PhoneObject")
            return;
        if (!standLooks.TryGetValue(runner.PeekLandingStandLookKind(), out var look)) return;

        if (look.Override is null
            && look.Targets.Exists(name => player.TryLookTowardsClosestOfType(
                World.Current.Types.Named(name), eye, heightOffset: look.Height)))
            return;
        var angles = look.Override ?? standLook;
        view.Face(angles.X, angles.Y);
    }

    Vector3 FindRoomToStand()
    {
        var seated = Object.Position;
        mover.Enabled = true;
        for (int sweep = 0; sweep < 3; sweep++) mover.Move(Vector3.UnitY * -0.001f);
        mover.Enabled = false;

        var standing = Object.Position;
        Object.Position = seated;
        return standing;
    }

    void CompleteUnlock()
    {
        var head = view.Pivot.LocalEuler;
        view.IsSeated = false;
        view.Face(Object.Euler.Y + head.Y, head.X);
        mover.Enabled = true;
        InputLocks.Release(this);
    }

    /// <summary>Lays belt and harness over the figure, or takes them off.</summary>
    void Belt(bool isOn)
    {
        CharacterModel.IfAlive()?.GetInChildren<Figure>()?.WearsBelt = isOn;
        CharacterModel.IfAlive()?.Find("Harness")?.SetActive(isOn);
    }
}
