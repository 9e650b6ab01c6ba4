using Sunmerra.Core;

namespace Sunmerra.Passengers;

/// <summary>A payload that is about one passenger.</summary>
public interface IPassengerNews
{
    NpcPassenger Passenger { get; }
}

/// <summary>The player asks a passenger for the boarding pass.</summary>
public readonly record struct BoardingPassCheckStarted(NpcPassenger Passenger) : IPassengerNews;

/// <summary>A passenger has finished showing the boarding pass.</summary>
public readonly record struct BoardingPassVerified(NpcPassenger Passenger) : IPassengerNews;

/// <summary>The player begins to calm a nervous passenger.</summary>
public readonly record struct PassengerCalmStarted(NpcPassenger Passenger) : IPassengerNews;

/// <summary>A nervous passenger has calmed down.</summary>
public readonly record struct PassengerCalmed(NpcPassenger Passenger) : IPassengerNews;

/// <summary>The player begins to wake a passenger.</summary>
public readonly record struct PassengerWakeStarted(NpcPassenger Passenger) : IPassengerNews;

/// <summary>A passenger has woken up.</summary>
public readonly record struct PassengerWokeUp(NpcPassenger Passenger) : IPassengerNews;

/// <summary>The player asks a passenger what was lost.</summary>
public readonly record struct PassengerLostItemRequested(NpcPassenger Passenger) : IPassengerNews;

/// <summary>The player helps a passenger with a nosebleed.</summary>
public readonly record struct PassengerNosebleedHelped(NpcPassenger Passenger) : IPassengerNews;

/// <summary>The player turns to a passenger who is too hot or too cold.</summary>
public readonly record struct CabinTemperatureAdjustStarted(NpcPassenger Passenger) : IPassengerNews;

/// <summary>A passenger is comfortable again.</summary>
public readonly record struct CabinTemperatureResolved(NpcPassenger Passenger) : IPassengerNews;

/// <summary>Water was handed to a passenger.</summary>
public readonly record struct WaterServed(NpcPassenger TargetPassenger, SceneObject WaterBottle);

/// <summary>A napkin was handed to a passenger.</summary>
public readonly record struct NapkinServed(NpcPassenger TargetPassenger, SceneObject Napkin);

/// <summary>A meal was handed to a passenger.</summary>
public readonly record struct EatPlateServed(NpcPassenger TargetPassenger, SceneObject EatPlate);

/// <summary>A passenger got what they asked for.</summary>
public readonly record struct SpecialRequestDelivered(SpecialRequestItemType ItemType, NpcPassenger? TargetPassenger);
