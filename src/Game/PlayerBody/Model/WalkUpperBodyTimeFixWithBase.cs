using Engine.Figures;

namespace Sunmerra.PlayerBody;

/// <summary>Keeps arms that walk on a layer of their own in step with the legs. No scene here has one.</summary>
public sealed class WalkUpperBodyTimeFixWithBase : Component
{
    /// <summary>The upper layer's walking states.</summary>
    [Authored] string[] states = [];

    /// <summary>The layer of the arms, and that of the legs.</summary>
    [Authored(Min = 0)] int layerIndex = 1, baseLayerIndex;

    /// <summary>The share of a stride by which the two may differ.</summary>
    [Authored(Min = 0, Max = 1)] float phaseTolerance = 0.05f;

    [Child(".")] Animator animator = null!;

    protected override void OnEnable()
    {
        animator.StateEntered += OnStateEntered;
        WhileEnabled.Add(() => animator.StateEntered -= OnStateEntered);
    }

    // Playing the state again enters it again, but then in step.
    void OnStateEntered(StateId state)
    {
        var arms = animator.Next(layerIndex) ?? animator.Current(layerIndex);
        if (arms.Id != state || !Array.Exists(states, walk => state == walk)) return;
        float legs = animator.Current(baseLayerIndex).NormalizedTime % 1;
        if (MathF.Abs(legs - arms.NormalizedTime % 1) > phaseTolerance) animator.Play(state, layerIndex, legs);
    }
}
