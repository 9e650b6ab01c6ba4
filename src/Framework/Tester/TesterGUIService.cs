/*
 * Runs the tester overlay as a service: at start it sets up the console, unless disabled, and
 * schedules a configuration check that may open the overlay. Show only asks the document handler
 * for a document; the overlay counts as visible once AttachToDocument has bound one, at least a
 * frame later. Hide reverses this, and both directions are recorded in the preferences unless Hide
 * is told otherwise. IsVisible decides whether Show, Hide and DisplayStatus do anything.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Owns the overlay's panels and console, opens and closes it, and remembers if it was left open.</summary>
[RequiredServices(typeof(IFrameHostService))]
public sealed class TesterGUIService : CoreService, ITesterGUIService
{
    readonly Scope running = new();
    List<ITesterGUIFoldout>? toolFoldouts;
    StatusDisplayer? statusDisplayHandler;

    public Action<bool>? OnVisibilityChanged { get; set; }

    public Action? Hidden { get; set; }

    public bool IsVisible { get; private set; }

    public TesterGUIConfigNode ConfigNode => field ??= TesterGUIConfigNode.Current;

    /// <summary>The console, which captures the log from this service's start on, open or not.</summary>
    public OutputPanel Console => field ??= new OutputPanel(ConfigNode.console, DisplayStatus);

    /// <summary>The panels in their order. They are made when first asked for.</summary>
    public IReadOnlyList<ITesterGUIFoldout> ToolFoldouts =>
        toolFoldouts ??= PanelFinder.CreateToolInstances(ConfigNode.enabledStatusConfiguration);

    /// <summary>For the overlay's own panels, which cannot exist without it.</summary>
    internal static TesterGUIService Running =>
        Core.GetService<TesterGUIService>() ?? throw new InvalidOperationException("There is no tester service.");

    /// <summary>
    /// Null when no such service is found, which turns the calls forwarded to it into no-ops.
    /// </summary>
    static FpsCounterService? FpsCounter => Core.GetService<FpsCounterService>();

    public void Show()
    {
        if (!IsVisible)
            TesterGUIDocumentHandler.ShowStatic();
    }

    public void Hide() => Hide(savePreference: true);

    public void Hide(bool savePreference)
    {
        if (!IsVisible)
            return;
        if (savePreference)
            RememberVisibility(false);
        (IsVisible, statusDisplayHandler) = (false, null);
        // The state is already cleared here, so a handler that calls Hide again returns at once.
        TesterGUIDocumentHandler.HideStatic();
        OnVisibilityChanged?.Invoke(false);
        Hidden?.Invoke();
        Workbench.Current.Sweep();
    }

    public void AttachToDocument(UIDocument document) => Open(document).Forget();

    public void DisplayStatus(string message)
    {
        if (IsVisible)
            statusDisplayHandler?.DisplayStatus(message);
    }

    public void ShowFPSCounter() => FpsCounter?.Show();

    public void HideFPSCounter() => FpsCounter?.Hide();

    public void PlaceFPSMarker(string description) => FpsCounter?.PlaceFPSMarker(description);

    public void SetFPSPosition(Rect area) => FpsCounter?.Area = area;

    protected override void Initialize()
    {
        if (!ConfigNode.generalConfiguration.disableTesterGUI)
            Console.Setup();
        AfterStart.Run(ShowIfAskedFor, running);
    }

    protected override void Deinitialize()
    {
        // Not saved, so that an overlay open at shutdown is still remembered as open.
        Hide(savePreference: false);
        // Needed besides Hide, which returns early while a document is shown but not yet bound.
        TesterGUIDocumentHandler.HideStatic();
        running.Dispose();
        // Reads the field, not the property, so that shutdown does not create panels nobody asked
        // for.
        foreach (var panel in toolFoldouts?.OfType<IStartOnTesterGUIServiceInitialize>() ?? [])
            Engine.Log.Guard(panel.OnDeinitialize);
        Console.Teardown();
    }

    static void RememberVisibility(bool isVisible)
    {
        Preferences.SetInt(TesterGUIConfigNode.VisibilityPrefsKey, isVisible ? 1 : 0);
        Preferences.Save();
    }

    async Task ShowIfAskedFor(CancellationToken token)
    {
        try
        {
            await ConfigNode.UpdateRemoteConfigAsync();
            // The service may have stopped while the configuration was loading, so the token is
            // checked after the wait.
            if (ConfigNode.ShouldShowOnStart && !token.IsCancellationRequested)
                Show();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[TesterGUI] Exception when getting remote configuration {failure}");
        }
    }

    async Task Open(UIDocument document)
    {
        await Wait.NextFrame(document.Root!.Lifetime);
        try
        {
            statusDisplayHandler = new StatusDisplayer(document);
            new DocumentBinding(document, this).Bind();
            // Set only once binding has succeeded: the catch below removes an unbound document,
            // while a failure in a later step leaves the overlay open.
            IsVisible = true;
            RememberVisibility(true);
            OnVisibilityChanged?.Invoke(true);
            // Shown only because IsVisible is already true; counting the foldouts creates them if
            // nothing has yet.
            DisplayStatus($"TesterGUI started with {ToolFoldouts.Count} foldouts.");
        }
        catch (Exception failure)
        {
            Log.Error($"[TesterGUI] Exception {failure}");

            // Half built, it would hold the pointer and the keys with no way to close it.
            if (!IsVisible)
                TesterGUIDocumentHandler.HideStatic();
        }
    }
}
