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

    /// <summary>Degrees by which a face may be turned from the player and still be seen.</summary>
    const float WidestFace = 40;

    /// <summary>Metres by which somebody's next steps are looked ahead.</summary>
    const float Stride = 0.1f;

    const float SecondsToStraighten = 0.3f;

    const float SecondsBetweenChecks = 0.25f;

    /// <summary>Seconds for which a lesson shows with nobody under the crosshair.</summary>
    const float SecondsWithoutGuest = 0.5f;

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
    Routine? offering;
    Scope? showing;
    float guestSeenAt;

    /// <summary>Whether the tutorial is showing anywhere.</summary>
    public static bool IsShowing => World.First<GreetHoldButtonTutorial>() is { IsTutorialActive: true };

    /// <summary>Whether this one is showing.</summary>
    public bool IsTutorialActive => showing is not null;

    bool IsBeingTurned =>
        InputLocks.Holders.Any(held => held.Key != this && held.Value.HasFlag(Controls.Eyes));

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
        showing = null;
        if (markCompleted && taught is not null)
            SaveGameBridge.MarkTutorialCompleted(taught.Key);
    }

    protected override void OnCreate() => hands.ForEach(hand => hand.SetActive(false));

    protected override void OnEnable()
    {
        holdButton.VisibilityChanged += OnHoldButtonVisibilityChanged;
        WhileEnabled.Add(() => holdButton.VisibilityChanged -= OnHoldButtonVisibilityChanged);
        Run(Arm());
    }

    protected override void OnDisable()
    {
        InputLocks.Release(this);
        DismissTutorial(markCompleted: false);
    }

    /// <summary>
    /// A guest may move from under the crosshair as the game stops. No key would ever let it go on, so the lesson waits for
    /// the next guest.
    /// </summary>
    protected override void Step()
    {
        if (showing is null) return;
        if (Interactor.Instance.Current is not null) guestSeenAt = Clock.UnscaledTime;
        if (Clock.UnscaledTime - guestSeenAt < SecondsWithoutGuest) return;
        toTeach.Add(taught!);
        DismissTutorial(markCompleted: false);
    }

    IEnumerator<Wait> Arm()
    {
        for (var deadline = Clock.UnscaledTime + readyTimeout; Clock.UnscaledTime <= deadline;)
        {
            if (SaveGameBridge.IsReady)
            {
                toTeach = [.. Lessons.Where(lesson => !SaveGameBridge.IsTutorialCompleted(lesson.Key))];
                Run(KeepGuestsInView());
                yield break;
            }
            yield return Wait.NextFrame();
        }
    }

    /// <summary>Whoever looks round for the door would miss the first guests before learning what to do.</summary>
    IEnumerator<Wait> KeepGuestsInView()
    {
        while (toTeach.Count > 0)
        {
            ForgetWhatIsKnown();
            if (toTeach.Exists(lesson => lesson.IsDue()))
            {
                if (!InputLocks.Holders.ContainsKey(this))
                    ObjectManager.Instance.GetFirstOrDefaultObject<GreetPointObject>()?.RecallTheEyes();
                InputLocks.Take(this, Controls.Eyes);
            }
            else InputLocks.Release(this);
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
        InputLocks.Release(this);
    }

    /// <summary>Whoever presses before the lesson needs none.</summary>
    void ForgetWhatIsKnown()
    {
        foreach (var known in toTeach.FindAll(lesson => lesson.IsDue() && lesson.IsKnown()))
        {
            toTeach.Remove(known);
            SaveGameBridge.MarkTutorialCompleted(known.Key);
        }
    }

    IEnumerator<Wait> Offer(NPCInteractable passenger)
    {
        // On arrival the player is still being turned towards the door. Whoever leaves a row is bent and looks aside.
        for (var seen = 0f; seen < SecondsToStraighten;)
        {
            yield return Wait.NextFrame();
            seen = IsBeingTurned || !IsComing(passenger.Passenger) ? 0 : seen + Clock.Delta;
        }
        if (toTeach.Find(lesson => lesson.Offer == passenger.InteractionText && lesson.IsDue()) is { } due) Show(due);
    }

    void Show(Lesson lesson)
    {
        toTeach.Remove(lesson);
        InputLocks.Release(this);
        (taught, showing, guestSeenAt) = (lesson, new Scope(), Clock.UnscaledTime);
        var speed = Clock.Scale > 0 ? Clock.Scale : 1;
        Clock.Scale = 0;
        showing.Add(() => Clock.Scale = speed);
        InputLocks.Hold(showing, Controls.Eyes);
        holdButton.IsPinned = true;
        showing.Add(() => holdButton.IsPinned = false);
        var interactor = Interactor.Instance;
        interactor.OnActing += Complete;
        showing.Add(() => interactor.OnActing -= Complete);
        EventManager.Subscribe<TaskComplete>(ended =>
        {
            if (ended.TaskName == lesson.TaskName)
                DismissTutorial(markCompleted: false);
        }, showing);

        IPlayerDisplay.Current?.SetGreetingTutorialVisible(true, lesson.Offer == EInteractionText.Goodbye);
        showing.Add(() => IPlayerDisplay.Current?.SetGreetingTutorialVisible(false));
        foreach (var hand in hands)
            Tap(hand, showing);
    }

    void Complete() => DismissTutorial(markCompleted: true);

    /// <summary>Whether somebody walks towards the player, and so shows a face.</summary>
    static bool IsComing(NpcPassenger passenger)
    {
        if (passenger.Agent.CurrentSpeed == 0 || ObjectManager.Instance.FirstPersonController is not { } player)
            return false;
        var place = passenger.Object.Position;
        return Maths.Angle(passenger.Agent.Ahead(Stride) - place, (player.Object.Position - place).Flat()) < WidestFace;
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

        public bool IsKnown() => NpcSpawner.Boarded.Any(guest => At == PassengerCheckpointKind.Goodbye
            ? guest.WasFarewelledThisBoarding
            : guest.WasGreetedThisBoarding);
    }
}
