using Engine.Interface;
using Engine.Picture;
using Platform.Pages;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Tervani.Tester;

namespace Tests.Flights;

/// <summary>What a person does with keys and mouse who is not doing what the game asks for.</summary>
sealed class Mischief(TestPlayer pupil, Random dice)
{
    static Key[] Keys =>
    [
        GameKeys.Take, GameKeys.Take, GameKeys.Take, GameKeys.Give, GameKeys.Give,
        Key.Escape, Key.Space, Key.Enter, Key.Tab, Key.Up, Key.Down, Key.Left,
    ];

    static Key[] Feet =>
    [
        GameKeys.Forward, GameKeys.Forward, GameKeys.Back, GameKeys.Back, GameKeys.Left, GameKeys.Right,
        GameKeys.Hurry, Key.Space,
    ];

    static readonly Vector2[] Windows =
        [new(1280, 720), new(1920, 1080), new(1280, 1024), new(3440, 1440), new(1280, 1900)];

    /// <summary>The cockpit, the bridge, the galleys, both entries' sides and the middle of the cabin.</summary>
    static readonly Vector3[] Sights =
    [
        new(0, 0, 6), new(-8, 0, 0.7f), new(1.4f, 0, 1.5f), new(1.6f, 0, 0.6f), new(-1.2f, 0, 2),
        new(0, 0, -13), new(1.6f, 0, -11.4f), new(-1.6f, 0, -11.4f), new(0, 0, -5), new(0, 0, -9),
    ];

    readonly GameHost game = pupil.Game;
    readonly Desk desk = pupil.Desk;
    readonly ScreenDriver screen = pupil.Screen;
    readonly Body body = pupil.Body;
    readonly Repertoire repertoire = pupil.Repertoire;

    bool AreSettingsOpen => World.All<Modal>().Any(modal => modal.IsOpen && IsPartOfSettings(modal));

    static bool IsOverlayOpen => Tervani.Core.GetService<TesterGUIService>() is { IsVisible: true };

    /// <summary>Does one thing, and answers what.</summary>
    public string Make()
    {
        var deed = Pick<Action>(
            Stagger, Stagger, Wander, Wander, Mash, Mash, Grab, Grab, Grab, ClickAround, ClickAround, Dawdle,
            UseTheSticks, Resize, LookAway, GoShopping, OpenTheOverlay, AskForAVideo);
        deed();
        desk.Hold();
        return deed.Method.Name;
    }

    /// <summary>Puts the settings back, and closes what the test player would never have opened.</summary>
    public void TidyUp()
    {
        game.Step(15);
        if (IsOverlayOpen) Tap(Key.F1);

        // Settings that were opened in the same moment come up after it.
        if (AdPage.IsOpen) pupil.SeeVideo();
        for (var tries = 0; AreSettingsOpen; tries++)
        {
            Assert.True(tries < 8, $"The settings don't close: {string.Join(" · ", screen.Texts)}");

            // An ad's announcement may have come up over them.
            if (pupil.TryPress("ContinuePanel/ContinueButton", seconds: 0)) pupil.SeeVideo();
            if (screen.CanPress("SettingsManager/Reset")) screen.Press("SettingsManager/Reset");
            Tap(Key.Escape);
        }
        if (screen.IsShown("GemConfirm")) Tap(Key.Escape);
    }

    /// <summary>The test player knows no way out of the cockpit, whose door may have been shut.</summary>
    public void LeaveTheCockpit()
    {
        if (Scenes.Active.Name != "Cabin" || World.First<AlwaysDoorObject>() is not { } door) return;
        game.TryRunUntil(door.IsInteractable, seconds: 2);
        if (Body.Eyes.Position.Z < door.Object.Position.Z || InputLocks.IsLocked(Controls.Feet)) return;
        if (!door.IsOpen) Use(door);
        Approach(new(0, 1.5f, 1), distance: 0.3f);
        body.Stand();
    }

    /// <summary>Goes up to something and presses the action key.</summary>
    public void Use(BaseObject thing)
    {
        Approach(AimPoint(thing), distance: 1.3f);
        Tap(GameKeys.Take);
    }

    /// <summary>Opens the settings if that is possible now.</summary>
    public bool TryOpenSettings()
    {
        if (!AreSettingsOpen && screen.CanPress("SettingsButton")) screen.Press("SettingsButton");
        else if (!AreSettingsOpen) desk.Tap(Key.Escape);
        game.Step(15);
        return AreSettingsOpen;
    }

    static bool IsPartOfSettings(Component part) =>
        part.Object.GetInParents<Sunmerra.Hud.SettingsManager>() is not null;

    void Stagger()
    {
        for (var lurches = dice.Next(1, 5); lurches > 0; lurches--)
        {
            desk.Hold(Pick(Feet), Pick(Feet));
            var turn = new Vector2(dice.Next(-40, 41), dice.Next(-8, 9));
            for (var frames = dice.Next(5, 60); frames > 0; frames--)
            {
                desk.Look(turn);
                game.Step();
            }
        }
    }

    void Wander() => Approach(Pick(Sights) with { Y = 1.5f }, distance: 0.2f);

    void Mash()
    {
        for (var presses = dice.Next(2, 14); presses > 0; presses--)
        {
            if (dice.Next(4) == 0) desk.Click();
            else desk.Hold(Pick(Keys), Pick(Keys));
            game.Step(dice.Next(1, 5));
            desk.Hold();
            game.Step(dice.Next(0, 4));
        }
    }

    /// <summary>Uses anything that can be used, marked or not; rare things as often as those that abound.</summary>
    void Grab()
    {
        var kinds = World.All<BaseObject>().Where(thing => thing.IsActive && thing.IsInteractable())
            .GroupBy(thing => thing.GetType()).ToArray();
        if (kinds.Length == 0) return;

        Approach(AimPoint(Pick([.. Pick(kinds)])), distance: 1.3f);
        for (var presses = dice.Next(1, 4); presses > 0; presses--)
        {
            if (dice.Next(3) == 0) desk.Click();
            else desk.Hold(Pick(GameKeys.Take, GameKeys.Give), GameKeys.Take);
            game.Step();
            desk.Hold();
            game.Step(dice.Next(1, 8));
        }
    }

    void ClickAround()
    {
        for (var clicks = dice.Next(1, 7); clicks > 0; clicks--)
        {
            var controls = screen.All<Control>().Where(screen.CanPress).ToArray();
            var pixel = controls.Length > 0 && dice.Next(5) > 0 ? Pick(controls).ScreenCenter : AnyPixel();
            for (var times = Pick(1, 1, 2, 3); times > 0; times--) desk.Click(pixel);
            if (dice.Next(6) == 0) screen.Drag(pixel, AnyPixel());
            game.Step(dice.Next(0, 30));
        }
    }

    void Dawdle() => game.Run(dice.Next(1, 12));

    void UseTheSticks()
    {
        if (!TryOpenSettings() || !screen.CanPress("JoystickSwitch")) return;
        screen.Press("JoystickSwitch");
        Tap(Key.Escape);
        foreach (var stick in World.All<UIVirtualJoystick>().Where(stick => stick.IsActive).ToList())
        {
            // The button stays down through whatever comes, also through the settings' opening.
            game.Feed.MovePointer(stick.Object.Require<Element>().ScreenCenter);
            game.Feed.PointerDown();
            game.Step();
            game.Feed.MovePointer(AnyPixel());
            game.Step(dice.Next(5, 60));
            if (dice.Next(3) == 0) Tap(Key.Escape);
            game.Feed.PointerUp();
            game.Step();
        }
        ClickAround();
    }

    /// <summary>By the key or by any button that leads there. Whoever is in it may stay.</summary>
    void GoShopping()
    {
        var doors = World.All<ShopButton>().Select(door => door.Object.Require<Button>()).Where(screen.CanPress);
        if (doors.ToArray() is [_, ..] open) desk.Click(Pick(open));
        else desk.Tap(GameKeys.Shop);
        game.Step(dice.Next(0, 40));
        if (dice.Next(2) == 0) AskForAVideo();
    }

    /// <summary>Plays on blindly under it. Its buttons are left alone, since they are there to cheat.</summary>
    void OpenTheOverlay()
    {
        desk.Tap(Key.F1);
        desk.Hold(GameKeys.Forward, GameKeys.Take);
        game.Step(dice.Next(1, 300));
        if (IsOverlayOpen) desk.Tap(Key.F1);
    }

    /// <summary>Asks, often twice, and leaves the video at any moment: before it opens, halfway or at last.</summary>
    void AskForAVideo()
    {
        var offers = screen.All<Button>().Where(button => button.Icon?.Name == "film" && screen.CanPress(button))
            .ToArray();
        var pixel = offers.Length > 0 ? Pick(offers).ScreenCenter : (Vector2?)null;
        for (var times = Pick(1, 1, 2); times > 0; times--)
        {
            if (pixel is not null) desk.Click(pixel);
            else desk.Tap(KeyBindings.Of("WatchAd"));
        }
        if (dice.Next(4) == 0) desk.Tap(Key.Escape);
        if (!game.TryRunUntil(() => AdPage.IsOpen, seconds: 0.5f)) return;
        game.TryRunUntil(() => !AdPage.IsOpen, seconds: dice.NextSingle() * (AdPage.Seconds + 1));
        desk.Tap(Key.Escape);
    }

    void Resize() => game.World.ScreenSize = Pick(Windows);

    void LookAway()
    {
        game.World.SetWindowState(hasFocus: false, isPaused: dice.Next(2) == 0);
        game.Step(dice.Next(1, 200));
        game.World.SetWindowState(hasFocus: true, isPaused: false);
    }

    void Approach(Vector3 point, float distance)
    {
        for (var frame = 0; frame < 240 && Camera.Main is not null; frame++)
        {
            var isNear = (point - Body.Eyes.Position).Flat().Length() < distance
                || InputLocks.IsLocked(Controls.Feet);
            if (isNear) body.Stand();
            else body.WalkTowards(Body.NextStop(point));
            var isAimed = body.TurnTowards(point) || InputLocks.IsLocked(Controls.Eyes);
            game.Step();
            if (isNear && isAimed) return;
        }
    }

    void Tap(Key key)
    {
        desk.Tap(key);
        game.Step(15);
    }

    Vector3 AimPoint(BaseObject thing) => repertoire.HandlingOf(thing).AimPoint(thing);

    Vector2 AnyPixel() => game.World.ScreenSize * new Vector2(dice.NextSingle(), dice.NextSingle());

    T Pick<T>(params T[] choices) => choices[dice.Next(choices.Length)];
}
