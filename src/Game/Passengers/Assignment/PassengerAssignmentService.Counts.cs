using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

public static partial class PassengerAssignmentService
{
    /// <summary>The passenger counts of the level in play.</summary>
    public static LevelPassengerConfigSO? ResolveConfig() =>
        SceneLoadManager.Instance.GetCurrentPassengerConfig();

    /// <summary>The flow of the level in play.</summary>
    public static TaskFlowSO? GetActiveTaskFlow() => LevelManager.Instance.ActiveLevel?.TaskFlow;

    /// <summary>Whether this flight has the task of warning people on the phone.</summary>
    public static bool ActiveFlowRequiresPhoneWarn() => GetActiveTaskFlow() is { RequiresPhoneWarn: true };

    /// <summary>How many order this at once; 1 without a configuration.</summary>
    public static int GetOrderCount(LevelPassengerConfigSO? config, OrderType order) => order switch
    {
        _ when config is null => 1,
        OrderType.Napkin => config.NapkinCount,
        OrderType.Serving => config.WaterCount,
        OrderType.Meal => config.MealCount,
        _ => order.IsSpecialRequestOrder() ? 1 : 0,
    };

    /// <summary>How many show this behaviour; 1 without a configuration.</summary>
    public static int GetBehaviorCount(LevelPassengerConfigSO? config, NpcBehavior behavior) =>
        config is null ? 1 : behavior switch
        {
            NpcBehavior.Suitcase => config.SuitcaseCount,
            NpcBehavior.Phone => WithParty(config.PhoneCount, TravelParties.Aboard?.MorePhones),
            NpcBehavior.Vomit => config.VomitCount,
            NpcBehavior.Turbulence => config.TurbulenceCount,
            NpcBehavior.Nervous => config.NervousCount,
            NpcBehavior.Sleep => config.SleepCount,
            NpcBehavior.LostItem => config.LostItemCount,
            NpcBehavior.BoardingPass => config.BoardingPassCount,
            NpcBehavior.Nosebleed => config.NosebleedCount,
            NpcBehavior.ScratchCard => config.ScratchCardCount,
            _ => 0,
        };

    /// <summary><see cref="GetOrderCount"/> for the level in play.</summary>
    public static int GetConfiguredOrderCount(OrderType order) => GetOrderCount(ResolveConfig(), order);

    /// <summary><see cref="GetBehaviorCount"/> for the level in play.</summary>
    public static int GetConfiguredBehaviorCount(NpcBehavior behavior) => GetBehaviorCount(ResolveConfig(), behavior);

    /// <summary>How many have a special request on this flight.</summary>
    public static int GetConfiguredSpecialRequestCount() => ResolveConfig()?.SpecialRequestCount ?? 1;

    /// <summary>How many buy duty free on this flight.</summary>
    public static int GetConfiguredDutyFreeCount() => ResolveConfig()?.DutyFreeCustomerCount ?? 0;

    /// <summary>How many panic when a fire gets out of hand.</summary>
    public static int GetConfiguredFireNervousCount() => ResolveConfig()?.FireNervousCount ?? 0;

    /// <summary>How many seats get dirty on this flight.</summary>
    public static int GetConfiguredSeatDirtCount() => ResolveConfig()?.SeatDirtCount ?? 0;

    /// <summary>How many spill something on this flight.</summary>
    public static int GetConfiguredPassengerSpillCount() =>
        WithParty(ResolveConfig()?.PassengerSpillCount ?? 0, TravelParties.Aboard?.MoreSpills);

    /// <summary>1 when somebody takes a wrong seat on this flight, else 0.</summary>
    public static int GetEffectiveWrongSeatCount() => ResolveConfig() is { } config ? WrongSeatCount(config) : 0;

    /// <summary>A party does more of what happens anyway, and brings nothing that the flight has no task for.</summary>
    static int WithParty(int count, int? more) => count > 0 ? count + (more ?? 0) : 0;

    /// <summary>There is only one spare seat, whatever the level asks for.</summary>
    static int WrongSeatCount(LevelPassengerConfigSO config) =>
        GetActiveTaskFlow() is { RequiresWrongSeat: false } ? 0 : Math.Min(config.WrongSeatCount, 1);
}
