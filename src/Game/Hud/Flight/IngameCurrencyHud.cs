using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>The gem counter of a flight. It is hidden, except while something there can be bought with gems.</summary>
public sealed class IngameCurrencyHud : LocalSingleton<IngameCurrencyHud>
{
    /// <summary>The number of gems.</summary>
    [Authored] Label gemAmountText = null!;

    /// <summary>Shows and hides the counter.</summary>
    [Authored] Group canvasGroup = null!;

    [Child] Button addButton = null!;

    public void Show()
    {
        ShowAmount(DataManager.Instance.CurrentGem);
        canvasGroup.SetActive(true);
    }

    public void Hide() => canvasGroup.SetActive(false);

    public void OpenGemStore() => IShop.Current?.Open(Consts.StoreSources.IngameHud);

    protected override void OnCreate()
    {
        base.OnCreate();
        addButton.Clicked.Add(OpenGemStore);
        Hide();
    }

    // The mouse looks around in a flight, so the button has a key.
    protected override void Step()
    {
        if (Input.WasPressed(GameKeys.Shop) && addButton.IsUsable && Screens.TopModal is null)
            OpenGemStore();
    }

    protected override void OnEnable() =>
        EventManager.Subscribe<GemUpdated>(gems => ShowAmount(gems.CurrentGem), WhileEnabled);

    void ShowAmount(int gems) => gemAmountText.Text = $"{gems}";
}
