using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>
/// Plays a passenger's poses by name. It knows no rules of the game, and a pose that the state table lacks is skipped.
/// </summary>
public sealed partial class NpcAnimator : Component
{
    /// <summary>Seconds after which waiting for a pose to begin is given up.</summary>
    public const float EnterTimeoutSeconds = 4;

    /// <summary>Seconds of blending between ordinary poses.</summary>
    [Authored(Min = 0)] float crossFade = 0.4f;

    /// <summary>Seconds of blending for large changes, such as lying down or waking up.</summary>
    [Authored(Min = 0)] float crossFadeSlow = 0.7f;

    /// <summary>The layer of the greetings.</summary>
    [Authored(Min = 0)] int upperLayer = 1;

    /// <summary>Among how many seated idles it chooses; at least one.</summary>
    [Authored] int idleVariationCount = 3;

    /// <summary>
    /// The share of an action after which it blends back to an idle, unless a timing is baked for it.
    /// </summary>
    [Authored] float returnToIdleExitTime = 0.77f;

    /// <summary>Seconds of that blend.</summary>
    [Authored(Min = 0)] float returnToIdleDuration = 0.53f;

    /// <summary>Seconds into the idle at which it begins.</summary>
    [Authored(Min = 0)] float returnToIdleOffset;

    /// <summary>What plays the states; if not given, the first one on or below this object.</summary>
    [Authored] Animator? animator;

    StateId[]? idleTransitions;

    /// <summary>What plays the states.</summary>
    public Animator Animator => animator ??= Object.GetInChildren<Animator>(includeInactive: true)!;

    /// <summary>What somebody who has something to go on with comes back to, in place of an idle.</summary>
    public StateId? RestPose { get; set; }

    /// <summary>Whether the state table has a state for the whole body.</summary>
    public bool HasStateCached(StateId state) => Animator.HasState(state);

    /// <summary>Whether the body is in a state and not blending away from it.</summary>
    public bool IsInState(StateId state) => Animator.Current().Id == state && !Animator.IsInTransition();

    /// <summary>The state that the body is blending into, or else the one that it is in.</summary>
    public StateId Heading => (Animator.Next() ?? Animator.Current()).Id;

    /// <summary>Whether the body is blending into a state, or else is in it.</summary>
    public bool IsBoundFor(StateId state) => Heading == state;

    /// <summary>Blends to a pose at the ordinary pace.</summary>
    public void Play(StateId state) => Play(state, crossFade);

    /// <summary>Blends to a pose. One that is running is not started anew.</summary>
    public void Play(StateId state, float fade)
    {
        if (HasStateCached(state) && !IsInState(state)) Animator.CrossFade(state, fade);
    }

    /// <summary>Blends to a pose of the upper body, if there is a layer for that.</summary>
    public void PlayUpper(StateId state) => PlayUpper(state, crossFade);

    /// <inheritdoc cref="PlayUpper(StateId)"/>
    public void PlayUpper(StateId state, float fade)
    {
        if (upperLayer < Animator.LayerCount) Animator.CrossFade(state, fade, upperLayer);
    }

    /// <summary>The pose for a side, or the left one when the table has no right one.</summary>
    public StateId ResolveDirectional(StateId leftState, StateId rightState, bool isLeft) =>
        isLeft || !HasStateCached(rightState) ? leftState : rightState;

    /// <summary>
    /// The <see cref="RestPose"/>, or else one of the seated idles that the table has, by chance; the first name if it
    /// has none.
    /// </summary>
    public StateId PickRandomIdleTransitionHash()
    {
        if (RestPose is { } pose) return pose;
        idleTransitions ??=
            [.. Enumerable.Range(0, Math.Max(1, idleVariationCount)).Select(PassengerStates.IdleTransition)];
        var start = Chance.Range(0, idleTransitions.Length);
        for (var i = 0; i < idleTransitions.Length; i++)
        {
            var candidate = idleTransitions[(start + i) % idleTransitions.Length];
            if (HasStateCached(candidate)) return candidate;
        }

        return idleTransitions[0];
    }

    /// <summary>An idle by chance, with the timing that is baked for the way from a state to it, if any.</summary>
    public StateId PickIdleTransitionHashPreferringController(StateId from, out IdleTiming? baked)
    {
        var idle = PickRandomIdleTransitionHash();
        baked = AnimatorTransitionLookup.TryGet(Animator, from, idle, out var timing) ? timing : null;
        return idle;
    }

    /// <summary>
    /// Waits until an action has begun and reached its exit time, then blends to an idle. A negative time stands for
    /// the baked one, or else for this component's own.
    /// </summary>
    public IEnumerator<Wait> CrossFadeToRandomIdleFromState(StateId from, float exitTime = -1, float duration = -1,
        float offset = -1, float enterTimeoutSeconds = EnterTimeoutSeconds)
    {
        var resting = RestPose;
        var idle = PickIdleTransitionHashPreferringController(from, out var baked);
        if (!HasStateCached(idle)) yield break;
        var usual = baked ?? new IdleTiming(returnToIdleExitTime, returnToIdleDuration, returnToIdleOffset, true);
        yield return Wait.For(AnimatorHelper.CrossFadeWhenInState(
            Animator, from, idle, duration < 0 ? usual.Duration : duration, exitTime < 0 ? usual.ExitTime : exitTime,
            offset < 0 ? usual.Offset : offset, layer: 0, enterTimeoutSeconds, () => IsActive, usual.HasFixedDuration));

        // The meal to which they meant to return may have been cleared away meanwhile.
        if (idle == resting && RestPose != idle && IsBoundFor(idle)) PlayIdle();
    }

    /// <summary>Waits until a state has begun and been played once.</summary>
    public IEnumerator<Wait> OneCycleOf(StateId state) =>
        AnimatorOneCycleWait.Wait(Animator, state, EnterTimeoutSeconds, () => IsActive);

    public override void Check(Problems problems)
    {
        if (animator is null && Object.GetInChildren<Animator>(includeInactive: true) is null)
            problems.Add("animator", "there is none on or below this object");
    }

    void PlaySlowly(StateId state) => Play(state, crossFadeSlow);

    /// <summary>Plays the pose for a side, or else the left one, and says which it was.</summary>
    StateId PlayEither(SidedState pose, bool isLeft)
    {
        var state = ResolveDirectional(pose.Left, pose.Right, isLeft);
        Play(state);
        return state;
    }
}

/// <summary>Answers from the <see cref="AnimatorTransitionBake"/>, which it reads once.</summary>
public sealed class AnimatorTransitionLookup
{
    const string BakeName = "AnimatorTransitionBake";

    static readonly StateId Idle1 = PassengerStates.IdleTransition(1), Idle2 = PassengerStates.IdleTransition(2);

    readonly Dictionary<(string Table, StateId From), AnimatorTransitionBake.Entry> rows = [];

    /// <summary>Without a table, or with one of another layout, it knows no timings.</summary>
    public AnimatorTransitionLookup()
    {
        var bake = Content.FindAsset<AnimatorTransitionBake>(BakeName);
        if (bake?.SchemaVersion != AnimatorTransitionBake.CurrentSchemaVersion) return;
        foreach (var row in bake.Entries)
            if (row.FromStateName != "" && row.ControllerName != "")
                rows[(row.ControllerName, row.FromStateName)] = row;
    }

    /// <summary>The timing from a state to the first idle.</summary>
    public static bool TryGet(Animator? animator, StateId from, out IdleTiming timing) =>
        TryGet(animator, from, default, out timing);

    /// <summary>
    /// The timing from a state to an idle. A table that only replaces clips has its original's timings.
    /// </summary>
    public static bool TryGet(Animator? animator, StateId from, StateId toIdle, out IdleTiming timing)
    {
        timing = default;
        var rows = World.Local<AnimatorTransitionLookup>().rows;
        if (!animator.IsAlive() || !rows.TryGetValue((animator.Table.Original.Name, from), out var row)) return false;
        timing = toIdle == Idle1 ? row.Idle1 : toIdle == Idle2 ? row.Idle2 : row.Idle0;
        return true;
    }
}
