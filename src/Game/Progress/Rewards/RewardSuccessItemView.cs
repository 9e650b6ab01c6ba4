using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>One chip of a reward on screen.</summary>
public sealed class RewardSuccessItemView : Component
{
    [Child] Image icon = null!;
    [Child] Label amountText = null!;

    /// <summary>Shows an entry, hiding the icon or the text that it lacks.</summary>
    public void Bind(RewardDisplayEntry entry)
    {
        icon.Sprite = entry.Icon;
        icon.Object.SetActive(entry.Icon is not null);
        amountText.Text = entry.Text;
        amountText.Object.SetActive(entry.Text.Length > 0);
    }
}
