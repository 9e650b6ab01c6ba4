using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>
/// The shop, which opens above any scene: a row of sections with the wheel first and the ladder second. A flight's
/// countdowns stand still between its "StoreOpened" and "StoreClosed".
/// </summary>
public sealed class StoreUIController : Component, IShop
{
    const int WheelSection = 0, LadderSection = 1;

    /// <summary>Every countdown to the next day.</summary>
    [Authored] List<Label> resetTimerTexts = [];

    /// <summary>Real seconds in which a section slides into view.</summary>
    [Authored(Min = 0)] float tabSnapDuration = 0.18f;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] Button backButton = null!;
    [Child] ScrollView sections = null!;
    [Child] AdLadderUIController ladderSection = null!;
    [Child] SceneObject wheelNotification = null!;
    [Child] SceneObject adLadderNotification = null!;
    [Child] Button wheelSpinBtn = null!;
    [Child] SceneObject wheelSpent = null!;

    readonly Scope whileOpen = new();
    Tween? snap;
    bool isOpen;

    static DailyWheelSystem Wheel => DailyWheelSystem.Instance;

    public void Open() => Open(Consts.StoreSources.Unknown);

    public void Open(string source)
    {
        // There it opens by itself, because of something too dear.
        var isMidOrder = source == Consts.StoreSources.PreFlightBriefing;
        backButton.Text = isMidOrder ? "Back to the Order" : "";
        backButton.SetClass("way-back", isMidOrder);
        panelAnimator.OpenInFront();
        SnapToLuckySpin();
        RegisterOpening(source);
    }

    public void Close() => panelAnimator.Close();

    public void SnapToLuckySpin() => SnapToSection(WheelSection);

    public void SnapToAdLadder() => SnapToSection(LadderSection);

    /// <summary>Slides a section as far to the left as it can go. It nods, for in a wide window nothing slides.</summary>
    public void SnapToSection(int index)
    {
        if (sections.Object.Children.ElementAtOrDefault(index)?.Get<Element>() is not { } section)
            return;
        sections.LayOutNow();
        var from = sections.Offset;
        sections.Offset += sections.ToLocal(section.ScreenRect.Min).X - sections.Style.Padding.Left;
        snap?.Kill();
        var to = sections.Offset;
        snap = Tween.Value(this, 0f, 1f, tabSnapDuration, Slide).Eased(Ease.Linear).Unscaled();
        Slide(0);
        if (panelAnimator.IsOpen)
            Nod(section.Object);

        void Slide(float share) => sections.Offset = float.Lerp(from, to, Maths.SmoothStep(share));
    }

    static void Nod(SceneObject section)
    {
        Tween.KillAll(section, complete: true);
        section.TweenPunchScale(new Vector3(0.02f), 0.3f, swings: 1).Unscaled();
    }

    protected override void OnCreate()
    {
        wheelSpinBtn.Clicked.Add(() => DailyWheelUI.Current?.Open());
        panelAnimator.Opened += () => RegisterOpening(Consts.StoreSources.Unknown);
        panelAnimator.Closing += whileOpen.Dispose;
        panelAnimator.Closing += ladderSection.CloseRewardPopup;
    }

    protected override void OnEnable() => Run(Ticking.EverySecond(Refresh));

    protected override void OnDisable() => whileOpen.Dispose();

    void RegisterOpening(string source)
    {
        if (isOpen)
            return;
        isOpen = true;
        whileOpen.Add(RegisterClosing);
        Wheel.OnAvailabilityChanged.Listen(whileOpen, Refresh);
        EventManager.Subscribe<DailyWheelSpinned>(_ => Refresh(), whileOpen);
        ladderSection.Changed.Listen(whileOpen, Refresh);
        ladderSection.InitializeForOpen(whileOpen);
        Wheel.RefreshServerTimeAsync().Forget();
        EventManager.Trigger(Consts.EventNames.StoreOpened);
        AnalyticsService.LogStoreOpened(source);
    }

    void RegisterClosing()
    {
        isOpen = false;
        EventManager.Trigger(Consts.EventNames.StoreClosed);
    }

    void Refresh()
    {
        wheelNotification.SetActive(Wheel.IsAvailable);
        wheelSpinBtn.Object.SetActive(Wheel.IsAvailable);
        wheelSpent.SetActive(!Wheel.IsAvailable);
        adLadderNotification.SetActive(AdLadderRules.WatchedCount < AdLadderRules.MaxStepCount);
        var countdown = DailyResetClock.FormatResetIn(Wheel.Time.TimeUntilNextReset);
        foreach (var text in resetTimerTexts)
            text.Text = countdown;
    }
}
