using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cinematics;

/// <summary>Plays the take-off or the landing once the player is in the jump seat, and waits for its end.</summary>
public sealed class CutsceneTask : BaseTaskSo
{
    const float SeatingPatience = 6;
    const float PauseBeforeLoad = 0.1f;
    const float FadeSeconds = 0.5f;

    /// <summary>The landing instead of the take-off.</summary>
    [Authored] public bool Landing { get; init; }

    public override bool IsWork => false;

    public override bool EndsByItself => true;

    /// <summary>The cinematic has handed the player back. A late or repeated call does nothing.</summary>
    public static void CompleteTask() => AwaitedSignal<CutsceneTask>.Give();

    /// <summary>Stands the player up in the cabin, and fades the picture back in.</summary>
    public static void GiveThePlayerBack(float fadeSeconds)
    {
        TakeOffSeat.CancelActiveSeatingSequences();
        ObjectManager.Instance.FirstPersonController?.RestoreStandingAfterCutscene();
        EventManager.Trigger(new CutsceneAction(Started: false));
        IPlayerDisplay.Current?.FadeFromBlack(fadeSeconds);
    }

    /// <summary>Only the cinematic gives the player back, so it is skipped and not dropped.</summary>
    public override void ForceComplete() => World.First<TimelineListener>()?.Skip();

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var latest = Clock.Time + SeatingPatience;
        await Wait.Until(() => TakeOffSeat.PlayerSeatedForCutscene || Clock.Time > latest, runner.FlowLifetime);

        using var run = BeginRun();
        EventManager.Trigger(new CutsceneAction(Started: true));
        await Wait.Seconds(PauseBeforeLoad, runner.FlowLifetime);
        AwaitedSignal<CutsceneTask>.Completes(run);

        // A cinematic that fails to load, or is taken away before its end, will never report.
        var isThere = await SceneLoadManager.Instance.LoadCutsceneScene(Landing);
        Scenes.Unloaded += OnUnloaded;
        run.Scope.Add(() => Scenes.Unloaded -= OnUnloaded);
        await Wait.Until(() => run.IsCompleted || !isThere, runner.FlowLifetime);
        if (!run.IsCompleted) GiveThePlayerBack(FadeSeconds);

        void OnUnloaded(Scene scene) => isThere = false;
    }
}
