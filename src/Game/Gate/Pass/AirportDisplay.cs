namespace Sunmerra.Gate;

/// <summary>The names and flight numbers on passes. They stay the same for one visit to the gate.</summary>
public static class AirportDisplay
{
    /// <summary>Men's and women's in turn.</summary>
    static readonly string[] PassengerFirstNames =
    [
        "James", "Maria", "David", "Sofia", "Daniel", "Emma", "Ahmed", "Aisha", "Lucas", "Olivia",
        "Mateo", "Hannah", "Noah", "Yuki", "Ivan", "Chloe", "Samuel", "Leila", "Victor", "Anna",
        "Ravi", "Grace", "Felix", "Elena", "Oscar", "Nina", "Jonas", "Clara", "Adam", "Maya",
    ];

    static readonly string[] PassengerLastNames =
    [
        "Smith", "Garcia", "Miller", "Rossi", "Kim", "Novak", "Silva", "Khan", "Martin", "Tanaka",
        "Brown", "Lopez", "Weber", "Okafor", "Chen", "Dubois", "Patel", "Jensen", "Costa", "Nguyen",
        "Wilson", "Haddad", "Berg", "Moreno", "Singh", "Murphy", "Petrov", "Mensah", "Yilmaz", "Clark",
    ];

    /// <summary>Begins a visit.</summary>
    public static void SetSceneSeed(int seed) => World.Local<Visit>().Seed = seed;

    /// <summary>The name of whoever began at this place in the queue; one that did not fit would look forged.</summary>
    public static string GetPassengerName(int passengerIndex, bool isWoman)
    {
        var dice = DiceFor($"#{passengerIndex}");
        var firstName = PassengerFirstNames[dice.Next(PassengerFirstNames.Length / 2) * 2 + (isWoman ? 1 : 0)];
        return $"{firstName} {PassengerLastNames[dice.Next(PassengerLastNames.Length)]}";
    }

    /// <summary>An airport's code with four digits; nothing for no airport.</summary>
    public static string GetFlightCode(string airportCode) =>
        airportCode.Length == 0 ? "" : $"{airportCode}{DiceFor(airportCode).Next(1000, 10_000)}";

    // The runtime's own hashes differ from run to run, and a replayed script must meet the same passes.
    static Random DiceFor(string key) =>
        new(key.Aggregate(World.Local<Visit>().Seed, (hash, letter) => unchecked((hash ^ letter) * 16_777_619)));

    sealed class Visit
    {
        public int Seed { get; set; }
    }
}
