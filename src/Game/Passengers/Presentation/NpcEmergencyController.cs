using Engine.Figures;
using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>
/// A passenger's part in an emergency: being sick, being hurt, panicking. Who suffers what, and how it ends, is decided
/// by the emergency's task.
/// </summary>
public sealed class NpcEmergencyController : Presentation
{
    /// <summary>Green puffs before the mouth.</summary>
    [Authored] Particles? vomitEffectObject;

    /// <summary>Stars around a bumped head.</summary>
    [Authored] Particles? dizzyEffectObject;

    /// <summary>Drops that fly from a frightened brow.</summary>
    [Authored] Particles? panicEffectObject;

    /// <summary>The depth of the folded bag, as a share of the open one's.</summary>
    [Authored(Min = 0, Max = 1)] float closedBagDepth = 0.35f;

    bool hasVomitEnded;

    /// <summary>True from feeling sick until being at rest again.</summary>
    public bool IsVomiting { get; private set; }

    /// <summary>True until calmed.</summary>
    public bool IsPanicking { get; private set; }

    /// <summary>Whether a bag is held open.</summary>
    public bool IsBagOpen { get; private set; }

    /// <summary>Feels sick and asks for a bag, if that is assigned.</summary>
    public void StartVomiting()
    {
        if (!Owner.HasBehavior(NpcBehavior.Vomit) || IsVomiting) return;
        Halt();
        IsVomiting = true;
        Owner.Anim.PlayVomitStart();
        Owner.BubbleController.ShowVomitBubble();
        Owner.Serve.EnableVomitBagServe();
    }

    /// <summary>Is sick into the bag that came in time.</summary>
    public void VomitGoodEnd() => EndVomiting(hasBag: true);

    /// <summary>Is sick on the floor.</summary>
    public void VomitBadEnd() => EndVomiting(hasBag: false);

    /// <summary>Sits back as the mess is cleared away.</summary>
    public void FinishedVomiting()
    {
        // The trash trolley announces that on every flight, also to somebody who still waits for a bag.
        if (!hasVomitEnded) return;
        Halt();
        FinishVomiting();
        ReturnToRest();
    }

    /// <summary>Holds a bumped head, and can be given first aid.</summary>
    public void PlayTurbulence()
    {
        Halt();
        Owner.Anim.PlayTurbulence();
        dizzyEffectObject?.Play();
        Owner.Serve.EnableFirstAidServe();
    }

    /// <summary>Comes round and thanks.</summary>
    public void RecoverFromFirstAid()
    {
        Owner.Anim.PlayEmergencyWakeup(Owner.IsLeftSideOfAisle);
        Owner.Emoji?.ShowGoodEmoji();
        FinishFirstAid(PassengerStates.EmergencyWakeup);
    }

    /// <summary>Complains and sulks.</summary>
    public void FailFromFirstAid()
    {
        Owner.Anim.PlayAngry(Owner.IsLeftSideOfAisle);
        Owner.Emoji?.ShowBadEmoji();
        FinishFirstAid(PassengerStates.Angry);
    }

    /// <summary>Clutches the armrests until calmed.</summary>
    public void StartPanic()
    {
        Halt();
        Owner.HeadAim.EndCalmDownHeadAim();
        IsPanicking = true;
        Owner.Anim.PlayScared();
        panicEffectObject?.Play();
    }

    /// <summary>Breathes out, and raises "PassengerCalmed" when that is over.</summary>
    public void CalmDown()
    {
        if (!IsPanicking) return;
        panicEffectObject?.Stop();
        Owner.Anim.PlayCalmDown(Owner.IsLeftSideOfAisle);
        Play(Settle(PassengerStates.CalmDown, then: () =>
        {
            EndPanic(isAtRest: true);
            EventManager.Trigger(new PassengerCalmed(Owner));
        }));
    }

    /// <summary>Is calm at once, and raises nothing.</summary>
    public void ForceCalmDown()
    {
        if (!IsPanicking && !Owner.HasBehavior(NpcBehavior.Nervous)) return;
        Halt();
        EndPanic(isAtRest: false);
    }

    protected override void OnCreate()
    {
        EventManager.Subscribe<VomitResult>(OnVomitResult, WhileAlive);
        EventManager.Subscribe(Consts.EventNames.CleanVomit, FinishedVomiting, WhileAlive);
    }

    protected override void CleanUp()
    {
        PutBagAway();
        (IsVomiting, hasVomitEnded, IsPanicking) = (false, false, false);
        dizzyEffectObject?.Stop();
        panicEffectObject?.Stop();
        Owner.Serve.DisableEmergencyServeAreas();
    }

    void OnVomitResult(VomitResult result)
    {
        if (result.GoodVomit) VomitGoodEnd();
        else VomitBadEnd();
    }

    void EndVomiting(bool hasBag)
    {
        if (!IsVomiting || hasVomitEnded) return;
        hasVomitEnded = true;
        if (hasBag) Owner.Emoji?.ShowGoodEmoji();
        else Owner.Emoji?.ShowBadEmoji();
        NpcSoundManager.Instance.TryPlayInteractionSound(ENpcSoundType.VomitEnd, Owner);
        Owner.BubbleController.HideOrderIconLayer();
        Owner.Serve.DisableVomitBagServe();
        Play(hasBag ? UseTheBag() : DoWithout());
    }

    IEnumerator<Wait> UseTheBag()
    {
        Owner.Anim.PlayVomitGood();
        var bag = Props.Show(Prop.VomitBag);
        PlayerHands.Instance.TurnInto(bag);
        IsBagOpen = true;
        yield return Wait.For(Heave(PassengerStates.VomitGoodEnding));
        IsBagOpen = false;
        bag.TweenScale(bag.LocalScale * new Vector3(1, 0.75f, closedBagDepth), 0.3f);
        yield return Wait.For(Recover(PassengerStates.VomitGoodEnding));
    }

    IEnumerator<Wait> DoWithout()
    {
        Owner.Anim.PlayVomitBad();
        vomitEffectObject?.Play();
        yield return Wait.For(Heave(PassengerStates.VomitBadEnding));
        vomitEffectObject?.Stop();
        yield return Wait.For(Recover(PassengerStates.VomitBadEnding));
    }

    /// <summary>The state table leads on to the ending by itself; this waits until that blend begins.</summary>
    IEnumerator<Wait> Heave(StateId ending)
    {
        float giveUpAt = Clock.Time + NpcAnimator.EnterTimeoutSeconds;
        while (Clock.Time < giveUpAt && !Owner.Anim.IsBoundFor(ending)) yield return Wait.NextFrame();
    }

    IEnumerator<Wait> Recover(StateId ending)
    {
        yield return Wait.For(Leave(ending));
        FinishVomiting();
        if (Owner.IsAwaitingFixSeat) ReturnToRest();
    }

    void FinishVomiting()
    {
        PutBagAway();
        (IsVomiting, hasVomitEnded) = (false, false);
        Owner.RuntimeProfile = Owner.RuntimeProfile.Without(NpcBehavior.Vomit);
    }

    void PutBagAway()
    {
        IsBagOpen = false;
        vomitEffectObject?.Stop();
        Props.Hide(Prop.VomitBag);
    }

    void FinishFirstAid(SidedState reaction)
    {
        dizzyEffectObject?.Stop();
        Owner.BubbleController.HideOrderIconLayer();
        Owner.Serve.DisableFirstAidServe();
        Play(Settle(reaction, then: null));
    }

    IEnumerator<Wait> Settle(SidedState pose, Action? then)
    {
        yield return Wait.For(Leave(pose.For(Owner.IsLeftSideOfAisle)));
        if (Owner.IsAwaitingFixSeat) ReturnToRest();
        then?.Invoke();
    }

    void EndPanic(bool isAtRest)
    {
        IsPanicking = false;
        panicEffectObject?.Stop();
        Owner.HeadAim.EndCalmDownHeadAim();
        Finish(NpcBehavior.Nervous, isAtRest);
    }
}
