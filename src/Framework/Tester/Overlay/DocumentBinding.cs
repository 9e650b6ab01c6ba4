/*
 * Connects a freshly loaded document to the service and the stored preferences. Bind fills the
 * header, hooks up closing, restores the two sliders, places the console and then adds a foldout
 * per panel. Elements are found by name and may be absent: most steps are then skipped, but
 * without a toolbar neither console nor panels are made. Slider positions and the last opened
 * panel are kept under stored keys, so a new document comes up as the last one was left.
 */
using Engine.Interface;
using Tervani.Native;

namespace Tervani.Tester;

/// <summary>Brings a new document to life: header, sliders, the console and a foldout for each panel.</summary>
sealed class DocumentBinding(UIDocument document, TesterGUIService service)
{
    const string LayoutScaleKey = "TESTERGUI_LAYOUT", DPIKey = "TESTERGUI_DPI";
    const float DefaultLayout = 34, DefaultDPI = 160;

    static readonly (float Low, float High) LayoutScaleRange = (20, 80), DPIScaleRange = (30, 300);

    readonly TesterGUIConfigNode config = service.ConfigNode;
    readonly Element? toolbar = document.Find<Element>(UIObjectNames.ToolbarPanelName);
    readonly Element? output = document.Find<Element>(UIObjectNames.OutputPanelName);
    readonly StringParam lastExpanded = new("FoldoutPref", "");

    public void Bind()
    {
        const float grey = UIStyles.BaseBgLuma;
        var app = Phone.Facts;
        document.Find<Label>(UIObjectNames.AppHeaderLabel)?.Text =
            $"{app.ProductName} {app.AppVersion} \n{app.PackageId}  ";
        document.Find<Element>(UIObjectNames.Background)?.Fill =
            new Color(grey, grey, grey, config.displayConfiguration.backgroundOpacity);
        document.Find<Button>(UIObjectNames.CloseButtonName)?.Clicked.Add(service.Hide);
        if (config.launcherConfiguration.allowClosingWithBack)
            document.Root?.Get<Modal>()?.Escaped.Add(service.Hide);
        BindSlider(UIObjectNames.ConsolePosSliderName, new(LayoutScaleKey, DefaultLayout), LayoutScaleRange, Split);
        BindSlider(UIObjectNames.ScreenScaleSliderName, new(DPIKey, DefaultDPI), DPIScaleRange, Scale);

        if (toolbar is null)
            return;
        // Placed before the loop, as the console panel's foldout is handed to this view.
        var console = PlaceConsole();
        // Panels go into the toolbar's scroll view if it has one, else into the toolbar itself.
        var list = toolbar.Object.GetInChildren<ScrollView>() ?? toolbar;
        foreach (var panel in service.ToolFoldouts)
        {
            var foldout = AddPanel(panel, list);
            if (panel is ConsoleFoldout)
                console?.ConsoleFoldout = foldout;
        }
    }

    void BindSlider(string name, FloatParam stored, (float Low, float High) range, Action<float> apply)
    {
        if (document.Find<SliderField>(name) is not { } slider)
            return;
        // The range is set before the stored value, so that the value meets its final limits.
        slider.SetRange(range.Low, range.High);
        slider.SetWithoutNotice(stored.Value);
        // Setting the value without notice raises no change, so the starting value has to be
        // applied by hand.
        apply(slider.Value);
        // The assignment stores the value and passes it on in one go.
        slider.Changed += value => apply(stored.Value = value);
    }

    void Split(float percent)
    {
        // Both edges move to the same share of the width: 34 ends the toolbar at 0.34 and starts
        // the output there.
        toolbar?.AnchorMax = new(percent / 100, 1);
        output?.AnchorMin = new(percent / 100, 0);
        service.DisplayStatus($"Layout split {percent}");
    }

    void Scale(float dpi)
    {
        document.SetReferenceDpi(dpi);
        service.DisplayStatus($"Setting dpi: {dpi}");
    }

    ConsoleView? PlaceConsole()
    {
        if (output is null)
        {
            Log.Info($"[{nameof(TesterGUIService)}] No output element found.");
            return null;
        }
        var view = service.Console.PlaceIn(output);
        view.OffersAutoScroll = config.displayConfiguration.showAutoScrollOnMain;
        service.Console.IsVisible = config.console.showConsole;
        return view;
    }

    FoldoutElement AddPanel(ITesterGUIFoldout panel, Element list)
    {
        var factory = new FoldoutFactory(panel);
        var foldout = list.Add(factory.Foldout!);
        // Captured by the handler below, which makes it this panel's own record of whether its
        // content exists.
        bool isFilled = config.generalConfiguration.fillContentMoment == FillContentMoment.OnTesterGUIOpened;
        if (isFilled)
            PanelFilling.Fill(panel, factory);
        foldout.Changed += isOpen =>
        {
            if (!isOpen)
                return;
            // Written on opening only, so closing a panel does not forget it, and the one opened
            // last comes back.
            lastExpanded.Value = panel.Name;
            if (!isFilled)
                PanelFilling.Fill(panel, factory);
            // Set after filling, so that later openings reuse the content.
            isFilled = true;
        };
        // Comes after the handler is attached, so that a change raised by opening the remembered
        // panel can fill it.
        foldout.IsOpen = panel.Name == lastExpanded.Value;
        return foldout;
    }
}
