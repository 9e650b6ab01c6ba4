using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Hud;

/// <summary>
/// Names the section of the flight: in a banner when it begins, and above the task list for as long as it lasts.
/// </summary>
public sealed class TaskHeaderUI : Component
{
    const float FadeSeconds = 0.5f, BannerSeconds = 2;

    [Child("Banner")] Group canvasGroup = null!;
    [Child] Label headerText = null!;
    [Child] Image headerBackground = null!;
    [Child] SceneObject permanentHeader = null!;
    [Child] Label permanentHeaderText = null!;
    [Child] Image headerImage = null!;

    /// <summary>Stands above the list in place of the section's name during a tutorial.</summary>
    [Authored] string tutorialHeaderText = "TUTORIAL";

    readonly HashSet<string> announced = [];
    string sectionName = "";
    Sprite? sectionIcon;
    TutorialDefinition? tutorial;
    bool givesWay;

    /// <summary>Whether the latest section has yet to be seen in the banner.</summary>
    bool isBannerDue;

    bool IsBannerFree => tutorial is null && !givesWay;

    /// <summary>Keeps the banner back, or lets it come, for a lesson that has a panel of its own.</summary>
    public void GiveWay(bool isWanted)
    {
        givesWay = isWanted;
        RefreshBanner();
    }

    public void SetHeaderText(SectionStart section)
    {
        (sectionName, sectionIcon) = (section.SectionName, section.SectionIcon);
        ShowPermanentHeader();

        // A section that is only taken up again, as after the round of extras, is no news.
        if (!announced.Add(sectionName)) return;
        (headerText.Text, headerBackground.Sprite) = (sectionName, section.HeaderSprite);
        isBannerDue = true;
        if (IsBannerFree) ShowBanner();
    }

    protected override void OnStart()
    {
        EventManager.Subscribe<SectionStart>(SetHeaderText, WhileAlive);
        TutorialManager.Instance.PresentInTaskList(WhileAlive,
            started: SetTutorial, completed: () => SetTutorial(null));
        ShowPermanentHeader();
    }

    void SetTutorial(TutorialDefinition? definition)
    {
        tutorial = definition;
        ShowPermanentHeader();
        RefreshBanner();
    }

    void RefreshBanner()
    {
        if (!isBannerDue) return;
        if (IsBannerFree) ShowBanner();
        else HideBanner();
    }

    void ShowBanner()
    {
        HideBanner();
        canvasGroup.TweenAlpha(1, FadeSeconds).OnComplete(() =>
            canvasGroup.TweenAlpha(0, FadeSeconds).Delayed(BannerSeconds).OnComplete(() => isBannerDue = false));
    }

    // A banner that a lesson cuts short comes again after it: two voices at once are both lost.
    void HideBanner()
    {
        Tween.KillAll(canvasGroup);
        canvasGroup.Alpha = 0;
    }

    void ShowPermanentHeader()
    {
        permanentHeaderText.Text = tutorial is null ? sectionName : tutorialHeaderText;
        headerImage.Sprite = tutorial?.HeaderIcon ?? sectionIcon;
        headerImage.Object.SetActive(headerImage.Sprite is not null);
        permanentHeader.SetActive(permanentHeaderText.Text != "");
    }
}
