using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Hud;

/// <summary>
/// The route at the top of the screen: its two airports, and a plane that travels as the work gets done.
/// </summary>
public sealed class GamePlayFlightInfo : Component, IFlightProgressBar
{
    const float ProgressTweenDuration = 5;

    [Child] Image progressBar = null!;

    /// <summary>The plane; it shares its parent with the bar.</summary>
    [Child] Element middlePoint = null!;

    [Child] SceneObject preFlightPanel = null!;
    [Child] SceneObject servicePanel = null!;
    [Child] SceneObject landingPanel = null!;
    [Child] Label originText = null!;
    [Child] Label destinationText = null!;

    Tween? progressTween;

    /// <summary>The task with which the plane sets off.</summary>
    [Authored] public BaseTaskSo? ProgressStartTask { get; private set; }

    /// <summary>The task with which it arrives.</summary>
    [Authored] public BaseTaskSo? ProgressEndTask { get; private set; }

    protected override void OnEnable()
    {
        var tasks = TaskManager.Instance;
        tasks.ConfigureFlightProgressBounds(ProgressStartTask, ProgressEndTask);
        tasks.FlightProgressChanged += OnFlightProgressChanged;
        tasks.FlightProgressReset += OnFlightProgressReset;
        WhileEnabled.Add(() =>
        {
            tasks.FlightProgressChanged -= OnFlightProgressChanged;
            tasks.FlightProgressReset -= OnFlightProgressReset;
            progressTween?.Kill();
        });
        ApplyProgressVisual(tasks.GetFlightProgress());
    }

    protected override void OnStart()
    {
        EventManager.Subscribe<SectionStart>(OnSectionStart, WhileAlive);
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, RefreshRouteDisplay, WhileAlive);
        RefreshRouteDisplay();
    }

    void RefreshRouteDisplay()
    {
        var route = DataManager.Instance.GetCurrentFlightRoute();
        (originText.Text, destinationText.Text) = (route.OriginCode, route.DestinationCode);
    }

    void OnFlightProgressChanged(float progress)
    {
        progressTween?.Kill();
        progressTween = Tween.Value(this, progressBar.Amount, progress, ProgressTweenDuration, ApplyProgressVisual);
    }

    void OnFlightProgressReset()
    {
        progressTween?.Kill();
        ApplyProgressVisual(0);
    }

    /// <summary>With its pivot moving like its anchor, the plane's edges stay within the bar.</summary>
    void ApplyProgressVisual(float progress)
    {
        progressBar.Amount = progress;
        middlePoint.Anchor = middlePoint.Pivot = new Vector2(progressBar.Amount, 0.5f);
    }

    void OnSectionStart(SectionStart start)
    {
        if (start.Section is not (Section.PreBoarding or Section.InFlight or Section.Landing)) return;
        preFlightPanel.SetActive(start.Section == Section.PreBoarding);
        servicePanel.SetActive(start.Section == Section.InFlight);
        landingPanel.SetActive(start.Section == Section.Landing);
    }
}
