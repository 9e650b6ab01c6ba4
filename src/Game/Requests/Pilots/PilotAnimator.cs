using Engine.Figures;
using Sunmerra.Cabin;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>What a pilot holds while enjoying one kind of request.</summary>
[Authored]
public sealed class PilotHandProp
{
    public PilotRequestType RequestType { get; init; }

    /// <summary>The thing, placed in the right hand.</summary>
    public SceneObject Prop { get; init; } = null!;

    /// <summary>Of something round, in metres: the fingers close round it. Otherwise 0.</summary>
    public float Radius { get; init; }
}

/// <summary>Plays a pilot's poses, and puts things into the hand that is nearer to the door.</summary>
public sealed class PilotAnimator : Component
{
    /// <summary>Seconds for which a thing is held when there is no state to play with it.</summary>
    const float PlainConsumeSeconds = 4;

    const float EnterTimeoutSeconds = 1;

    /// <summary>Seconds for which somebody who has come round smiles at whoever helped.</summary>
    const float ThanksSeconds = 3.5f;

    static readonly StateId IdleState = "PilotIdle", Asking = "Asking";

    /// <summary>The animator's parameter that holds the fainted pose; empty for none.</summary>
    [Authored] string faintBoolParam = "Fainted";

    /// <summary>Its trigger for turning a knob of the radio; empty for none.</summary>
    [Authored] string idle2TriggerParam = "Idle2";

    /// <summary>Whether this is the right-hand seat, in which every pose is mirrored.</summary>
    [Authored] bool sitsRight;

    /// <summary>Of two for one request the first is shown.</summary>
    [Authored] List<PilotHandProp> handProps = [];

    /// <summary>Whether the pilot turns a knob now and then.</summary>
    [Authored] bool enableIdle2 = true;

    /// <summary>The shortest and the longest pause between two such moves, in seconds.</summary>
    [Authored(Min = 0)] float idle2MinDelay = 6, idle2MaxDelay = 14;

    /// <summary>Seconds of blending into and out of enjoying something.</summary>
    [Authored(Min = 0)] float drinkCrossFade = 0.25f;

    [Child(".")] Animator animator = null!;
    [Child(".")] Figure figure = null!;

    Routine? drinkRoutine;
    bool isAsking, isThanking;

    Bone Hand => sitsRight ? Bone.HandL : Bone.HandR;

    public void SetAsking(bool isAsking)
    {
        this.isAsking = isAsking;
        FaceTheDoor();
    }

    /// <summary>Turns to the player for a moment, smiling.</summary>
    public void GiveThanks()
    {
        isThanking = true;
        FaceTheDoor();
        figure.Show("delighted", ThanksSeconds);
        After(ThanksSeconds, () =>
        {
            isThanking = false;
            FaceTheDoor();
        });
    }

    public void SetFainted(bool isFainted)
    {
        if (faintBoolParam.Length > 0) animator.SetBool(faintBoolParam, isFainted);
        if (isFainted) StopConsuming();
    }

    /// <summary>Takes a thing, plays a state once and goes back to flying.</summary>
    public void PlayConsume(PilotRequestType type, string stateName)
    {
        StopConsuming();
        if (!IsActive) return;
        if (handProps.Find(held => held.RequestType == type) is { } held)
        {
            held.Prop.SetActive(true);
            PlayerHands.Instance.TurnInto(held.Prop);
            if (held.Radius > 0) figure.Grasp(Hand, held.Prop, held.Radius);
        }
        drinkRoutine = Run(ConsumeOneCycleThenIdle(stateName));
    }

    /// <summary>Empties the hand.</summary>
    public void StopConsuming()
    {
        drinkRoutine?.Stop();
        handProps.ForEach(held => held.Prop.SetActive(false));
    }

    protected override void OnStart()
    {
        animator.SetBool(PassengerStates.RightOfAisle, sitsRight);
        animator.Play(IdleState);
        foreach (var prop in handProps.Select(held => held.Prop))
        {
            prop.SetParent(figure.Socket(Hand), keepWorldPose: false);
            if (sitsRight) prop.LocalPosition *= new Vector3(-1, 1, 1);
        }
    }

    protected override void OnEnable()
    {
        StopConsuming();
        if (enableIdle2 && idle2TriggerParam.Length > 0) Run(Idle2Loop());
    }

    void FaceTheDoor() => animator.SetBool(Asking, isAsking || isThanking);

    IEnumerator<Wait> ConsumeOneCycleThenIdle(StateId state)
    {
        if (animator.HasState(state))
        {
            animator.CrossFade(state, drinkCrossFade);
            yield return Wait.For(AnimatorOneCycleWait.Wait(animator, state, EnterTimeoutSeconds, () => IsActive));
            animator.CrossFade(IdleState, drinkCrossFade);
        }
        else
        {
            yield return Wait.Seconds(PlainConsumeSeconds);
        }
        handProps.ForEach(held => held.Prop.SetActive(false));
    }

    IEnumerator<Wait> Idle2Loop()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(idle2MinDelay, MathF.Max(idle2MinDelay, idle2MaxDelay)));
            if (animator.Current().Id == IdleState && !animator.IsInTransition())
                animator.SetTrigger(idle2TriggerParam);
        }
    }
}
