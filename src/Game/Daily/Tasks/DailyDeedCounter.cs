using Sunmerra.Core;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Daily;

/// <summary>Hears what the player does in a flight, and tells the <see cref="DailyTaskService"/> beside it.</summary>
public sealed class DailyDeedCounter : Component
{
    [Child(".")] DailyTaskService tasks = null!;

    bool flightCountedThisLevel;

    protected override void OnStart()
    {
        EventManager.Subscribe<SceneLoadedEvent>(OnSceneLoaded, WhileAlive);
        EventManager.Subscribe<LevelEndPanelShown>(_ => OnFlightCompleted(), WhileAlive);
        EventManager.Subscribe<SatisfactionRegistered>(OnSatisfaction, WhileAlive);
        EventManager.Subscribe<SpecialRequestDelivered>(
            _ => tasks.IncrementProgress(DailyTaskType.DeliverSpecialRequest, 1), WhileAlive);
    }

    static DailyTaskType? MapSatisfactionType(SatisfactionType type) => type switch
    {
        Greeting => DailyTaskType.GreetPassengers,
        Farewell => DailyTaskType.FarewellPassengers,
        LuggageBinToggle => DailyTaskType.CloseLuggageLid,
        FixSeat => DailyTaskType.FixPassengerSeat,
        Announcement => DailyTaskType.MakeAnnouncement,
        ServeWaterTap or ServeWaterBottled or ServeWaterGlacial => DailyTaskType.ServeWater,
        ServeNapkinCheap or ServeNapkinWet or ServeNapkinHot => DailyTaskType.ServeNapkin,
        ServeMealBudget or ServeMealHot or ServeMealGourmet => DailyTaskType.ServeMeal,
        _ => null,
    };

    void OnSceneLoaded(SceneLoadedEvent loaded)
    {
        if (loaded.SceneType != ESceneType.GameLevel) return;
        flightCountedThisLevel = false;
        // What is done in it must not count for tasks that are about to go.
        tasks.CatchUpWithTodayAsync().Forget();
    }

    void OnSatisfaction(SatisfactionRegistered result)
    {
        if (result.IsSuccess && MapSatisfactionType(result.SatisfactionType) is { } type)
            tasks.IncrementProgress(type, Math.Max(1, result.Count));
    }

    void OnFlightCompleted()
    {
        if (!flightCountedThisLevel)
            tasks.IncrementProgress(DailyTaskType.CompleteFlights, 1);
        flightCountedThisLevel = true;
        SaveGameBridge.Persist();
    }
}
