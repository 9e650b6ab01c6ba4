using Engine.Figures;
using Sunmerra.Flow;

namespace Sunmerra.Gate;

/// <summary>The gate's agent, who brings the passenger list and, in suspect mode, a second list after it.</summary>
public sealed class GroundServicesNpc : GroundCrewNpc
{
    const float HandOverDistance = 6, GoneAfterSeconds = 10, SecondListSeconds = 4;

    static readonly StateId HandOver = "HandOver", RepeatHand = "RepeatHand";

    /// <summary>The two lists in her hand; both are inactive until she takes them out.</summary>
    [Authored] SceneObject checkPaper = null!, suspectPaper = null!;

    bool isHandOverTriggered, isSuspectActive;

    /// <summary>Called by her movement, at the moment that she takes a list out.</summary>
    public void EnablePaper() => (isSuspectActive ? suspectPaper : checkPaper).SetActive(!IsLeaving);

    public override void Interact()
    {
        if (IsLeaving) return;
        checkPaper.SetActive(false);
        suspectPaper.SetActive(false);
        if (isSuspectActive) Player?.ShowSuspectList();
        else Player?.ShowAirplaneList();

        if (!isSuspectActive && LevelManager.Instance.SuspectMode)
        {
            ReachForSecondList();
            return;
        }

        base.Interact();
        Leave(GoneAfterSeconds);
    }

    protected override void Step()
    {
        base.Step();
        if (isHandOverTriggered || Player is not { } player
            || Vector3.Distance(player.Object.Position, Object.Position) >= HandOverDistance)
            return;

        isHandOverTriggered = true;
        Animator.SetBool(HandOver, true);
    }

    void ReachForSecondList()
    {
        isSuspectActive = true;
        Animator.SetTrigger(RepeatHand);
        InputLocks.Take(this, Controls.Hands);
        WhileAlive.Add(GiveHandsBack);
        After(SecondListSeconds, GiveHandsBack).Unscaled();

        void GiveHandsBack() => InputLocks.Release(this);
    }

    // Nothing here calls what follows.

    /// <summary>Her movement may call this as she sets off. Nothing depends on it.</summary>
    public void StartedWalking() { }
}
