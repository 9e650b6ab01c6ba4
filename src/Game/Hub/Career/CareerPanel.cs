using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A plain list on the tablet in which the player buys and wears outfits.</summary>
public sealed class CareerPanel : Component
{
    /// <summary>Opens and closes the screen.</summary>
    [Authored] PanelOpenCloseAnimator panelAnimator = null!;

    /// <summary>One entry of the list.</summary>
    [Authored] Template rowPrefab = null!;

    /// <summary>What the buffs of outfits are called.</summary>
    [Authored] BuffTypeDisplaySO buffNames = null!;

    [Child] Label heading = null!;
    [Child] Label playerLevel = null!;
    [Child] ScrollView list = null!;

    readonly List<CareerRow> rows = [];

    /// <summary>Opens the list, at its top.</summary>
    public void Open()
    {
        heading.Text = "Wardrobe";
        playerLevel.Text = $"Level {DataManager.Instance.LevelNumber}";
        panelAnimator.Open();
        Refresh();
        list.Offset = 0;
    }

    void Refresh()
    {
        var offers = new CareerOffers(DataManager.Instance, buffNames).All().ToList();
        while (rows.Count < offers.Count)
            rows.Add(rowPrefab.Spawn<CareerRow>(list.Object));
        foreach (var (index, row) in rows.Index())
            row.Object.SetActive(index < offers.Count);
        foreach (var (row, offer) in rows.Zip(offers))
            row.Bind(offer, () => Take(offer));
    }

    void Take(CareerOffer offer)
    {
        if (offer.Deed?.Invoke() != true)
        {
            ToastManager.Show(ToastManager.ToastPreset.NotEnoughBudgetOrGems);
            return;
        }
        (offer.IsPurchase ? ESoundType.Purchase : ESoundType.Check).Play();
        Refresh();
    }
}
