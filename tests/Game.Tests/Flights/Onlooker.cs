/*
 * Watches a flight in the cabin for states that a test player would get through but a person would
 * not understand. Each frame it checks that the last press changed the prompt. Twice a second it
 * also collects everything that is wrong, and logs an error once a wrong has lasted longer than
 * its patience. The dictionary carries the start of each wrong from look to look, with the wording
 * as its key.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Cleaning;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;

namespace Tests.Flights;

/// <summary>Logs as errors what would puzzle a person, though it stops no test player.</summary>
sealed class Onlooker(ScreenDriver screen)
{
    static Key[] Feet => [GameKeys.Forward, GameKeys.Left, GameKeys.Back, GameKeys.Right];

    /// <summary>
    /// Holds the unscaled time at which each wrong was first seen, or float.MaxValue once it has
    /// been logged.
    /// </summary>
    readonly Dictionary<string, float> wrongSince = [];
    float nextLook;
    Interactor? watched;
    (int Frame, object? Offer) press;

    static Interactor Hands => Interactor.Instance;

    static bool IsInCabin => Scenes.Active.Name == "Cabin" && Interactor.InstanceIfExists is not null
        && !World.Current.IsSuspended && !LoadingScreenUI.Instance.IsShown && LevelEndUI.Instance.Settlement is null;

    static bool IsPanelOpen => World.All<Modal>().Any(modal => modal.IsOpen);

    /// <summary>What the prompt promises.</summary>
    static object? Offer => Hands is { CanBeginHold: true, Current: { } target } && target.GetHint() is null
            ? (target, target.InteractionText, Hands.GetHeldObject(), Hands.Pushing)
            : null;

    /// <summary>
    /// The pattern with var only gives the inputs a name. Walking needs one of the four keys held,
    /// turning needs mouse movement, and a pressed pointer excuses both.
    /// </summary>
    static bool MovesUnasked => ObjectManager.Instance.FirstPersonController!.Inputs is var wish
        && !Input.Pointer.IsDown
        && (wish.Move != Vector2.Zero && !Feet.Any(Input.IsDown)
            || wish.Look != Vector2.Zero && Input.Look == Vector2.Zero);

    /// <summary>Call before every frame.</summary>
    public void Watch()
    {
        // This stands before the half-second gate because it compares neighbouring frames.
        WatchThePrompt();
        if (Clock.UnscaledTime < nextLook) return;
        nextLook = Clock.UnscaledTime + 0.5f;

        // Outside the cabin the list is empty, so all waiting starts afresh on return. Two wrongs
        // with the same wording share one clock.
        var wrongs = IsInCabin ? FindWrongs().DistinctBy(wrong => wrong.What).ToList() : [];
        foreach (var mended in wrongSince.Keys.Except(wrongs.Select(wrong => wrong.What)).ToList())
            wrongSince.Remove(mended);
        foreach (var (what, patience) in wrongs)
        {
            wrongSince.TryAdd(what, Clock.UnscaledTime);
            // A wrong with a patience of 2, first seen at 10.0, is logged at the first look from
            // 12.0 on.
            if (Clock.UnscaledTime < wrongSince[what] + patience) continue;
            Log.Error($"For {patience} s {what}, at {Body.Eyes.Position:0.0}: {string.Join(" · ", screen.Texts)}");
            // No time reaches this value, so the wrong stays quiet until it is mended and its
            // entry removed. If it returns, it is timed and logged anew.
            wrongSince[what] = float.MaxValue;
        }
    }

    /// <summary>A press on a prompt must change something. The hands pick their next target a frame after it.</summary>
    void WatchThePrompt()
    {
        if (!IsInCabin) return;
        // Remembering the instance keeps the handler from being added to it in every frame. The
        // handler notes the offer as it stands when the hands act.
        if (watched != Hands)
            (watched = Hands).OnActing += () => press = (Clock.Frame, Offer);
        // A press in frame 100 is judged in frame 101 alone. The offers are tuples and compare by
        // value, so a new target, text, held object or trolley counts as an effect, and so does an
        // offer that is gone.
        if (Clock.Frame == press.Frame + 1 && Offer is { } offer && offer.Equals(press.Offer))
            Log.Error($"The prompt offers '{Hands.Current!.GetInteractionText()}' for {Hands.Current}, in vain.");
    }

    IEnumerable<(string What, float Patience)> FindWrongs()
    {
        // Leaving here reports nothing at all, which also clears the wrongs that were being timed.
        if (Scenes.All.Any(scene => scene.Name.StartsWith("Cutscene"))) yield break;
        if (World.First<HostessBriefingSequenceController>() is { IsRunning: true }) yield break;
        if (Body.Eyes.Position is not { X: > -2 and < 2, Y: > 1 and < 1.9f, Z: > -13 and < 6 })
            yield return ("the player is outside the cabin", 1);
        if (!Input.IsCaptured && World.Current.HasFocus && !IsPanelOpen && SaveGameBridge.Data!.JoystickEnabled == 0)
            yield return ("the mouse is free with nothing to press", 1);
        if (MovesUnasked)
            yield return ("the player walks or turns unasked", 2);
        // An open panel excuses whatever follows, but not the three checks above.
        if (IsPanelOpen) yield break;

        var marked = World.All<BaseObject>().Where(thing => thing.IsActive && thing.IsMarked).ToList();
        // The name is part of the wording, so things with different names are timed apart.
        foreach (var thing in marked.Where(thing => !thing.IsInteractable()))
            yield return ($"{thing} is marked but of no use", 2);
        if (InputLocks.IsLocked(Controls.Eyes | Controls.Hands) && Clock.Scale > 0 && TutorialManager.Instance.IsIdle)
            yield return ("eyes or hands are locked", 9);
        if (!TutorialManager.Instance.IsIdle) yield break;

        if (!World.All<TaskUIItem>().Any(row => row.Element.IsShown) && !InputLocks.IsLocked(Controls.Feet))
            yield return ("no task shows", 10);

        // With the vacuum cleaner in hand, the dirt itself shows where to go.
        if (marked.Count == 0 && !InputLocks.IsLocked(Controls.Feet) && Hands.Pushing is not VacuumCleanerPushable)
            yield return ("nothing is marked", 40);
    }
}
