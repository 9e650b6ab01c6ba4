using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>The guide and the card with her words.</summary>
public sealed class StepCard : Component
{
    const float ClosedScale = 0.9f, DotSeconds = 0.35f;

    /// <summary>Seconds of its coming and going.</summary>
    [Authored(Min = 0.01)] float pnlStepCloseDuration = 0.2f;

    /// <summary>A mark for each step.</summary>
    [Authored] Template dotTemplate = null!;

    /// <summary>For a position, a sibling whose place it copies; without one it stands at that edge.</summary>
    [Authored] Dictionary<TutorialPanelPosition, Element> panelPositionBindings = [];

    [Child(".")] Element card = null!;
    [Child(".")] Group group = null!;
    [Child] Image helperHostess = null!;
    [Child] Label stepText = null!, titleText = null!, headerText = null!, descriptionText = null!, rewardText = null!;
    [Child] SceneObject steps = null!, tapContinue = null!, reward = null!;

    readonly List<Element> dots = [];
    Tween? fading;

    /// <summary>The picture of what the step pays.</summary>
    [Child] public Image RewardImage { get; init; } = null!;

    /// <summary>Whether it says how to go on without a deed.</summary>
    public bool InvitesTap { set => tapContinue.SetActive(value); }

    /// <summary>Shows a step, counted from 0 among so many.</summary>
    public void Show(TutorialStep step, int index, int count, string counterFormat, TutorialPanelPosition position)
    {
        stepText.Text = string.Format(counterFormat, index + 1, count);
        (headerText.Text, descriptionText.Text) = (step.Heading, step.Description);
        titleText.Text = step.Heading == step.Title ? "" : step.Title;
        helperHostess.Sprite = step.HostessSprite ?? helperHostess.Sprite;
        reward.SetActive(step.HasReward);
        RewardImage.Sprite = Sprite.Named(step.RewardType == TutorialRewardType.Coin ? "coin" : "jewel");
        rewardText.Text = $"+{step.RewardAmount}";
        dots.ShowEach(Enumerable.Range(0, count), dotTemplate, steps, (dot, number) => Light(dot, number, index));
        if (position != TutorialPanelPosition.Default) ApplyPanelPosition(position);
        Fade(from: 0, to: 1, Ease.OutBack);
    }

    /// <summary>Shrinks away.</summary>
    public void Close() => Fade(group.Alpha, to: 0, Ease.InBack);

    /// <summary>Is gone at once.</summary>
    public void Hide()
    {
        fading?.Kill();
        group.Alpha = 0;
    }

    static Vector2 AnchorOf(TutorialPanelPosition position) => position switch
    {
        TutorialPanelPosition.TopLeft => new(0, 0),
        TutorialPanelPosition.TopMiddle => new(0.5f, 0),
        TutorialPanelPosition.TopRight => new(1, 0),
        TutorialPanelPosition.MiddleLeft => new(0, 0.5f),
        TutorialPanelPosition.MiddleRight => new(1, 0.5f),
        TutorialPanelPosition.BottomLeft => new(0, 1),
        TutorialPanelPosition.BottomRight => new(1, 1),
        _ => new(0.5f, 1),
    };

    void ApplyPanelPosition(TutorialPanelPosition position) =>
        (card.Anchor, card.Pivot, card.Position) = panelPositionBindings.TryGetValue(position, out var layout)
            ? (layout.Anchor, layout.Pivot, layout.Position)
            : (AnchorOf(position), AnchorOf(position), Vector2.Zero);

    void Light(Element dot, int number, int current)
    {
        dot.SetClass("reached-step", number <= current);
        dot.SetClass("current-step", number == current);
        if (number != current) return;
        Tween.Value(this, 0f, 1f, DotSeconds, scale => dot.Object.LocalScale = new Vector3(scale))
            .Eased(Ease.OutBack).Unscaled();
    }

    void Fade(float from, float to, Ease ease)
    {
        fading?.Kill();
        fading = Tween.Value(this, from, to, pnlStepCloseDuration, share =>
        {
            group.Alpha = Maths.Clamp01(share);
            Object.LocalScale = new Vector3(float.Lerp(ClosedScale, 1, share));
        }).Eased(ease).Unscaled();
    }
}
