using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Emergencies;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Service;
using Tests.Flights;

namespace Tests.Emergencies;

/// <summary>A seated cabin on a flight that knows emergencies, with the test player standing by.</summary>
sealed class EmergencyFlight : IDisposable
{
    static readonly ItemType[] AllGear = [ItemType.FireExtinguisher, ItemType.FirstAidKit, ItemType.VomitBags];

    readonly Scope listening = new();

    public EmergencyFlight(bool isEquipped = true, int passengers = 8, int victims = 1)
    {
        Cabin = Flight.Seated(passengers, new LevelPassengerConfigSO
        {
            VomitCount = victims, TurbulenceCount = victims, NervousCount = 2, FireNervousCount = 2,
        });

        // Nobody was greeted, and the test player would try to catch up on that.
        foreach (var guest in Cabin.Passengers) guest.Interactable.ChangeState();
        NpcSpawner.Instance.ResetNpcStates();
        var levels = LevelManager.Instance;
        levels.Database.Levels[levels.CurrentLevelIndex + 1] = levels.Database.Levels[levels.CurrentLevelIndex];
        SaveGameBridge.Data!.SceneLevel++;

        var supplies = ContentManager.Instance;
        foreach (var supply in supplies.GetAllCategories().SelectMany(category => category.SubCategories))
            if (isEquipped && AllGear.Contains(supply.ItemType))
                supplies.ForceGrant(supply);
        var box = Content.Template("DeliveryBox").Spawn<DeliveryBoxObject>();
        box.FulfillAutoOrder();
        box.InstantUnpackAndPlaceAll();

        Player = new TestPlayer(Game);
        EventManager.Subscribe<TaskComplete>(Ended.Add, listening);
    }

    /// <summary>The countdown on the screen, if there is one.</summary>
    public static CountdownBase? Clock => World.First<CountdownBase>();

    public Flight Cabin { get; }

    public GameHost Game => Cabin.Game;

    public TestPlayer Player { get; }

    public List<TaskComplete> Ended { get; } = [];

    /// <summary>How the tasks that had a row have ended, skipped ones aside.</summary>
    public List<TaskOutcome> Outcomes =>
        [.. Ended.Where(task => task is { TaskName: not "", IsSkipped: false }).Select(task => task.Outcome)];

    /// <summary>Whether only the wait that keeps the flight from ending is left.</summary>
    public static bool IsOver => TaskRunner.Instance.GetPendingTasks() == 0;

    /// <summary>Starts shipped tasks by their names.</summary>
    public void Start(params string[] tasks) =>
        Cabin.Start([.. tasks.Select(Content.Asset<BaseTaskSo>), new WaitUISelection { Delay = 0 }]);

    /// <summary>The same, and waits until a countdown runs.</summary>
    public void Strike(params string[] tasks)
    {
        Start(tasks);
        Game.RunUntil(() => Clock is not null, seconds: 8);
    }

    /// <summary>Waits until the countdown stands at so many seconds; below 0, until so long after its end.</summary>
    public void LetTheClockRunTo(float secondsLeft)
    {
        var clock = Clock!;
        var passing = clock.GetRemainingSeconds() - secondsLeft;
        if (passing > 0) Game.Run(passing);
    }

    /// <summary>Waits as long as any countdown lasts: what was declined goes on until then.</summary>
    public void LetItPass() =>
        Game.Run(World.All<CountdownBase>(includeInactive: true).Max(clock => clock.CountdownDuration));

    /// <summary>The test player works the flow off.</summary>
    public void Play() => Player.FlyUntil(() => IsOver);

    /// <summary>Nothing is locked, held, marked, timed, shaking or burning, and the alarm light is off.</summary>
    public void AssertAllIsCalm()
    {
        Game.Run(9);
        Assert.Equal((Controls.None, false, null), (InputLocks.Locked, Interactor.Instance.IsHolding, Clock));
        Assert.DoesNotContain(World.All<BaseObject>(), thing => thing.IsMarked);
        Assert.DoesNotContain(Cabin.Passengers, guest => guest.Interactable.IsInteractable());
        Assert.DoesNotContain(World.All<TurbulenceShake>(), shake => shake.IsShaking);
        Assert.DoesNotContain(Cabin.Passengers, guest => guest.IsInTask || guest.HoldsExclusivePose);
        Assert.DoesNotContain(Cabin.Passengers, guest => guest.Anim.IsInState(PassengerStates.Scared));
        Assert.Empty(World.All<Flame>());
        Assert.Same(Lighting.Current!.Sky.Mood, Lighting.Current.Mood);
        Assert.False(AtmosphereVariantSequencer.IsPlaying(ESoundType.FireCrackling));
        Assert.False(AtmosphereVariantSequencer.IsPlaying(ESoundType.VomitGagging));
    }

    public void Dispose()
    {
        listening.Dispose();
        Cabin.Dispose();
    }
}
