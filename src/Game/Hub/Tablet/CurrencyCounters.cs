using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The player's money and gems, in the corner of a hub screen.</summary>
public sealed class CurrencyCounters : Component
{
    /// <summary>How the numbers are written: "0" plainly, "N0" with thousands apart.</summary>
    [Authored] string format = "0";

    /// <summary>Whether cents are cut off, so that it never shows a price which the player cannot pay.</summary>
    [Authored] bool roundsDown;

    /// <summary>The number beside the gem.</summary>
    [Child] public Label GemText { get; init; } = null!;

    /// <summary>The number beside the coin.</summary>
    [Child] public Label MoneyText { get; init; } = null!;

    /// <summary>An amount to show in place of the real money, for as long as it is set.</summary>
    public int? HeldMoney
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<MoneyUpdated>(_ => Show(), WhileEnabled);
        EventManager.Subscribe<GemUpdated>(_ => Show(), WhileEnabled);
        Show();
    }

    void Show()
    {
        float money = DataManager.Instance.CurrentMoney;
        MoneyText.Text = (HeldMoney ?? (roundsDown ? (int)money : Maths.RoundToInt(money))).ToString(format);
        GemText.Text = DataManager.Instance.CurrentGem.ToString(format);
    }
}
