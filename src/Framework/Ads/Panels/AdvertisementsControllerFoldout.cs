/*
 * Builds the test section for one ad format, wholly in the constructor. It looks up the controller
 * for T, puts buttons that call it in a sub-panel, and adds beneath them a log and a status view.
 * Each button writes its call to the log, and the callbacks handed to the controller write the
 * answers there. If there is no controller, the section holds just a label, and GetVisualElement
 * still returns it.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>One format's section: its controller's operations, what came back, and its providers.</summary>
public sealed class AdvertisementsControllerFoldout<T> : IGetVisualElement where T : IAdResult
{
    const string Placement = AdvertisementsService.DefaultPlacement;
    const float SuperfluousOpacity = 0.8f;

    readonly string name = typeof(T).GetAdUnitName();
    readonly IElementFactory factory;
    readonly ILogFoldout log;

    public AdvertisementsControllerFoldout(IElementFactory panel)
    {
        factory = panel.GetSubFactory(name);
        // Made before the buttons because their handlers write to it, but added to the panel after
        // them, so it stands below.
        log = factory.GetLogFoldout("Logs");
        if (Core.GetService<IAdvertisementsService>()?.GetAdUnitController<T>() is not { } controller)
        {
            Log.Error($"[{nameof(AdvertisementsControllerFoldout<>)}:{typeof(T).Name}] Controller was not returned");
            factory.AddLabel("No controller.");
            return;
        }

        AddButtons(controller);
        if (controller is IBannerController banners) AddBannerButtons(banners);
        factory.Add(log.GetVisualElement());
        factory.Add(new AdUnitControllerStatus<T>(factory, controller).GetVisualElement());

        // An ad can also be used up or arrive while the controller follows no provider, and so without an event.
        Retitle();
        panel.ExecuteEvery(Retitle, AdUnitControllerStatus<T>.StatusRefreshTime, onlyWhenExpanded: true);

        // The flag is read afresh at each call, so the title follows the controller and not the
        // time of building.
        void Retitle() => factory.Text = $"{name} {(controller.IsReady ? "Ready" : "")}";
    }

    static string RealtimeSinceStartup => $"(t={Clock.RealTime:F2}s)";

    public Element GetVisualElement() => factory.Content;

    void AddButtons(IAdUnitController<T> controller)
    {
        var row = factory.AddRow();
        AddCall(row, "Show()", $"Show(OnShowResult,\"{Placement}\");", () => controller.Show(OnShowResult, Placement));
        var prepare = AddCall(
            row, "Prepare()", $".Prepare(OnPrepare,\"{Placement}\");", () => controller.Prepare(OnPrepare, Placement));

        // With auto prepare on, the Prepare button is just dimmed and still works.
        var isAutomatic = AdvertisementsExtensions.ConfigNode.GetConfigForAdUnit<T>().autoPrepare;
        if (isAutomatic) prepare.Opacity = SuperfluousOpacity;
        factory.AddLabel($"Auto prepare: {(isAutomatic ? "Enabled" : "Disabled")}");
    }

    void AddBannerButtons(IBannerController banners)
    {
        var row = factory.AddRow("Hide:");
        AddCall(row, "Hide()", "Hide();", banners.Hide);
        AddCall(row, "Destroy()", "Destroy()", banners.Destroy);
    }

    /// <summary>
    /// Logs before it acts, so a callback that comes back during the call itself is still listed
    /// after the call that caused it.
    /// </summary>
    Button AddCall(IElementFactory row, string caption, string call, Action deed) => row.AddButton(caption, () =>
    {
        log.LogSent($"Called: {call}");
        deed();
    });

    void OnPrepare(bool isReady) =>
        log.LogIncoming($"PrepareResult Callback for {name} Ready : {isReady} {RealtimeSinceStartup}");

    /// <summary>
    /// A rewarded result also shows WasRewarded, which the test on the result's own type brings
    /// within reach, since T promises no more than IAdResult.
    /// </summary>
    void OnShowResult(T result) => log.LogIncoming(result is IRewardedAdResult rewarded
        ? $"ShowResult Callback: {name} WasRewarded:{rewarded.WasRewarded} Result: {result} {RealtimeSinceStartup}"
        : $"ShowResult Callback for {name} Result: {result} {RealtimeSinceStartup}");
}
