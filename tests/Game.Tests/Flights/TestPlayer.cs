/*
 * Drives a running game frame by frame through a flight and the menus after it. FlyUntil is the
 * heart: in each round it checks for progress, then handles the first thing that applies, from
 * open panels and cutscenes to a marked target, and otherwise idles on the words on screen. For a
 * target, ChooseTarget picks, Attend walks and aims, and Act presses the key. Collect,
 * PickUpTablet and ChooseRoute cover the way from the summary to the next start, in that order,
 * with ChooseRoute calling PickUpTablet itself. The rounds share the record of moments already
 * pictured and the time at which the task rows last changed.
 */
using Engine.Bodies;
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Tests.Flights;

/// <summary>
/// Plays the game with keys and mouse alone, by what it shows: task rows, markers, bubbles, prompts and buttons. It
/// never calls the game and knows no flow, so it gets stuck wherever a newcomer would not know what to do.
/// </summary>
sealed class TestPlayer
{
    /// <summary>Seconds that a flight may go without any task beginning, ending or counting up.</summary>
    const float Patience = 75;

    /// <summary>
    /// Horizontal reach outside the aisle zone. IsInReach shortens it to 1.16 for points in the
    /// aisle zone, and halves either figure when a closer approach is wanted.
    /// </summary>
    const float ArmsLength = 1.45f;
    const float ReactionSeconds = 0.35f;

    readonly GameHost game;
    readonly ScreenDriver screen;
    readonly Body body;
    /// <summary>
    /// Also tells LingerOnce which moments have been watched already, so a name used twice counts
    /// as one moment.
    /// </summary>
    readonly HashSet<string> pictured = [];
    /// <summary>
    /// The task rows as last compared, and below them the unscaled time of their last change;
    /// InsistOnProgress measures its patience from there.
    /// </summary>
    string rows = "";
    float rowsSince;

    public TestPlayer(GameHost game)
    {
        (this.game, screen, Desk) = (game, new ScreenDriver(game), new Desk(game));
        // The body moves through the same desk that taps the keys, so Desk has to be set first.
        body = new Body(Desk);
    }

    public Desk Desk { get; }

    static Interactor Hands => Interactor.Instance;

    /// <summary>
    /// The last shown row, or an empty string when none shows. Pictures are named after it.
    /// </summary>
    static string Task => World.All<TaskUIItem>().LastOrDefault(row => row.Element.IsShown)?.TaskData.TaskName ?? "";

    /// <summary>Works until the flight's summary shows, and insists that no task is left hanging.</summary>
    public void Fly()
    {
        FlyUntil(() => LevelEndUI.Instance.Settlement is not null);
        Assert.Equal((0, 0), (TaskRunner.Instance.GetActiveTasks(), TaskRunner.Instance.GetPendingTasks()));
    }

    public void FlyUntil(Func<bool> isEnough)
    {
        // Scenes and loading screen must have settled before anything is judged; the clock for
        // progress starts only after that, so loading does not use up patience.
        game.RunUntil(() => Scenes.Active.Name == "Cabin" && !LoadingScreenUI.Instance.IsShown, seconds: 30);
        rowsSince = Clock.UnscaledTime;
        PictureOnce($"flight {game.Data.SceneLevel}");
        while (!isEnough())
        {
            InsistOnProgress();
            // The order matters: panels, cutscenes and lessons come before targets, which may
            // still be marked behind them. Each branch lets the game run at least one frame,
            // without which this loop would spin with the clock standing still.
            if (screen.IsShown("NextButton")) OrderSupplies();
            else if (Scenes.All.Any(scene => scene.Name.StartsWith("Cutscene"))) WatchCinematic();
            else if (screen.IsShown("ContinueHint")) ReadLesson();
            else if (screen.IsShown("TutorialNameText")) FollowTutorial();
            else if (!InputLocks.IsLocked(Controls.Hands) && ChooseTarget() is { } target) Attend(target);
            else Idle();
        }
    }

    /// <summary>Takes the pay and waits for the room.</summary>
    public void Collect()
    {
        body.Stand();
        game.RunUntil(() => screen.CanPress("CollectButton"), seconds: 20);
        game.Run(1);
        Desk.Picture("summary");
        Press("CollectButton");
        game.WaitFor(ESceneType.CharacterRoom);
    }

    /// <summary>Goes to the tablet and watches the money count up.</summary>
    public void PickUpTablet()
    {
        game.RunUntil(() => Scenes.Active.Name == "MainMenu" && !LoadingScreenUI.Instance.IsShown);
        game.RunUntil(() => ChooseTarget() is not null && !InputLocks.IsLocked(Controls.Hands));
        game.Run(0.5f);
        PictureOnce("room");
        // The target is chosen anew after the pause, since the one seen by the wait above was not
        // kept.
        Attend(ChooseTarget()!);
        game.RunUntil(() => screen.CanPress("PlayButton"));
        game.Run(5);
        Desk.Picture("tablet");
    }

    /// <summary>Buys a route if asked to, chooses one and starts.</summary>
    public void ChooseRoute(bool buys)
    {
        PickUpTablet();
        Press("PlayButton");
        if (buys) BuyRoute();
        // Unlike Press with a name, this does not wait: Last throws if no such button can be
        // pressed at this moment.
        Press(Pressable("SelectButton").Last());
        game.Run(2);
        Desk.Picture("route");
        Press("StartFlightButton");
        PictureOnce("leaving");
    }

    void BuyRoute()
    {
        Press(Pressable("BuyButton").First());
        PictureOnce("buying a route");
    }

    void OrderSupplies()
    {
        body.Stand();
        game.Run(1);
        // Asked anew for each column, so choosing stops as soon as the order can be sent. A column
        // without a pressable button makes First throw.
        foreach (var column in World.All<Sunmerra.Briefing.CategoryUI>())
            if (!screen.CanPress("NextButton")) Press(column.Object.AllInChildren<Button>().First(screen.CanPress));
        PictureOnce("supplies");
        Press("NextButton");
        game.Run(0.7f);
        PictureOnce("delivery");
    }

    void WatchCinematic()
    {
        body.Stand();
        var name = Scenes.All.Last().Name;
        // Each turn runs one second, so the watch ends with the scene or after 75 turns. Pictures
        // fall on seconds 4, 10, 16 and so on, each under its own name.
        for (var second = 0; Scenes.Find(name) is not null && second < Patience; second++)
        {
            if (second % 6 == 4) PictureOnce($"{name} {second}");
            game.Run(1);
        }
    }

    void FollowTutorial()
    {
        var title = screen.Read("TutorialNameText");
        game.Run(0.8f);
        PictureOnce(title);
        Desk.Hold(Key.W);
        game.Run(0.15f);
        body.Stand();
        // Fifteen frames of -12 and fifteen of +12 cancel out, so the view ends up where it began.
        for (var frame = 0; frame < 30; frame++)
        {
            Desk.Look(new(frame < 15 ? -12 : 12, 0));
            game.Step();
        }
    }

    void ReadLesson()
    {
        body.Stand();
        // The point is worked out once, before the watch, so the gaze stays on a fixed spot
        // slightly below eye level.
        Watch(Ahead(Body.Eyes.Position + Body.Eyes.Forward), seconds: 2);
        Desk.Picture("lesson");
        Desk.Tap(Key.Enter);
        game.Run(0.5f);
    }

    /// <summary>With nothing marked, the words of the row are the only hint.</summary>
    void Idle()
    {
        // Z falls towards the far end of the aisle: the first place looks along it from -0.3 to
        // -6, the second looks back from -9.4 to -4.
        if (Reads("Look down the aisle")) WatchTheCabin(place: new(0, 1.3f, -0.3f), towards: -6);
        else if (Reads("Look back at the cabin")) WatchTheCabin(place: new(0, 1.3f, -9.4f), towards: -4);
        else if (Reads("Walk down the aisle"))
        {
            var stop = Body.NextStop(new(0, 0, -9));
            // The stop is raised to 1.4 for the eyes, as the goal itself lies at height 0 and
            // would draw the gaze to the floor.
            body.TurnTowards(stop with { Y = 1.4f });
            body.WalkTowards(stop);
        }
        else body.Stand();
        if (TakeOffSeat.PlayerSeatedForCutscene) PictureOnce("on the jump seat");
        else if (Clock.UnscaledTime > rowsSince + 3 && Task != "") PictureOnce(Task);
        game.Step();
    }

    bool Reads(string hint) => screen.Texts.Any(text => text.StartsWith(hint));

    void WatchTheCabin(Vector3 place, float towards)
    {
        // Stops within 0.3 of the place, measured on the floor, instead of chasing the exact spot.
        // The eyes turn meanwhile, whether it walks or stands.
        if ((place - Body.Eyes.Position).Flat().Length() < 0.3f) body.Stand();
        else body.WalkTowards(Body.NextStop(place));
        body.TurnTowards(place with { Z = towards });
    }

    /// <summary>Keeps the eyes on something for a while.</summary>
    void Watch(Vector3 point, float seconds)
    {
        for (var until = Clock.UnscaledTime + seconds; Clock.UnscaledTime < until; game.Step()) body.TurnTowards(point);
    }

    /// <summary>The nearest thing that asks for attention, or the stock that the nearest order needs.</summary>
    static BaseObject? ChooseTarget()
    {
        // The lesson on greeting stops time and holds the eyes on one guest.
        if (Clock.Scale == 0) return Hands.Current;

        // Null when nothing calls for attention. A guest with a serving area may be swapped below
        // for stock with the same icon, if the held object does not suit that area; if no such
        // stock is there, the result is null and the player idles.
        var nearest = World.All<BaseObject>().Where(CallsForAttention).MinBy(Distance);
        if (nearest is not NPCInteractable guest || guest.GetServingArea() is not { } area) return nearest;
        return CartServeModeGate.RequiresManualStockServe && !area.IsObjectTypeAllowed(Hands.GetHeldObject())
            ? World.All<BaseObject>().Where(stock => stock is ICartServiceStock && stock.IsInteractable()
                && stock.GetInteractionHoldIconOverride() == guest.GetInteractionHoldIconOverride()).MinBy(Distance)
            : guest;
    }

    /// <summary>
    /// The first matching arm decides alone. A guest to greet who is 3 away yields false and does
    /// not fall through to the next arm, even if marked. The last arm leaves out what is held or
    /// pushed, and whatever sits on the pushed cart, since the player would otherwise pursue what
    /// it carries along.
    /// </summary>
    static bool CallsForAttention(BaseObject thing) => thing switch
    {
        NPCInteractable { InteractionText: EInteractionText.Greet or EInteractionText.Goodbye } =>
            thing.IsInteractable() && Distance(thing) < 2.2f && !Body.IsBehindTheDivider(thing.Object.Position),
        NPCInteractable guest => guest.IsInteractable() && (guest.IsMarked || guest.GetServingArea() is not null),
        ReleaseAreaGrid => thing.IsMarked && Hands.IsBusy && thing.Object.GetInParents<NpcPassenger>() is null,
        _ => thing.IsMarked && thing != Hands.Pushing && thing != Hands.GetHeldObject()
            && thing.Object.GetInParents<FoodCartObject>() is var cart && (cart is null || cart != Hands.Pushing),
    };

    /// <summary>Walks up to something, aims at it and presses the key that the prompt shows.</summary>
    void Attend(BaseObject target)
    {
        var task = Task;
        // These are finished by stepping into them: no key is pressed, and the loop ends when the
        // target is gone or no longer chosen.
        var isWalkedInto = target is WalkMarker or ReleaseAreaGrid { AutoRelease: true };
        // Gives up after 300 frames. The choice is checked only on every sixth frame, so a changed
        // mind shows up to five frames late.
        for (var frame = 0; frame < 300 && target.IsAlive() && (frame % 6 != 0 || ChooseTarget() == target); frame++)
        {
            var point = AimPoint(target);
            var stop = Scenes.Active.Name == "Cabin" ? Body.NextStop(point) : point;
            var isAtHand = InputLocks.IsLocked(Controls.Feet) || target is ICartServiceStock && Hands.IsPushing;
            // Standards shift with time so that an awkward spot does not block it: after frame 120
            // a plain view is no longer required, and after frame 200 it must come twice as close.
            var isNear = !isWalkedInto && (isAtHand || IsInReach(point, closer: frame > 200)
                && (frame > 120 || IsInPlainView(target, point)));
            // Without a cart it turns on the spot until it faces the stop; while pushing one it
            // walks and turns together.
            if (isNear || !Body.Faces(stop) && Hands.Pushing is null) body.Stand();
            else body.WalkTowards(stop);
            var isAimed = body.TurnTowards(isNear || stop == point && !isWalkedInto ? point : Ahead(stop));
            game.Step();
            if (isWalkedInto && frame == 25) PictureOnce(task);
            // A guest counts as ready after frame 15 even if the aim never settles. Other things
            // need a settled aim, and nearness too until frame 120.
            var isReady = target is NPCInteractable ? isAimed || frame > 15 : isAimed && (isNear || frame > 120);
            if (isWalkedInto || !isReady || !IsOffered(target)) continue;
            Act(task, target);
            return;
        }
        body.Stand();
        game.Step();
    }

    void Act(string task, BaseObject target)
    {
        // Read before the key is tapped, because serving may change what the guest asks for. The
        // cast below holds only because isServing is tested first.
        var isServing = target is NPCInteractable guest && guest.GetServingArea() is not null;
        var isMeal = isServing && ((NPCInteractable)target).GetServingArea() is FoodServiceRelease;
        body.Stand();
        game.Run(ReactionSeconds / 2);
        PictureOnce(isServing && Hands.GetHeldObject() is not null ? "serving by hand" : task);
        // IsOffered has already seen one of the two prompts; the hold prompt wins if both show.
        Desk.Tap(screen.IsShown("Prompts/Hold") ? Key.E : Key.Q);
        game.Run(ReactionSeconds);
        if (isMeal) LingerOnce("enjoying the meal", target, seconds: 3.5f);
        else if (isServing) LingerOnce("refreshed", target, seconds: 1.5f);
    }

    /// <summary>The first time that something happens, a person stays to see it.</summary>
    void LingerOnce(string moment, BaseObject target, float seconds)
    {
        if (pictured.Contains(moment)) return;
        Watch(AimPoint(target), seconds);
        PictureOnce(moment);
    }

    /// <summary>Whether no curtain or backrest hides it. The hands would reach through those.</summary>
    static bool IsInPlainView(BaseObject target, Vector3 point)
    {
        var here = Body.Eyes.Position;
        if (Scenes.Active.Name != "Cabin" || Body.ZoneOf(point) < 0) return true;
        if (Body.ZoneOf(point) > 0) return here.Z > 0.5f;
        // How far along the aisle the eyes may be from the point and still see it: 1 for luggage,
        // 0.7 for guests, 0.35 for the rest.
        var alongTheAisle = target switch { LuggageBehavior => 1, NPCInteractable => 0.7f, _ => 0.35f };
        return here.Z < 0 && MathF.Abs(point.Z - here.Z) < alongTheAisle;
    }

    /// <summary>
    /// Another thing of exactly the same type will do, but a guest must be the very one chosen.
    /// </summary>
    bool IsOffered(BaseObject target) =>
        (Hands.Current == target || Hands.Current?.GetType() == target.GetType() && target is not NPCInteractable)
        && (screen.IsShown("Prompts/Hold") || screen.IsShown("Prompts/Release"));

    static bool IsInReach(Vector3 point, bool closer)
    {
        var (here, reach) = (Body.Eyes.Position, closer ? ArmsLength / 2 : ArmsLength);
        var distance = (point - here).Flat().Length();
        if (Scenes.Active.Name != "Cabin") return distance < reach;
        if (Body.ZoneOf(point) != 0) return Body.ZoneOf(point) == Body.ZoneOf(here) && distance < reach;

        // From the aisle, a whole row is within reach.
        var isInAisle = MathF.Abs(here.X) < 0.3f;
        // From the aisle only the distance along it counts. A seat 1.2 to the side and 0.5 ahead
        // measures 0.5, within 1.16; from outside the aisle the same offset measures 1.3 and is
        // too far.
        return (isInAisle ? MathF.Abs(point.Z - here.Z) : distance) < reach * 0.8f;
    }

    static Vector3 Ahead(Vector3 stop) =>
        Body.Eyes.Position + (stop - Body.Eyes.Position).Flat().Normalized() - Vector3.UnitY * 0.2f;

    /// <summary>
    /// Guests are aimed at by the neck, which must exist in their model. Other things use the
    /// centre of their shape, or their position if they have none.
    /// </summary>
    public static Vector3 AimPoint(BaseObject target) => target is NPCInteractable
        ? target.Object.FindDeep("neck")!.Position
        : target.Object.GetInChildren<Shape>()?.Bounds.Center ?? target.Object.Position;

    static float Distance(BaseObject thing) => (thing.Object.Position - Body.Eyes.Position).Flat().Length();

    IEnumerable<Button> Pressable(string name) =>
        screen.All<Button>().Where(button => button.Object.Name == name && screen.CanPress(button));

    void Press(string name)
    {
        game.RunUntil(() => Pressable(name).Any(), text: $"{name} can be pressed");
        Press(Pressable(name).First());
    }

    void Press(Element element)
    {
        Desk.Click(element);
        game.Run(0.6f);
    }

    void PictureOnce(string moment)
    {
        if (pictured.Add(moment)) Desk.Picture(moment);
    }

    void InsistOnProgress()
    {
        var now = string.Join(" | ", World.All<TaskUIItem>().Select(row => row.TaskData));
        if (now != rows) (rows, rowsSince) = (now, Clock.UnscaledTime);
        // Unscaled time keeps running while a lesson stops the game's clock, so a lesson that
        // never ends is caught as well.
        if (Clock.UnscaledTime < rowsSince + Patience) return;
        // Taken first, because the failed assertion below throws.
        Desk.Picture("stuck");
        Assert.Fail($"""
            Stuck in flight {game.Data.SceneLevel} at {Clock.UnscaledTime:0} s: {rows}
            standing at {Body.Eyes.Position}, wanting {ChooseTarget()}, aiming at {Hands.Current}
            holding {Hands.GetHeldObject()}, pushing {Hands.Pushing}, locked by {string.Join(", ", InputLocks.Holders)}
            on screen: {string.Join(" · ", screen.Texts)}
            """);
    }
}
