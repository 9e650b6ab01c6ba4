using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>Who has been given a meal, water or a napkin since the scene was loaded.</summary>
public static class PassengerDrinkServeTracker
{
    static List<NpcPassenger> Served => World.Local<Record>().Passengers;

    public static void NotifyServed(NpcPassenger? passenger)
    {
        if (passenger is not null && !Served.Contains(passenger)) Served.Add(passenger);
    }

    /// <summary>A new list of those who are still there, in the order in which they were first served.</summary>
    public static List<NpcPassenger> GetServedPassengers() => Served.FindAll(passenger => passenger.IsAlive());

    public static void Clear() => Served.Clear();

    sealed class Record
    {
        public Record() =>
            EventManager.Subscribe<SceneLoadedEvent>(_ => Passengers.Clear());

        public List<NpcPassenger> Passengers { get; } = [];
    }
}
