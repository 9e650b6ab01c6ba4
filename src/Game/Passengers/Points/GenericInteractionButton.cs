using Engine.Interface;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// A plain button that names the action at the crosshair and does it, as long as the hands are empty. No scene
/// here has one.
/// </summary>
public sealed class GenericInteractionButton : Component
{
    /// <summary>What is pressed; its text names the action.</summary>
    [Authored] Button button = null!;

    /// <summary>What is shown and hidden.</summary>
    [Authored] Group canvasGroup = null!;

    /// <summary>Goes through the hands, so that they know of an item that is taken.</summary>
    public void OnPressed() => Interactor.Instance.BeginHold();

    protected override void OnCreate() => button.Clicked.Add(OnPressed);

    protected override void OnEnable()
    {
        var hands = Interactor.Instance;
        hands.OnTargetChanged += OnTargetChanged;
        hands.OnHoldingChanged += OnHoldingChanged;
        WhileEnabled.Add(() =>
        {
            hands.OnTargetChanged -= OnTargetChanged;
            hands.OnHoldingChanged -= OnHoldingChanged;
        });
        Refresh(hands.Current, hands.IsHolding);
    }

    void OnTargetChanged(BaseObject? target) => Refresh(target, Interactor.Instance.IsHolding);

    void OnHoldingChanged(bool isHolding) => Refresh(Interactor.Instance.Current, isHolding);

    void Refresh(BaseObject? target, bool isHolding)
    {
        canvasGroup.SetActive(target is not null && !isHolding);
        if (target is not null)
            button.Text = target.GetInteractionText();
    }
}
