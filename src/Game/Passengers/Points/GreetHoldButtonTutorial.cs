using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

/// <summary>
/// Teaches the first greeting and the first goodbye: the game stands still, and a hand taps, until the player presses.
/// </summary>
public sealed class GreetHoldButtonTutorial : Component
{
    static readonly Lesson[] Lessons =
    [
        new(EInteractionText.Greet, PassengerCheckpointKind.Boarding, "Greet Passengers",
            Consts.PlayerPrefKeys.Tutorials.GreetHoldButton),
        new(EInteractionText.Goodbye, PassengerCheckpointKind.Goodbye, "Say Goodbye",
            Consts.PlayerPrefKeys.Tutorials.GoodbyeHoldButton),
    ];

    /// <summary>Metres from the player within which a guest has left the row and faces her.</summary>
    const float Near = 2;

    const float SecondsBetweenChecks = 0.25f;

    const float TapSeconds = 0.4f;
    const float TapScale = 0.82f;

    /// <summary>The button that it points at.</summary>
    [Authored] HoldButton holdButton = null!;

    /// <summary>The hands that show what to press: one at the hold button, one at the crosshair.</summary>
    [Authored] List<SceneObject> hands = [];

    /// <summary>Seconds to wait for the saved data before doing without the tutorial.</summary>
    [Authored(Min = 0)] float readyTimeout = 10;

    List<Lesson> toTeach = [];
    Lesson? taught;
    NPCInteractable? pointedAt;
    Routine? offering;
    Scope? showing;

    /// <summary>Whether the tutorial is showing anywhere.</summary>
    public static bool IsShowing => World.First<GreetHoldButtonTutorial>() is { IsTutorialActive: true };

    /// <summary>Whether this one is showing.</summary>
    public bool IsTutorialActive => showing is not null;

    /// <summary>Starts it when the button first shows for a passenger who waits to be greeted.</summary>
    public void OnHoldButtonVisibilityChanged(BaseObject? target, bool visible)
    {
        offering?.Stop();
        offering = null;
        if (visible && toTeach.Count > 0 && target is NPCInteractable passenger) offering = Run(Offer(passenger));
    }

    /// <summary>Lets the game go on. Unless marked as completed, the tutorial comes again on the next flight.</summary>
    public void DismissTutorial(bool markCompleted)
    {
        showing?.Dispose();
        InputLocks.Release(this);
        if (markCompleted && taught is not null)
        {
            toTeach.Remove(taught);
            SaveGameBridge.MarkTutorialCompleted(taught.Key);
        }
        (showing, taught) = (null, null);
    }

    protected override void OnCreate() => hands.ForEach(hand => hand.SetActive(false));

    protected override void OnEnable()
    {
        holdButton.VisibilityChanged += OnHoldButtonVisibilityChanged;
        WhileEnabled.Add(() => holdButton.VisibilityChanged -= OnHoldButtonVisibilityChanged);
        Run(KeepGuestsInView());
    }

    protected override void OnStart()
    {
        Interactor.Instance.OnActing += Learn;
        WhileAlive.Add(() => Interactor.InstanceIfExists?.OnActing -= Learn);
    }

    protected override void OnDisable() => DismissTutorial(markCompleted: false);

    /// <summary>Whoever looks round for the door would miss the first guests before learning what to do.</summary>
    IEnumerator<Wait> KeepGuestsInView()
    {
        var deadline = Clock.UnscaledTime + readyTimeout;
        while (!SaveGameBridge.IsReady && Clock.UnscaledTime <= deadline) yield return Wait.NextFrame();
        if (!SaveGameBridge.IsReady) yield break;

        toTeach = [.. Lessons.Where(lesson => !SaveGameBridge.IsTutorialCompleted(lesson.Key))];
        while (toTeach.Count > 0)
        {
            if (toTeach.Exists(lesson => lesson.IsDue()))
            {
                ObjectManager.Instance.GetFirstOrDefaultObject<GreetPointObject>()?.RecallTheEyes();
                InputLocks.Take(this, Controls.Eyes);
            }
            else InputLocks.Release(this);
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
    }

    IEnumerator<Wait> Offer(NPCInteractable passenger)
    {
        var player = ObjectManager.Instance.FirstPersonController!;
        yield return Wait.Until(() => Ground.Distance(passenger.Object.Position, player.Object.Position) < Near);
        if (LessonFor(passenger) is not { } lesson) yield break;
        pointedAt = passenger;
        Show(lesson);
    }

    /// <summary>
    /// Whoever presses before the lesson needs none. In it the press is for the guest whom it points at, whatever the
    /// crosshair is on.
    /// </summary>
    void Learn()
    {
        if (IsTutorialActive) Interactor.Instance.SetTarget(pointedAt);
        if (Interactor.Instance.Current is NPCInteractable passenger) taught ??= LessonFor(passenger);
        DismissTutorial(markCompleted: true);
    }

    Lesson? LessonFor(NPCInteractable passenger) =>
        toTeach.Find(lesson => lesson.Offer == passenger.InteractionText && lesson.IsDue());

    void Show(Lesson lesson)
    {
        (taught, showing) = (lesson, new Scope());
        var speed = Clock.Scale > 0 ? Clock.Scale : 1;
        Clock.Scale = 0;
        showing.Add(() => Clock.Scale = speed);
        holdButton.IsPinned = true;
        showing.Add(() => holdButton.IsPinned = false);
        EventManager.Subscribe<TaskComplete>(ended =>
        {
            if (ended.TaskName == lesson.TaskName) DismissTutorial(markCompleted: false);
        }, showing);
        EventManager.Subscribe(Consts.EventNames.GameEnded, () => DismissTutorial(markCompleted: false), showing);
        IPlayerDisplay.Current?.SetGreetingTutorialVisible(true, lesson.Offer == EInteractionText.Goodbye);
        showing.Add(() => IPlayerDisplay.Current?.SetGreetingTutorialVisible(false));
        foreach (var hand in hands)
            Tap(hand, showing);
    }

    static void Tap(SceneObject hand, Scope scope)
    {
        hand.SetActive(true);
        hand.LocalScale = Vector3.One;
        var tapping = hand.TweenScale(TapScale, TapSeconds)
            .Eased(Ease.InOutSine).Looped(Tween.Forever, Looping.BackAndForth).Unscaled();
        scope.Add(() =>
        {
            tapping.Kill();
            hand.IfAlive()?.SetActive(false);
        });
    }

    /// <param name="Offer">What the passenger offers when it is time.</param>
    /// <param name="At">Where it is said.</param>
    /// <param name="TaskName">The task during which it is.</param>
    /// <param name="Key">Stored once it is known.</param>
    sealed record Lesson(EInteractionText Offer, PassengerCheckpointKind At, string TaskName, string Key)
    {
        public bool IsDue() =>
            PassengerAisleCheckpoint.Get(At) is { IsSessionActive: true }
            && TaskRunner.InstanceIfExists is { } runner
            && runner.GetActiveTaskList().Exists(task => task is GreetToPointTask && task.TaskName == TaskName);
    }
}
