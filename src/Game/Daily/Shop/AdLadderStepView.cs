using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>One step of the ladder: its circle on the bar, and the card of its gift.</summary>
public sealed class AdLadderStepView : Component
{
    [Child] Label bubble = null!;
    [Child] Element card = null!;
    [Child] Image rewardIcon = null!;
    [Child] Label amountText = null!;
    [Child] SceneObject ticked = null!;

    /// <summary>Shows a step, from 1, as it stands to the one that is next.</summary>
    public void Show(RewardSO reward, int step, int next)
    {
        var isDone = step < next;
        bubble.ShowAsStep(step, next);
        card.SetClass("claimed-prize", isDone);
        card.SetClass("next-gift", step == next);
        rewardIcon.Sprite = AdLadderRules.IconOf(reward);
        rewardIcon.SetClass("spent", isDone);
        amountText.Text = isDone ? "Claimed" : AdLadderRules.LabelOf(reward);
        amountText.SetClass("prize-name", isDone || reward.FirstCurrency is null);
        ticked.SetActive(isDone);
    }
}
