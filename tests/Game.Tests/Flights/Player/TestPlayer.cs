using System.Runtime.CompilerServices;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Hud;

namespace Tests.Flights;

/// <summary>
/// Plays the game with keys and mouse alone, by what it shows: task rows, markers, bubbles, prompts and buttons. It
/// never calls the game and knows no flow, so it gets stuck wherever a newcomer would not know what to do. Here are
/// its walking, aiming and patience; what it knows of a feature is a <see cref="Skill"/> or a <see cref="Handling"/>.
/// </summary>
sealed class TestPlayer
{
    /// <summary>Seconds that a flight may go without any task beginning, ending or counting up.</summary>
    public const float Patience = 75;

    const float ReactionSeconds = 0.35f;

    /// <summary>A skill that waits or presses in its deed must not interrupt itself.</summary>
    readonly HashSet<Skill> acting = [];

    readonly HashSet<string> pictured = [];
    string rows = "";
    float rowsSince;

    public TestPlayer(GameHost game)
    {
        (Game, Screen, Desk) = (game, new ScreenDriver(game), new Desk(game));
        Body = new Body(Desk);
        Repertoire = new Repertoire(this);
    }

    /// <summary>The title of the newest row of the task list.</summary>
    public static string Task =>
        World.All<TaskUIItem>().LastOrDefault(row => row.Element.IsShown)?.TaskData.TaskName ?? "";

    public GameHost Game { get; }

    public ScreenDriver Screen { get; }

    public Desk Desk { get; }

    public Body Body { get; }

    public Repertoire Repertoire { get; }

    /// <summary>Whether it has found nothing to do in a flight.</summary>
    public bool IsIdle { get; private set; }

    static Interactor Hands => Interactor.Instance;

    static bool IsLoading => LoadingScreenUI.InstanceIfExists is not { IsShown: false };

    /// <summary>The key that a prompt shows; a prompt without one only explains what is missing.</summary>
    Key? PromptedKey => KeyOf("Prompts/Hold/KeyName") ?? KeyOf("Prompts/Release/KeyName");

    /// <summary>Works until the flight's summary shows, and insists that no task is left hanging.</summary>
    public void Fly()
    {
        FlyUntil(() => LevelEndUI.InstanceIfExists?.Settlement is not null);
        Assert.Equal((0, 0), (TaskRunner.Instance.GetActiveTasks(), TaskRunner.Instance.GetPendingTasks()));
    }

    public void FlyUntil(Func<bool> isEnough)
    {
        WaitUntil(() => Scenes.Active.Name is "Cabin" or "Airport" && !IsLoading, seconds: 30);
        rowsSince = Clock.UnscaledTime;
        PictureOnce($"flight {Game.Data.SceneLevel}");
        while (!isEnough())
        {
            InsistOnProgress();
            if (Try(Occasion.Interruption)) continue;
            if (IsLoading) Pause();
            else if (!Try(Occasion.Work) && !TryAttend()) Idle();
        }
    }

    /// <summary>Stands by until something holds, and meanwhile deals with whatever interrupts.</summary>
    public void WaitUntil(Func<bool> condition, float seconds = 10,
        [CallerArgumentExpression(nameof(condition))] string text = "")
    {
        var giveUpAt = Clock.UnscaledTime + Patience;
        do Game.RunUntil(() => condition() || SkillFor(Occasion.Interruption) is not null, seconds, text);
        while (!condition() && Try(Occasion.Interruption) && Clock.UnscaledTime < giveUpAt);
        Game.RunUntil(condition, seconds: 0, text);
    }

    /// <summary>What asks for attention and is dealt with soonest, or what has to be fetched for it.</summary>
    public BaseObject? ChooseTarget()
    {
        // A lesson that stops time holds the eyes on what it is about.
        if (Clock.Scale == 0) return Hands.Current;

        var nearest = World.All<BaseObject>().Where(thing => Repertoire.HandlingOf(thing).CallsForAttention(thing))
            .MinBy(thing => Repertoire.HandlingOf(thing).WayTo(thing));
        return nearest is null ? null : Repertoire.HandlingOf(nearest).FirstStop(nearest);
    }

    /// <summary>Walks up to something, aims at it and uses it; false if that took over five seconds.</summary>
    /// <param name="target">Any thing, marked or not.</param>
    /// <param name="isStillWanted">Asked on the way; without it, the target is never given up.</param>
    public bool Attend(BaseObject target, Func<bool>? isStillWanted = null)
    {
        var (task, handling) = (Task, Repertoire.HandlingOf(target));
        var isWalkedInto = handling.IsWalkedInto(target);
        var hiddenFrames = 0;
        for (var frame = 0; frame < 300 && hiddenFrames < 60 && target.IsAlive(); frame++)
        {
            if (frame % 6 == 0 && isStillWanted?.Invoke() == false) break;
            var point = handling.AimPoint(target);
            var isAtHand = InputLocks.IsLocked(Controls.Feet) || handling.IsAtHand(target);
            var isNear = !isWalkedInto && (isAtHand || Body.Reaches(point, closer: frame > 200, handling.ReachAlongTheAisle)
                && (frame > 120 || Body.SeesPlainly(point, handling.ViewAlongTheAisle)));
            var isAimed = MakeFor(point, isNear, isWalkedInto);
            Game.Step();
            if (isWalkedInto && frame == 25) PictureOnce(task);
            var isReady = handling.IsTakenAtAGlance
                || (handling.IsSomebody ? isAimed || frame > 15 : isAimed && (isNear || frame > 120));
            if (isWalkedInto || !isReady || !IsOffered(target, handling))
            {
                if (isReady && handling.IsHidden(target)) hiddenFrames++;
                continue;
            }
            handling.Use(target);
            return true;
        }
        if (handling.IsSomebody && target.IsAlive() && isStillWanted?.Invoke() != false) StepInFrontOf(target);
        Pause();
        return false;
    }

    /// <summary>Presses the key that the prompt shows, and keeps it down for as long as a ring asks for that.</summary>
    /// <param name="moment">The name of its picture.</param>
    /// <param name="looksOn">Whether the eyes go on to what is next while the hand finishes.</param>
    public void ObeyThePrompt(string moment, bool looksOn = false)
    {
        var key = PromptedKey;
        Body.Stand();
        Game.Run(ReactionSeconds / 2);
        PictureOnce(moment);
        if ((PromptedKey ?? key) is not { } prompted) return;
        if (Screen.IsShown("HoldRing")) KeepDown(prompted, moment);
        else Desk.Tap(prompted);
        for (var until = Clock.UnscaledTime + ReactionSeconds; Clock.UnscaledTime < until; Game.Step())
            if (looksOn && ChooseTarget() is { } next) Body.TurnTowards(Repertoire.HandlingOf(next).AimPoint(next));
    }

    /// <summary>Keeps the eyes on something for a while.</summary>
    public void Watch(Vector3 point, float seconds)
    {
        for (var until = Clock.UnscaledTime + seconds; Clock.UnscaledTime < until; Game.Step()) Body.TurnTowards(point);
    }

    /// <summary>The first time that something happens, a person stays to see it, until the next task calls.</summary>
    public void LingerOnce(string moment, Vector3 point, float seconds)
    {
        if (pictured.Contains(moment)) return;
        var (task, until) = (Task, Clock.UnscaledTime + seconds);
        for (; Clock.UnscaledTime < until && (Task == task || Task == ""); Game.Step()) Body.TurnTowards(point);
        PictureOnce(moment);
    }

    public void PictureOnce(string moment)
    {
        if (pictured.Add(moment)) Desk.Picture(moment);
    }

    /// <summary>Whether a text on the screen begins so.</summary>
    public bool Reads(string words) => Screen.Texts.Any(text => text.StartsWith(words, StringComparison.Ordinal));

    /// <summary>The key that a label names, while it shows.</summary>
    public Key? KeyOf(string label) => Screen.IsShown(label) ? Enum.Parse<Key>(Screen.Read(label)) : null;

    public IEnumerable<Button> Pressable(string path) => Screen.FindAll<Button>(path).Where(Screen.CanPress);

    /// <summary>Waits until a button at this path can be pressed, and clicks it.</summary>
    public void Press(string path)
    {
        WaitUntil(() => Pressable(path).Any(), text: $"{path} can be pressed");
        Press(Pressable(path).First());
    }

    public void Press(Element element)
    {
        Desk.Click(element);
        Game.Run(0.6f);
    }

    Skill? SkillFor(Occasion occasion) =>
        Screen.AtAGlance(() => Repertoire.SkillFor(occasion)) is { } skill && !acting.Contains(skill) ? skill : null;

    bool Try(Occasion occasion)
    {
        if (SkillFor(occasion) is not { } skill) return false;
        acting.Add(skill);
        var frame = Clock.Frame;
        using (new Scope().Add(() => acting.Remove(skill))) skill.Act();
        if (Clock.Frame == frame) Game.Step();
        return true;
    }

    bool TryAttend()
    {
        if (InputLocks.IsLocked(Controls.Hands)) return false;
        if (ChooseTarget() is not { } target)
        {
            // A lesson may go on asking for its key though nothing is under the crosshair any more.
            if (Clock.Scale > 0 || PromptedKey is null) return false;
            ObeyThePrompt(Task);
            return true;
        }
        Attend(target, isStillWanted: () => ChooseTarget() == target && SkillFor(Occasion.Work) is null);
        return true;
    }

    void Idle()
    {
        if (Clock.UnscaledTime > rowsSince + 3 && Task != "") PictureOnce(Task);
        IsIdle = true;
        if (!Try(Occasion.Leisure)) Pause();
        IsIdle = false;
    }

    void Pause()
    {
        Body.Stand();
        Game.Step();
    }

    /// <summary>One frame's walking and turning; true once the eyes rest where they should.</summary>
    bool MakeFor(Vector3 point, bool isNear, bool isWalkedInto)
    {
        var stop = Body.NextStop(point);
        if (isNear || !Body.Faces(stop) && Hands.Pushing is null) Body.Stand();
        else Body.WalkTowards(stop);
        return Body.TurnTowards(isNear || stop == point && !isWalkedInto ? point : Body.Ahead(stop));
    }

    // From beside a row, a child at the window is hidden by the grown-ups; from ahead of it, every face shows.
    void StepInFrontOf(BaseObject target)
    {
        var stand = new Vector3(0, 0, target.Object.Position.Z + 0.8f);
        for (var frame = 0; frame < 60 && Ground.Distance(Body.Eyes.Position, stand) > 0.15f; frame++)
        {
            Body.WalkTowards(stand);
            Game.Step();
        }
        Body.Stand();
    }

    void KeepDown(Key key, string moment)
    {
        Desk.Hold(key);
        if (!Game.TryRunUntil(IsOver, seconds: 1)) PictureOnce($"{moment} held");
        Game.TryRunUntil(IsOver, seconds: 10);
        Body.Stand();

        bool IsOver() => !Screen.IsShown("HoldRing");
    }

    bool IsOffered(BaseObject target, Handling handling) =>
        (Hands.Current == target || Hands.Current?.GetType() == target.GetType() && !handling.IsSomebody)
        && PromptedKey is not null;

    void InsistOnProgress()
    {
        var now = string.Join(" | ", World.All<TaskUIItem>().Select(row => row.TaskData));
        if (now != rows) (rows, rowsSince) = (now, Clock.UnscaledTime);
        var slowMotion = Clock.Scale is > 0 and < 1 ? Clock.Scale : 1;
        if (Clock.UnscaledTime < rowsSince + Patience / slowMotion) return;
        Desk.Picture("stuck");
        Assert.Fail($"""
            Stuck in flight {Game.Data.SceneLevel} at {Clock.UnscaledTime:0} s: {rows}
            standing at {Body.Eyes.Position}, wanting {ChooseTarget()}, aiming at {Hands.Current}
            holding {Hands.GetHeldObject()}, pushing {Hands.Pushing}, locked by {string.Join(", ", InputLocks.Holders)}
            on screen: {string.Join(" · ", Screen.Texts)}
            """);
    }
}
