using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Hud;

/// <summary>
/// The panel of cabin announcements. Each time it opens the next one is due; making it ends the waiting task.
/// </summary>
public sealed class InterphoneUIManager : Component
{
    const float OpenCallerScale = 1.1f, PulseAlpha = 0.7f, PulseSeconds = 0.6f;

    /// <summary>One entry for each announcement, in the order of a flight.</summary>
    [Authored] List<InterphoneUIData> interphoneUIDataList = [];

    /// <summary>The style class of the caller button that is due.</summary>
    [Authored] string selectedClass = "go";

    /// <summary>Points at the caller button, the first time.</summary>
    [Child] SceneObject callerHand = null!;

    /// <summary>Points at the announcement, the first time.</summary>
    [Child] SceneObject announcerHand = null!;

    int targetIndex = -1;
    Tween? pulse;

    Group Panel => Object.Require<Group>();

    /// <summary>A flight with more announcements than entries repeats the last one.</summary>
    InterphoneUIData Target => interphoneUIDataList[Math.Clamp(targetIndex, 0, interphoneUIDataList.Count - 1)];

    /// <summary>The sound of the announcement at a place in the list.</summary>
    public static ESoundType FindSoundType(int index) => index switch
    {
        1 => ESoundType.Boarding,
        2 => ESoundType.TakeOff,
        3 => ESoundType.InFlight,
        4 => ESoundType.Landing,
        5 => ESoundType.EndFlight,
        _ => ESoundType.Preboarding,
    };

    public void ShowInterphoneUI()
    {
        if (Panel.Interactable) return;
        targetIndex++;
        Panel.SetActive(true);
        callerHand.SetActive(targetIndex == 0);
        announcerHand.SetActive(targetIndex == 0);
        Target.CallerButton.SetClass(selectedClass);
        Object.Require<Modal>().First = Target.CallerButton;
        pulse = Target.CallerButton.TweenTint(Color.White with { A = PulseAlpha }, PulseSeconds)
            .Looped(Tween.Forever, Looping.BackAndForth);
    }

    /// <summary>Opens the announcements of one entry and shuts those of the others.</summary>
    public void CallerButtonClicked(int index)
    {
        foreach (var (place, entry) in interphoneUIDataList.Index())
        {
            entry.AnnouncerParent.SetActive(place == index);
            entry.CallerButton.Object.LocalScale = new Vector3(place == index ? OpenCallerScale : 1);
            if (place == index && entry == Target) callerHand.SetActive(false);
        }
    }

    /// <summary>Closes the panel and makes the announcement that is due.</summary>
    public void HideInterphoneUI()
    {
        Dismiss();
        FindSoundType(interphoneUIDataList.IndexOf(Target)).Play();
        WaitUISelection.CompleteTask();
    }

    /// <summary>Closes the panel and hangs the handset up.</summary>
    public void Dismiss()
    {
        if (!Panel.Interactable) return;
        pulse?.Kill();
        Target.CallerButton.Tint = Color.White;
        Target.CallerButton.SetClass(selectedClass, false);
        announcerHand.SetActive(false);
        CallerButtonClicked(-1);
        Panel.SetActive(false);
        foreach (var phone in ObjectManager.Instance.GetObjectsOfType<PhoneObject>()) phone.ResetPosition();
    }

    public override void Check(Problems problems) =>
        problems.Require(interphoneUIDataList.Count > 0, nameof(interphoneUIDataList), "needs at least one entry");

    protected override void OnCreate()
    {
        foreach (var (index, entry) in interphoneUIDataList.Index())
        {
            entry.CallerButton.Clicked.Add(() => CallerButtonClicked(index));
            foreach (var announcer in entry.AnnouncerButtons) announcer.Clicked.Add(() => Announce(entry));
        }
    }

    void Announce(InterphoneUIData entry)
    {
        if (entry == Target) HideInterphoneUI();
        else ToastManager.Show($"Now it's time for: {Target.CallerButton.Text}", Sprite.Named("bullhorn"));
    }
}

/// <summary>One announcement of the interphone: the button that opens it, and those that make it.</summary>
[Authored]
public sealed class InterphoneUIData
{
    public Button CallerButton { get; set; } = null!;
    public SceneObject AnnouncerParent { get; set; } = null!;
    public List<Button> AnnouncerButtons { get; set; } = [];
}
