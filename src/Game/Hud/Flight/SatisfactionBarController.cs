using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Hud;

/// <summary>
/// The bar of the passengers' satisfaction, marked where the tip rises. What is lost shows red before it shrinks away.
/// </summary>
public sealed class SatisfactionBarController : Component
{
    const float LeastLoss = 0.0005f, Arrived = 0.001f;

    [Child] Image fillImage = null!;
    [Child] Image lossFillImage = null!;
    [Child] Element indicator = null!;
    [Child("Tips")] SceneObject signs = null!;

    /// <summary>The value that is shown.</summary>
    [Authored(Min = 0, Max = 1)] float currentSatisfaction = 0.5f;

    /// <summary>The indicator's anchor when the bar is empty.</summary>
    [Authored(Min = 0, Max = 1)] float indicatorStartOffset;

    /// <summary>The indicator's anchor when the bar is full.</summary>
    [Authored(Min = 0, Max = 1)] float indicatorEndOffset = 1;

    /// <summary>Whether the bar eases to a new value instead of jumping.</summary>
    [Authored] bool useAnimation = true;

    /// <summary>The share of the remaining way that it covers in a second.</summary>
    [Authored] float animationSpeed = 5;

    /// <summary>What marks a raise of the tip.</summary>
    [Authored] Template tipSign = null!;

    /// <summary>The icon of a tip that is reached.</summary>
    [Authored] Sprite belowThresholdIcon = null!;

    /// <summary>The icon of a tip that is still ahead.</summary>
    [Authored] Sprite aboveThresholdIcon = null!;

    /// <summary>The colour of the lost stretch.</summary>
    [Authored] Color lossFillColor = new(0.95f, 0.08f, 0.08f);

    /// <summary>Real seconds that the lost stretch stands still.</summary>
    [Authored] float lossFillHoldDuration = 0.25f;

    /// <summary>Real seconds in which it shrinks.</summary>
    [Authored] float lossFillShrinkDuration = 1.05f;

    /// <summary>Real seconds in which it then fades.</summary>
    [Authored] float lossFillFadeDuration = 0.5f;

    readonly List<SatisfactionLineVisual> lineVisuals = [];
    float? target;
    Tween? loss;

    /// <summary>The face that travels along the bar.</summary>
    public Element IndicatorTransform => indicator;

    /// <summary>Sets the value that the bar moves to; a drop shows red if that is allowed.</summary>
    public void SetSatisfaction(float value, bool allowLossEffect)
    {
        value = Maths.Clamp01(value);
        var from = Math.Max(currentSatisfaction, target ?? 0);
        if (allowLossEffect && value < from - LeastLoss) PlayLossEffect(from, value);
        target = value;
        if (!useAnimation) Show(value);
    }

    /// <summary>Jumps to a value, without showing any loss.</summary>
    public void SetSatisfactionInstant(float value)
    {
        target = Maths.Clamp01(value);
        Show(target.Value);
    }

    protected override void OnCreate()
    {
        lossFillImage.Object.SetActive(false);
        lineVisuals.ShowEach(FlightEndSummaryTracker.TipRaises, tipSign, signs, (line, raise) => line.Stand(raise));
        Show(currentSatisfaction);
    }

    /// <summary>The last bit of the way is jumped, or a value exactly on a step would never light it.</summary>
    protected override void Step()
    {
        if (target is not { } goal || goal == currentSatisfaction) return;
        var share = Math.Abs(goal - currentSatisfaction) > Arrived ? Maths.Clamp01(Clock.Delta * animationSpeed) : 1;
        Show(float.Lerp(currentSatisfaction, goal, share));
    }

    void Show(float amount)
    {
        fillImage.Amount = currentSatisfaction = amount;
        indicator.Anchor = indicator.Anchor with { X = float.Lerp(indicatorStartOffset, indicatorEndOffset, amount) };
        foreach (var line in lineVisuals)
        {
            var isReached = line.NormalizedValue <= amount;
            line.Light(isReached, isReached ? belowThresholdIcon : aboveThresholdIcon);
        }
    }

    void PlayLossEffect(float from, float to)
    {
        loss?.Kill();
        (lossFillImage.Amount, lossFillImage.Tint) = (from, lossFillColor);
        lossFillImage.Object.SetActive(true);
        loss = new Sequence(this)
            .Pause(lossFillHoldDuration)
            .Append(lossFillImage.TweenAmount(to, lossFillShrinkDuration).Eased(Ease.InOutQuad))
            .Append(lossFillImage.TweenTint(lossFillColor with { A = 0 }, lossFillFadeDuration).Eased(Ease.InQuad))
            .Unscaled()
            .OnComplete(() => lossFillImage.Object.SetActive(false));
    }
}

/// <summary>A line across the satisfaction bar, and the sign that hangs from it.</summary>
public sealed class SatisfactionLineVisual : Component
{
    [Child(".")] Element place = null!;
    [Child] Element sign = null!;
    [Child] Image iconImage = null!;
    [Child] Label factor = null!;

    /// <summary>How full the bar is when it is reached.</summary>
    public float NormalizedValue => place.Anchor.X;

    /// <summary>Takes the place of a raise of the tip.</summary>
    public void Stand(TipRaise raise)
    {
        place.Anchor = place.Anchor with { X = raise.Share };
        factor.Text = raise.Sign;
    }

    /// <summary>Shows whether it is reached.</summary>
    public void Light(bool isReached, Sprite icon)
    {
        sign.SetClass("tip-reached", isReached);
        iconImage.Sprite = icon;
    }
}
