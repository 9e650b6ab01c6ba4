namespace Sunmerra.Cabin;

/// <summary>
/// Lights up every target, also those that the strategies leave dark, until something is taken. No scene here has one.
/// </summary>
public sealed class InteractableTargetFeedback : Component
{
    BaseObject? last;

    protected override void OnEnable()
    {
        var hands = Interactor.Instance;
        hands.OnTargetChanged += OnTargetChanged;
        hands.OnHoldingChanged += OnHoldingChanged;
        WhileEnabled.Add(() => hands.OnTargetChanged -= OnTargetChanged);
        WhileEnabled.Add(() => hands.OnHoldingChanged -= OnHoldingChanged);
    }

    void OnTargetChanged(BaseObject? target)
    {
        last?.SetHighlighted(false);
        (last = target)?.SetHighlighted(true);
    }

    void OnHoldingChanged(bool isHolding)
    {
        if (isHolding) last?.SetHighlighted(false);
    }
}
