using Engine.Hosting;
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;
using Tests.Ads;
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
    float lastProgress, purse, raise;
    LevelEndSettlement? settlement;

    public UnrulyPlayer(GameHost game, int seed)
    {
        (this.game, dice, screen, pupil) = (game, new Random(seed), new ScreenDriver(game), new TestPlayer(game));
        mischief = new Mischief(pupil, dice);
        onlooker = new Onlooker(screen);
        slowestFrame = 1f / dice.Next(20, 61);
        game.NextFrameSeconds = NextFrameSeconds;
        EventManager.Subscribe<TaskComplete>(task =>
        {
            lastProgress = Clock.UnscaledTime;
            if (task.TaskName != "") Note($"{task.Outcome}: {task.TaskName}");
        });
        EventManager.Subscribe<RewardedAdSuccess>(video => NoteVideo(video.RewardedName));
        EventManager.Subscribe<DailyRewardClaimed>(_ => HadGifts = true);
        EventManager.Subscribe<DailyTaskClaimed>(_ => HadGifts = true);
    }

    /// <summary>Whether it throws <see cref="Quitting"/> at some moment while an emergency's clock runs.</summary>
    public bool QuitsInAnEmergency { get; init; }

    /// <summary>Whether anything but flights may have filled its purse since the latest summary came up.</summary>
    public bool HadGifts { get; private set; }

    /// <summary>What the purse should hold after the latest pay, with any tip that mischief has bought.</summary>
    public float Owed => purse + settlement!.Snapshot.FinalTotal * raise;

    /// <summary>The latest deeds, to tell how it got where it is.</summary>
    public string Diary => string.Join('\n', [.. diary.TakeLast(8), string.Join(" · ", screen.Texts)]);

    WatchingAds Viewer => pupil.Repertoire.Get<WatchingAds>();

    static bool IsInRoom => Scenes.Active.Name == "MainMenu";

    static bool IsAtTheGate => Scenes.Active.Name == "Airport";

    static bool IsLoading => LoadingScreenUI.Instance.IsShown;

    static bool IsAboard => Scenes.Active.Name == "Cabin";

    static bool AreControlsChanged => SaveGameBridge.Data is { } saved && new SaveData() is var usual
        && (saved.JoystickEnabled, saved.SensitivityX, saved.SensitivityY)
        != (usual.JoystickEnabled, usual.SensitivityX, usual.SensitivityY);

    /// <summary>Works until the flight's summary shows.</summary>
    public void Fly()
    {
        // Mischief may click its way through the summary, so the books are read as they close.
        var isOver = false;
        using var listening = new Scope();
        EventManager.Subscribe<LevelEndPanelShown>(
            _ => (isOver, purse, raise, HadGifts) = (true, game.Data.CurrentMoney, 1, false), listening);
        Muddle(pupil.Fly, until: () => isOver);
    }

    /// <summary>Gets from the summary to the room.</summary>
    public void Collect() => Muddle(() =>
    {
        pupil.WaitUntil(() => screen.CanPress("CollectButton") || IsInRoom, seconds: 20);
        if (screen.CanPress("CollectButton")) screen.Press("CollectButton");
        pupil.WaitUntil(() => IsInRoom);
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
        else if (pupil.Buttons("SelectButton").Exists(pupil.TryPress)) return;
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
                Viewer.LeavesEarly = dice.Next(2) == 0;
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
        if (Clock.UnscaledTime > lastProgress + SoberingSeconds) Viewer.LeavesEarly = false;
        else if (Clock.UnscaledTime > distractedAt) throw new Distraction();
        if (QuitsInAnEmergency && World.First<CountdownBase>() is not null && dice.Next(300) == 0)
            throw new Quitting();
        onlooker.Watch();
        settlement = LevelEndUI.InstanceIfExists?.Settlement ?? settlement;
        var isHitch = dice.Next(400) == 0;
        return isHitch ? dice.NextSingle() : float.Lerp(HeadlessHost.FrameSeconds, slowestFrame, dice.NextSingle());
    }

    void NoteVideo(string placement)
    {
        Note($"Watched {placement}");
        if (placement == Consts.RewardedNames.X2CoinLevelEnd) raise *= LevelEndSettlement.AdMultiplier;
        HadGifts |= placement is Consts.RewardedNames.AdLadder or Consts.RewardedNames.DailyWheel;
    }

    void Note(string deed) => diary.Add($"{Clock.UnscaledTime,7:0.0} {deed} at {Camera.Main?.Object.Position:0.00}");

    /// <summary>The player has closed the window.</summary>
    public sealed class Quitting : Exception;

    sealed class Distraction : Exception;
}
