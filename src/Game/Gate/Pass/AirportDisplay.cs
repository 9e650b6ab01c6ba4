namespace Sunmerra.Gate;

/// <summary>What passes agree on during one visit to the gate, and the names and seats that tell them apart.</summary>
public static class AirportDisplay
{
    /// <summary>The rows of the cabin, and the letters of each.</summary>
    const int Rows = 10, SeatsInARow = 6;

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

    /// <summary>From the first of these hours and before the last, the gate looks as it does now.</summary>
    public static void SetHours(int first, int last) => World.Local<Visit>().Hours = (first, last);

    /// <summary>Begins a visit.</summary>
    public static void SetSceneSeed(int seed)
    {
        var visit = World.Local<Visit>();
        visit.Seed = seed;
        visit.FreeSeats.Clear();
    }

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

    /// <summary>Where the flight boards.</summary>
    public static string GenerateGate()
    {
        var dice = DiceFor("gate");
        return $"{(char)('A' + dice.Next(4))}{dice.Next(1, 31)}";
    }

    /// <summary>When the flight boards: at an hour that fits what the windows show.</summary>
    public static string GenerateBoardingTime()
    {
        var dice = DiceFor("time");
        var (first, last) = World.Local<Visit>().Hours;
        return $"{dice.Next(first, last):00}:{dice.Next(60):00}";
    }

    /// <summary>A seat that no other pass has, until the whole cabin is given away.</summary>
    public static string GenerateSeat()
    {
        var free = World.Local<Visit>().FreeSeats;
        if (free.Count == 0)
        {
            var all = Enumerable.Range(0, Rows * SeatsInARow).ToArray();
            DiceFor("seats").Shuffle(all);
            foreach (var seat in all) free.Enqueue(seat);
        }
        var (row, letter) = Math.DivRem(free.Dequeue(), SeatsInARow);
        return $"{row + 1}{(char)('A' + letter)}";
    }

    // The runtime's own hashes differ from run to run, and a replayed script must meet the same passes.
    static Random DiceFor(string key) =>
        new(key.Aggregate(World.Local<Visit>().Seed, (hash, letter) => unchecked((hash ^ letter) * 16_777_619)));

    sealed class Visit
    {
        public int Seed { get; set; }
        public (int First, int Last) Hours { get; set; } = (7, 18);
        public Queue<int> FreeSeats { get; } = [];
    }
}
