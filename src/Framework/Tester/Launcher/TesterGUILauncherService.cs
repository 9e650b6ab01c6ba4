/*
 * Waits for the remote configuration, then listens on each frame for the toggle key or the corner
 * gesture and shows the overlay. Initialize starts the wait, Start decides whether to listen, and
 * Watch hooks OnUpdate to the frame host. The running scope holds what undoes this, and
 * Deinitialize disposes of it.
 */
using Engine.Interface;

namespace Tervani.Tester;

/// <summary>Opens the overlay by a gesture, and also by a key, since a captured mouse reaches no corner.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IFrameHostService), typeof(ITesterGUIService))]
public sealed class TesterGUILauncherService : CoreService
{
    const Key ToggleKey = Key.F1;
    const int ShortestSequence = 3;

    readonly Scope running = new();
    CornerGesture? gesture;

    /// <summary>Whether it listens. It begins to once the remote switch has been read, unless that forbids.</summary>
    public bool IsWatching => gesture is not null;

    static ITesterGUIService? Overlay => Core.GetService<ITesterGUIService>();

    public void ShowTesterGUI() => Overlay?.Show();

    public void HideTesterGUI() => Overlay?.Hide();

    public void ToggleTesterGUI()
    {
        if (TesterGUIDocumentHandler.IsVisible)
            HideTesterGUI();
        else
            ShowTesterGUI();
    }

    protected override void Initialize() => AfterStart.Run(Start, running);

    protected override void Deinitialize() => running.Dispose();

    async Task Start(CancellationToken token)
    {
        try
        {
            var config = TesterGUIConfigNode.Current;
            await config.UpdateRemoteConfigAsync();
            // Read only after the update above, so that a remote switch counts. The token is
            // tested as well, since the service may have ended during the wait.
            if (config.generalConfiguration.disableTesterGUI || token.IsCancellationRequested)
                return;
            // A missing sequence or one under three corners leaves the frame event unhooked, so
            // the key does not work either.
            if (config.launcherConfiguration.sequence is not { Count: >= ShortestSequence })
                Log.Info($"[{nameof(TesterGUILauncherService)}] Not starting, sequence too short");
            else
                Watch(Core.FrameHost!, config.launcherConfiguration);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[TesterGUI] Failed to initialize launcher service: {failure}");
        }
    }

    void Watch(IFrameHostService host, LauncherConfiguration configuration)
    {
        gesture = new CornerGesture(configuration);
        host.FrameUpdate += OnUpdate;
        // Registered together with the subscription, so that ending the scope unhooks the handler
        // and turns IsWatching false again.
        running.Add(() => host.FrameUpdate -= OnUpdate).Add(() => gesture = null);
    }

    void OnUpdate()
    {
        var pointer = Input.Pointer;
        // The key comes first and toggles, while the gesture only opens. A new press clears the
        // progress of the one before, and its first point is tracked from the next frame on.
        if (Input.Take(ToggleKey))
            ToggleTesterGUI();
        else if (pointer.Phase == PointerPhase.Began)
            gesture!.ResetTracking();
        else if (pointer.IsDown && gesture!.TrackTouch(pointer.Position / Screens.Size))
            ShowTesterGUI();
    }
}
