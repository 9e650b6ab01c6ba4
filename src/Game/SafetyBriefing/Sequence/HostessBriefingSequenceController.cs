using Engine.Timelines;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.PlayerBody;
using Sunmerra.Progress;

namespace Sunmerra.SafetyBriefing;

/// <summary>
/// Stages the safety briefing: puts the player's own body before the cabin, plays the variant whose turn it is, and
/// gives everything back afterwards.
/// </summary>
public sealed class HostessBriefingSequenceController : Component
{
    /// <summary>Seconds.</summary>
    [Authored(Min = 0)] float fadeToBlackDuration = 0.35f, fadeFromBlackDuration = 0.35f;

    /// <summary>The variants, which take turns from one briefing to the next.</summary>
    [Authored] List<TimelineQteConfig> timelineQteConfigs = [];

    /// <summary>Where the player stands; the walk point unless given.</summary>
    [Authored] SceneObject? briefingPlayerStartTransform;

    [Child(".")] PlayerBriefingDirectorRebinder directorRebinder = null!;
    [Child(".")] BriefingTargets targets = null!;

    PlayerModelSockets? modelSockets;
    int pendingQteTriggers;
    bool isCompletedBySignal;

    /// <summary>From the first fade until the player has everything back.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Plays a briefing, unless one is running. A cancellation gives the player back at once.</summary>
    public async Task RunSequenceAsync(CancellationToken token = default)
    {
        if (IsRunning || FindStage() is not var (player, view, pose)) return;
        using var lifetime = CancellationTokenSource.CreateLinkedTokenSource(token, Lifetime);
        using var sequence = new Scope();
        TakeOver(sequence);
        await FadeToBlack(lifetime.Token);
        using (var staged = new Scope())
        {
            NpcSpawner.InstanceIfExists?.SeatEverybodyAtOnce();
            PlacePlayer(player, staged);
            view.Visit(pose.Object, staged);
            await Perform(staged, lifetime.Token);
            await FadeToBlack(lifetime.Token);
        }
        IPlayerDisplay.Current?.FadeFromBlack(fadeFromBlackDuration);
        await Wait.RealSeconds(fadeFromBlackDuration, lifetime.Token);
    }

    /// <summary>Gives every director the timeline for a character.</summary>
    public void ApplyGender(EPlayerGender gender) =>
        timelineQteConfigs.ForEach(variant => variant.PlayableDirector.Timeline = variant.GetTimeline(gender));

    /// <summary>Says in which model the body and the props are.</summary>
    public void SetModelPropResolver(PlayerModelSockets sockets) => directorRebinder.Rebind(modelSockets = sockets);

    /// <summary>Called by the timelines whenever something is being shown.</summary>
    public void TriggerHostessBriefingQteStart() => EventManager.Trigger(Consts.EventNames.HostessBriefingQteStart);

    /// <summary>Called by the timelines at their end.</summary>
    public void TriggerHostessBriefingCompleted() => isCompletedBySignal = true;

    public override void Check(Problems problems) => problems.Require(
        timelineQteConfigs.Count > 0 && timelineQteConfigs.TrueForAll(variant => variant.QteSteps.Count > 0),
        nameof(timelineQteConfigs), "needs at least one variant, and each of them a step");

    static (FirstPersonController, QteCameraFollowTarget, QteCameraTarget)? FindStage()
    {
        var objects = ObjectManager.InstanceIfExists;
        if (objects?.FirstPersonController is not { } player) return Missing("player");
        if (objects.GetQteCameraTarget() is not { } pose) return Missing("registered QteCameraTarget");
        if (objects.GetQteCameraFollowTarget() is not { } view) return Missing("registered QteCameraFollowTarget");
        return (player, view, pose);

        static (FirstPersonController, QteCameraFollowTarget, QteCameraTarget)? Missing(string what)
        {
            Log.Error($"HostessBriefingSequenceController could not find {what}.");
            return null;
        }
    }

    static void Activate(SceneObject? thing, Scope scope)
    {
        thing?.SetActive(true);
        scope.Add(() => thing.IfAlive()?.SetActive(false));
    }

    void TakeOver(Scope sequence)
    {
        float speed = Clock.Scale;
        IsRunning = true;
        // The pointer too, and for all of it: a mouse that is freed for each target would never be where it was left.
        InputLocks.Hold(sequence, Controls.All);
        IPlayerDisplay.Current?.EnabledCrosshair(false);
        sequence.Add(() =>
        {
            (IsRunning, Clock.Scale) = (false, speed);
            IPlayerDisplay.Current?.EnabledCrosshair(true);
            IPlayerDisplay.Current?.FadeFromBlack(fadeFromBlackDuration);
        });
    }

    void PlacePlayer(FirstPersonController player, Scope staged)
    {
        var start = briefingPlayerStartTransform
            ?? ObjectManager.Instance.GetFirstOrDefaultObject<HostessBriefingWalkPointObject>()?.Object;
        if (start is not null) player.TeleportTo(start.Position with { Y = player.Object.Position.Y }, start.Rotation);
        player.SetCameraTargetLocalRotation(Quaternion.Identity);
        if (PlayerCharacterModelController.InstanceIfExists is { CurrentSockets: { } sockets } body)
        {
            SetModelPropResolver(sockets);
            ApplyGender(body.Gender);
        }
        Activate(player.CharacterModel, staged);
    }

    async Task Perform(Scope staged, CancellationToken token)
    {
        int turn = DataManager.Instance.GetSafetyBriefingTimelineIndex(timelineQteConfigs.Count);
        var variant = timelineQteConfigs[turn];
        var director = PrepareBriefing(variant, staged);
        await Wait.Frames(2, token);
        director.Play();
        IPlayerDisplay.Current?.FadeFromBlack(fadeFromBlackDuration);

        using var steps = targets.Begin(variant.QteSteps);
        while (true)
        {
            await Wait.Until(() => pendingQteTriggers > 0 || isCompletedBySignal || !director.IsPlaying, token);
            if (pendingQteTriggers == 0) break;
            pendingQteTriggers--;
            await targets.RunNext(token);
        }
        if (!isCompletedBySignal)
            Log.Warning(
                "HostessBriefingSequenceController PlayableDirector left Playing state before completion signal.");
        DataManager.Instance.AdvanceSafetyBriefingTimelineIndex(timelineQteConfigs.Count, turn);
        targets.MarkHandTutorialCompleted();
    }

    /// <summary>Sets the first frame's scene while the screen is black.</summary>
    Director PrepareBriefing(TimelineQteConfig variant, Scope staged)
    {
        (pendingQteTriggers, isCompletedBySignal) = (0, false);
        EventManager.Subscribe(Consts.EventNames.HostessBriefingQteStart, () => pendingQteTriggers++, staged);
        foreach (var thing in variant.ActivateBeforePlay) Activate(thing, staged);
        foreach (var prop in variant.ActivateModelProps) Activate(modelSockets?.ResolvePropRoot(prop), staged);

        var director = variant.PlayableDirector;
        Activate(director.Object, staged);
        staged.Add(director.Stop);
        director.Time = 0;
        director.Evaluate();
        return director;
    }

    async Task FadeToBlack(CancellationToken token)
    {
        IPlayerDisplay.Current?.FadeToBlack(fadeToBlackDuration);
        await Wait.RealSeconds(fadeToBlackDuration, token);
    }
}

/// <summary>Tells the briefing's directors which parts of a newly spawned model their tracks mean.</summary>
public sealed class PlayerBriefingDirectorRebinder : Component
{
    /// <summary>The part for each name that tracks use; her timelines and his use the same.</summary>
    [Authored] Dictionary<string, PlayerModelSocketId> entries = [];

    /// <summary>Binds all directors below it.</summary>
    public void Rebind(PlayerModelSockets sockets)
    {
        foreach (var director in Object.AllInChildren<Director>(includeInactive: true))
            foreach (var (name, socket) in entries)
                if (sockets.ResolveAnimator(socket) is { } part) director.Bind(name, part);
    }
}
