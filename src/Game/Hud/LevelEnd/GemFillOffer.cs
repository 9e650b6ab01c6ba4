using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>The button that raises the tip to its best for gems, and the count of the gems at hand.</summary>
public sealed class GemFillOffer : LevelEndPart
{
    /// <summary>The price in gems.</summary>
    [Authored(Min = 0)] int gemCost = 50;

    /// <summary>Seconds in which the button pops in.</summary>
    [Authored(Min = 0)] float popDuration = 0.3f;

    /// <summary>Seconds in which bar, tip and total follow a purchase.</summary>
    [Authored(Min = 0)] float progressDuration = 0.35f;

    [Child] Button fillButton = null!;
    [Child] Label fillWords = null!;
    [Child] Label fillPrice = null!;
    [Child] SceneObject fillShine = null!;
    [Child] Label gemCount = null!;
    [Child] ScoreBar scoreBar = null!;
    [Child] TipAndTotal tipAndTotal = null!;
    [Child] CollectButtons collectButtons = null!;

    LevelEndSettlement Settlement => Screen.Settlement!;

    /// <summary>Brings the button in, unless the tip is at its best already. It works once it has arrived.</summary>
    public void PopIn()
    {
        if (Settlement.IsAtMaxTip)
            return;

        fillButton.Object.LocalScale = Vector3.Zero;
        fillButton.Object.SetActive(true);
        Count(0, 1, popDuration, scale => fillButton.Object.LocalScale = new Vector3(scale))
            .Eased(Ease.OutBack)
            .OnComplete(() => fillButton.Interactable = true)
            .OnComplete(ShowGems);
    }

    protected override void OnEnable()
    {
        fillWords.Text = $"Fill To {LevelEndSettlement.MaxTipMultiplier:0.#}X";
        fillPrice.Text = $"{gemCost}";
        fillButton.Clicked.Listen(WhileEnabled, Buy);
        EventManager.Subscribe<GemUpdated>(_ => ShowGems(), WhileEnabled);
        ShowGems();
    }

    void ShowGems()
    {
        var gems = DataManager.Instance.CurrentGem;
        gemCount.Text = $"{gems}";
        fillShine.SetActive(fillButton.Interactable && gems >= gemCost);
    }

    void Buy()
    {
        var formerMultiplier = Settlement.Snapshot.TipMultiplier;
        if (!Settlement.TryFillTip(gemCost))
        {
            IShop.ExplainMissingGems(fillWords.Text, gemCost - DataManager.Instance.CurrentGem);
            IShop.Current?.Open(Consts.StoreSources.LevelEnd);
            return;
        }

        fillButton.Object.SetActive(false);
        scoreBar.ClimbTo(ScoreBar.Top, progressDuration, Ease.OutCubic);
        tipAndTotal.Recount(formerMultiplier, progressDuration);
        collectButtons.ShowAmounts();
    }
}
