using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The popup that shows what calendar, wheel or ladder have just given. It grants nothing.</summary>
public sealed class RewardPopUpController : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Label titleText = null!;
    [Child] Label rewardText = null!;
    [Child] Label noteText = null!;
    [Child] Button okButton = null!;
    [Child] Element showcase = null!;
    [Child] Image heroImage = null!;

    /// <summary>Raised by every <see cref="Hide"/>.</summary>
    public Signal OnClosed { get; } = new();

    public bool IsVisible => panelAnimator.IsOpen;

    /// <summary>Congratulates on a prize.</summary>
    public void Show(Prize prize)
    {
        Show("Congratulations!", prize.Text, prize.Icon, prize.Kind);
        noteText.Text = prize.Note;
        noteText.Object.SetActive(prize.Note.Length > 0);
    }

    /// <summary>Without an icon, the last one stays.</summary>
    public void Show(string title, string label, Sprite? icon, RewardDisplayType displayType)
    {
        (titleText.Text, rewardText.Text) = (title, label);
        noteText.Object.SetActive(false);
        heroImage.Sprite = icon ?? heroImage.Sprite;
        showcase.SetClass("outfit-showcase", displayType == RewardDisplayType.Outfit);
        showcase.SetClass("vip-showcase", displayType == RewardDisplayType.VipOutfit);
        ESoundType.MissionCompleted1.Play();
        panelAnimator.OpenInFront();
    }

    public void Hide()
    {
        panelAnimator.Close();
        OnClosed.Raise();
    }

    /// <summary>Hides it with the panel that it lies on, which would otherwise open with it the next time.</summary>
    public void HideAtOnce()
    {
        panelAnimator.CloseImmediate();
        OnClosed.Raise();
    }

    protected override void OnCreate() => okButton.Clicked.Add(Hide);
}
