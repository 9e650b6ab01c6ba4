using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Hub;

/// <summary>What something to wear is paid with.</summary>
public enum CosmeticUnlockCurrency
{
    Coin = 0,
    Gem = 1,
}

/// <summary>A button that buys something to wear, with the price on it.</summary>
public sealed class CosmeticBuyButton : Component
{
    [Child] SceneObject goldIco = null!, gemIco = null!;
    [Child] Label amountText = null!;

    /// <summary>The button itself.</summary>
    [Child(".")] public Button BuyButton { get; init; } = null!;

    /// <summary>Writes the price.</summary>
    public void Configure(CosmeticUnlockCurrency currency, int price)
    {
        goldIco.SetActive(currency == CosmeticUnlockCurrency.Coin);
        gemIco.SetActive(currency == CosmeticUnlockCurrency.Gem);
        BuyButton.SetClass("gems", currency == CosmeticUnlockCurrency.Gem);
        amountText.Text = Money.Whole(Math.Max(price, 0));
    }

    public void SetVisible(bool isVisible) => BuyButton.Object.SetActive(isVisible);
}
