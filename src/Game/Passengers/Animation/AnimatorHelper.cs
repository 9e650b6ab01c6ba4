using Engine.Figures;

namespace Sunmerra.Passengers;

/// <summary>
/// Questions about an animator, and routines that blend at the right moment. None minds a missing one.
/// </summary>
public static class AnimatorHelper
{
    /// <summary>Whether a layer is in a state, even if it is already blending away from it.</summary>
    public static bool IsCurrentState(Animator? animator, StateId state, int layer) =>
        animator.IsAlive() && animator.Current(layer).Id == state;

    /// <summary>Whether a state has got so far; a looping one, in its current pass.</summary>
    public static bool ReachedExitTime(StateProgress state, float exitTime) =>
        (state.Loops ? state.NormalizedTime % 1 : state.NormalizedTime) >= exitTime;

    /// <summary>Begins a blend. Duration and offset are seconds if fixed, and otherwise shares of the states.</summary>
    public static void CrossFadeNow(
        Animator? animator, StateId state, float duration, float offset, int layer, bool fixedDuration)
    {
        if (fixedDuration) animator.IfAlive()?.CrossFade(state, duration, layer, offset);
        else animator.IfAlive()?.CrossFadeByShare(state, duration, layer, offset);
    }

    /// <summary>Blends once the layer's state, whichever it is, has reached an exit time.</summary>
    public static IEnumerator<Wait> CrossFade(
        Animator? animator, StateId state, float duration, float exitTime, float offset, int layer, bool fixedDuration)
    {
        yield return Wait.For(WaitForExitTime(animator, exitTime, layer));
        CrossFadeNow(animator, state, duration, offset, layer, fixedDuration);
    }

    /// <summary>
    /// Blends once a state has begun and reached an exit time; not if it never begins or is left before.
    /// </summary>
    public static IEnumerator<Wait> CrossFadeWhenInState(Animator? animator, StateId from, StateId to, float duration,
        float exitTime, float offset, int layer, float enterTimeoutSeconds, Func<bool>? shouldContinue,
        bool fixedDuration)
    {
        yield return Wait.For(WaitUntilState(animator, from, layer, enterTimeoutSeconds, shouldContinue));
        while (Continue(shouldContinue) && IsCurrentState(animator, from, layer))
        {
            if (ReachedExitTime(animator!.Current(layer), exitTime))
            {
                CrossFadeNow(animator, to, duration, offset, layer, fixedDuration);
                yield break;
            }

            yield return Wait.NextFrame();
        }
    }

    /// <summary>Waits until a layer is in a state, for so long at most.</summary>
    public static IEnumerator<Wait> WaitUntilState(
        Animator? animator, StateId state, int layer, float timeoutSeconds, Func<bool>? shouldContinue)
    {
        var left = timeoutSeconds;
        while (left > 0 && animator.IsAlive() && Continue(shouldContinue) && !IsCurrentState(animator, state, layer))
        {
            left -= Clock.Delta;
            yield return Wait.NextFrame();
        }
    }

    /// <summary>
    /// Waits until the layer's state, whichever it is, has reached an exit time; not at all for a negative one.
    /// </summary>
    public static IEnumerator<Wait> WaitForExitTime(Animator? animator, float exitTime, int layer)
    {
        while (animator.IsAlive() && !ReachedExitTime(animator.Current(layer), exitTime)) yield return Wait.NextFrame();
    }

    /// <summary>A condition's answer; yes when there is none.</summary>
    public static bool Continue(Func<bool>? shouldContinue) => shouldContinue?.Invoke() ?? true;

    // Nothing here calls what follows.

    /// <summary>The state that a layer is in; no state without an animator.</summary>
    public static StateId GetCurrentStateHash(Animator? animator, int layer) =>
        animator.IsAlive() ? animator.Current(layer).Id : default;

    /// <summary>The clip that a layer plays.</summary>
    public static string? GetCurrentClipName(Animator? animator, int layer) =>
        animator.IfAlive()?.Current(layer).Clip?.Name;
}

/// <summary>Waits out a pose of the whole body.</summary>
public static class AnimatorOneCycleWait
{
    /// <summary>
    /// Waits until a state has begun and been played once, or is left, or has failed to begin in time.
    /// </summary>
    public static IEnumerator<Wait> Wait(
        Animator? animator, StateId state, float enterTimeoutSeconds, Func<bool>? shouldContinue)
    {
        if (!animator.IsAlive()) yield break;
        yield return Engine.Wait.NextFrame();
        yield return Engine.Wait.For(
            AnimatorHelper.WaitUntilState(animator, state, 0, enterTimeoutSeconds, shouldContinue));
        while (AnimatorHelper.Continue(shouldContinue) && AnimatorHelper.IsCurrentState(animator, state, 0)
               && animator.Current().NormalizedTime < 1)
            yield return Engine.Wait.NextFrame();
    }
}
