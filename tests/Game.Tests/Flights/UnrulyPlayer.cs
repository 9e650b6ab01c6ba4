using Engine.Hosting;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using Tests.Tours;

namespace Tests.Flights;

/// <summary>
/// The test player on a bad day and a slow machine: it breaks off whatever it is doing at any frame, makes mischief,
/// and must then find its way on from wherever that has led.
/// </summary>
sealed class UnrulyPlayer
{
    /// <summary>Seconds without progress after which it behaves, so that no mischief frees it by luck.</summary>
    const float SoberingSeconds = 30;

    readonly GameHost game;
    readonly Random dice;
    readonly ScreenDriver screen;
    readonly TestPlayer pupil;
    readonly Mischief mischief;
    readonly Onlooker onlooker;
    readonly float slowestFrame;
    readonly List<string> diary = [];
    float distractedAt = float.MaxValue;
    float lastProgress;

    public UnrulyPlayer(GameHost game, int seed)
    {
        (this.game, dice, screen, pupil) = (game, new Random(seed), new ScreenDriver(game), new TestPlayer(game));
        mischief = new Mischief(pupil, dice);
        onlooker = new Onlooker(screen);
        slowestFrame = 1f / dice.Next(20, 61);
        game.NextFrameSeconds = NextFrameSeconds;
        EventManager.Subscribe<TaskComplete>(Consts.EventNames.TaskComplete, task =>
        {
            lastProgress = Clock.UnscaledTime;
            if (task.TaskName != "") Note($"{task.Outcome}: {task.TaskName}");
        });
    }

    /// <summary>The latest deeds, to tell how it got where it is.</summary>
    public string Diary => string.Join('\n', [.. diary.TakeLast(8), string.Join(" · ", screen.Texts)]);

    static bool IsInRoom => Scenes.Active.Name == "MainMenu";

    static bool IsAtTheGate => Scenes.Active.Name == "Airport";

    static bool IsLoading => LoadingScreenUI.Instance.IsShown;

    static bool IsAboard => Scenes.Active.Name == "Cabin";

    static bool AreControlsChanged => SaveGameBridge.Data is { } saved && new SaveData() is var usual
        && (saved.JoystickEnabled, saved.SensitivityX, saved.SensitivityY)
        != (usual.JoystickEnabled, usual.SensitivityX, usual.SensitivityY);

    /// <summary>Works until the flight's summary shows, and answers what the purse should hold after the pay.</summary>
    public float Fly()
    {
        // Mischief may click its way through the summary, so the books are read as they close.
        float? owed = null;
        using var listening = new Scope();
        EventManager.Subscribe<LevelEndPanelShown>(Consts.EventNames.LevelEndPanelShown,
            _ => owed = game.Data.CurrentMoney + FlightEndSummaryTracker.Instance.GetSnapshot().FinalTotal, listening);
        Muddle(pupil.Fly, until: () => owed is not null);
        return owed!.Value;
    }

    /// <summary>Gets from the summary to the room.</summary>
    public void Collect() => Muddle(() =>
    {
        game.RunUntil(() => screen.CanPress("CollectButton") || IsInRoom, seconds: 20);
        if (screen.CanPress("CollectButton")) screen.Press("CollectButton");
        game.RunUntil(() => IsInRoom);
    }, until: () => IsInRoom);

    /// <summary>Gets from the logo, or from the room with whatever is open there, to the next flight.</summary>
    public void GetAboard() => Muddle(() =>
    {
        for (var steps = 0; !IsAboard; steps++)
        {
            Assert.True(steps < 24, "There is no way out of the room.");
            if (IsAtTheGate) pupil.FlyUntil(() => IsAboard);
            game.RunUntil(() => (IsInRoom || IsAtTheGate || IsAboard) && !IsLoading, seconds: 90);
            if (IsInRoom) MakeForTheNextFlight();
            game.Run(2);
        }
    }, until: () => IsAboard);

    void MakeForTheNextFlight()
    {
        if (pupil.Repertoire.Get<FollowingTours>() is { Applies: true } tour) tour.Act();
        else if (screen.CanPress("StartFlightButton")) screen.Press("StartFlightButton");
        else if (screen.CanPress("SelectButton") && !Input.IsCaptured) screen.Press("SelectButton");
        else if (screen.CanPress("PlayButton")) screen.Press("PlayButton");
        else if (InputLocks.IsLocked(Controls.All)) pupil.Desk.Tap(Key.Escape);
        else mischief.Use(World.First<TabletObject>()!);
    }

    void Muddle(Action properPlay, Func<bool> until)
    {
        lastProgress = Clock.UnscaledTime;
        while (!until())
        {
            for (var deeds = dice.Next(1, 4); deeds > 0 && !until(); deeds--) Note(mischief.Make());
            RestoreTheControls();
            mischief.LeaveTheCockpit();
            if (until()) return;
            try
            {
                distractedAt = Clock.UnscaledTime + dice.NextSingle() * 14;
                properPlay();
            }
            catch (Distraction)
            {
                pupil.Desk.Hold();
            }
            distractedAt = float.MaxValue;
        }
    }

    void RestoreTheControls()
    {
        mischief.TidyUp();
        if (!AreControlsChanged) return;
        mischief.TryOpenSettings();
        mischief.TidyUp();

        // The settings are out of reach at times, and the test player cannot work the sticks meanwhile.
        if (AreControlsChanged) SettingsManager.Instance.ResetToDefaults();
    }

    float NextFrameSeconds()
    {
        if (Clock.UnscaledTime > distractedAt && Clock.UnscaledTime < lastProgress + SoberingSeconds)
            throw new Distraction();
        onlooker.Watch();
        var isHitch = dice.Next(400) == 0;
        return isHitch ? dice.NextSingle() : float.Lerp(HeadlessHost.FrameSeconds, slowestFrame, dice.NextSingle());
    }

    void Note(string deed) => diary.Add($"{Clock.UnscaledTime,7:0.0} {deed} at {Camera.Main?.Object.Position:0.00}");

    sealed class Distraction : Exception;
}
