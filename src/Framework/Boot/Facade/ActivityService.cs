/*
 * Keeps the application in a busy period from the first Enter to the Exit that brings the count
 * back to zero, with a configured state and the activity window where the services for them exist.
 * Enter runs through EnterState and ShowWindow to FinishEntering; Exit runs through HideWindow and
 * LeaveState to CallExitCallback. While the state machine is not ready, the stage records what is
 * pending, and OnStateChanged takes it up at the next state change. Both paths share the count,
 * the stage and the stored callbacks, so the order in which these change matters.
 */
namespace Tervani;

/// <inheritdoc cref="IActivityService"/>
[RequiredServices]
[InitializeAfterServices(typeof(ILoggerConfiguratorService), typeof(IStateService), typeof(IUIService))]
public sealed class ActivityService : CoreService, IActivityService
{
    /// <summary>
    /// Counts nested entries: after Enter, Enter, Exit it stands at 1 and IsEntered is still true,
    /// so the window stays until the second Exit.
    /// </summary>
    readonly Semaphore entered = new();
    readonly Scope subscriptions = new();
    ActivityConfig config = new();
    Action<bool>? enterCallback, exitCallback;
    bool withTransition;
    /// <summary>
    /// True from the first Enter until FinishEntering. CancelWait needs it because the waiting
    /// stage also occurs after the state was lost, when the entry may already have been reported.
    /// </summary>
    bool isEntering;
    /// <summary>
    /// Moves only where there is a state service. Without one it remains Outside, so Exit goes to
    /// HideWindow and LeaveState has nothing to pop.
    /// </summary>
    Stage stage;

    /// <summary>Where the activity stands with the state machine.</summary>
    enum Stage { Outside, AwaitingStartup, AwaitingTransition, Pushed, InState, AwaitingExit }

    public bool IsEntered => entered.IsLocked;

    public void Enter(bool withTransition = false, Action<bool>? callback = null)
    {
        Log.Info("Activity Enter");
        entered.Raise();
        // Only the step from 0 to 1 does the work. A nested entry hears true at once, even if the
        // first is still waiting for the state or the window.
        if (entered.Value > 1)
        {
            Log.InfoFormat("Activity was already entered. Raising entered state to '{0}'", entered.Value);
            callback?.Invoke(true);
            return;
        }
        (enterCallback, this.withTransition, isEntering) = (callback, withTransition, true);
        if (Core.States is { } states) EnterState(states);
        else ShowWindow();
    }

    public void Exit(bool withTransition = false, Action<bool>? callback = null)
    {
        Log.Info("Activity Exit");
        (exitCallback, this.withTransition) = (callback, withTransition);
        // The callback has to be stored by now, because TryRelease answers false through it when
        // the count is already zero.
        if (!TryRelease()) return;
        if (IsEntered) Log.InfoFormat("Activity entered state released. Current entered state is '{0}'", entered.Value);
        else if (stage is Stage.AwaitingStartup or Stage.AwaitingTransition) CancelWait();
        else if (stage != Stage.InState && Core.States is { IsInTransition: true }) stage = Stage.AwaitingExit;
        else HideWindow();
    }

    protected override void Initialize()
    {
        config = Core.Config.GetConfigNode<ActivityConfig>(ActivityConfig.ConfigKey);
        if (Core.States is { } states)
        {
            // Held in a variable so that the removal gets the very delegate that was added; a
            // second lambda would not match it.
            Action changed = () => OnStateChanged(states);
            states.ActiveStateChanged += changed;
            subscriptions.Add(() => states.ActiveStateChanged -= changed);
        }
        if (Core.Plugins is { } plugins)
        {
            // Optional parameters keep Enter and Exit from converting to Action directly. These
            // calls use the same count, so a plug-in's period can lie within another.
            Action enter = () => Enter(), exit = () => Exit();
            plugins.ActivityEntered += enter;
            plugins.ActivityExited += exit;
            subscriptions.Add(() => plugins.ActivityEntered -= enter).Add(() => plugins.ActivityExited -= exit);
        }
    }

    protected override void Deinitialize() => subscriptions.Dispose();

    bool TryRelease()
    {
        try
        {
            entered.Release();
            return true;
        }
        catch (InvalidOperationException failure)
        {
            CallExitCallback(false);
            Log.ErrorFormat("Trying to exit Activity when it was not entered.\n {0}", failure.Message);
            return false;
        }
    }

    void CancelWait()
    {
        Log.Info(stage == Stage.AwaitingStartup
            ? "Exit Activity during state during state machine startup wait"
            : "Exit Activity during state transition wait");
        stage = Stage.Outside;
        if (isEntering) FinishEntering(false);
        CallExitCallback(true);
    }

    void EnterState(IStateService states)
    {
        if (states.IsShuttingDown)
        {
            Log.Warning("Activity attempting to enter activity state while state machine is shutting down. This is a "
                + "prohibited action.");
        }
        else if (!states.IsStarted) Await(Stage.AwaitingStartup, "Activity awaiting for state machine startup.");
        else if (states.IsInTransition)
            Await(Stage.AwaitingTransition, "Activity awaiting for end of state transition.");
        else if (string.IsNullOrEmpty(config.activityStateKey))
            Log.Error("Activity State in activity config is not configured. Check ActivityConfig.");
        else
        {
            // Set before the push, so that a change raised from within PushState already finds
            // Pushed and goes on to the window.
            stage = Stage.Pushed;
            states.PushState(config.activityStateKey);
        }
    }

    void Await(Stage wait, string reason)
    {
        Log.Info(reason);
        stage = wait;
    }

    /// <summary>
    /// A change that fits no case is ignored, such as another state becoming active while the stage
    /// is Pushed. After a wait, EnterState checks everything anew and may wait again.
    /// </summary>
    void OnStateChanged(IStateService states)
    {
        var isOwnState = states.ActiveState == config.activityStateKey;
        switch (stage)
        {
            case Stage.AwaitingStartup or Stage.AwaitingTransition: EnterState(states); break;
            case Stage.Pushed when isOwnState:
                stage = Stage.InState;
                ShowWindow();
                break;
            case Stage.InState when !isOwnState:
                // Another state has taken over while the activity is still entered. EnterState
                // pushes again at once if no transition runs; otherwise the next change does it.
                Await(Stage.AwaitingTransition, "ActivityState exited. It will be resumed once next state is loaded.");
                EnterState(states);
                break;
            case Stage.AwaitingExit:
                // The exit came during a transition. InState makes LeaveState pop the state that
                // has arrived; Outside leaves the stack alone.
                stage = isOwnState ? Stage.InState : Stage.Outside;
                HideWindow();
                break;
        }
    }

    void ShowWindow()
    {
        if (Core.UI?.ActivityWindow is not { IsShown: false } window)
        {
            Log.Info("Activity cannot show ActivityWindow. Reporting successful show anyways.");
            FinishEntering(true);
            return;
        }
        Log.Info("Activity show ActivityWindow");
        window.Show(withTransition, isShown =>
        {
            // Once Exit has brought the count to zero, a cancelled show is expected and only the
            // callback hears of it.
            if (!isShown && IsEntered)
                Log.Error("Something is interfering with ActivityWindow while Activity is using it. "
                    + "This should never happen!");
            FinishEntering(isShown);
        });
    }

    void HideWindow()
    {
        if (Core.UI?.ActivityWindow is not { IsShown: true } window)
        {
            Log.Info("Activity cannot hide ActivityWindow. Reporting successful hide anyways.");
            LeaveState(true);
            return;
        }
        Log.Info("Activity hide ActivityWindow");
        window.Hide(withTransition, LeaveState);
    }

    /// <summary>
    /// A cancelled hide still gives up the state; the false only travels on to the exit callback.
    /// </summary>
    void LeaveState(bool isHidden)
    {
        if (!isHidden)
        {
            Log.Info("Hide Activity Window Fail.");
            Log.Info("Leaving ActivityState on exit cancel");
        }
        (var wasInState, stage) = (stage == Stage.InState, Stage.Outside);
        // The stage is Outside before the pop, or OnStateChanged would take the change for a lost
        // state and push it again. The exit callback waits until the pop has finished.
        if (wasInState && Core.States is { } states) states.PopState(() => CallExitCallback(isHidden));
        else CallExitCallback(isHidden);
    }

    void FinishEntering(bool result)
    {
        Log.InfoFormat("Activity finish entering with result '{0}'", result);
        (var callback, enterCallback, isEntering) = (enterCallback, null, false);
        // The field is cleared before this call, so a callback that enters again keeps the new
        // callback it stores.
        callback?.Invoke(result);
    }

    void CallExitCallback(bool result)
    {
        Log.InfoFormat("Activity call exit callback with result '{0}'", result);
        (var callback, exitCallback) = (exitCallback, null);
        callback?.Invoke(result);
    }
}
