/*
 * Turns the command line into flights and their outcome into an exit code: 0 if all went well or
 * the help was shown, 1 if a flight failed, 2 if the arguments were wrong.
 */
namespace Tests.Flights;

/// <summary>./fly: the test player as a tool for whoever makes flights.</summary>
static class FlyCommand
{
    public static int Run(string[] arguments)
    {
        try
        {
            // An empty request has no flights, which is what leads to the help below.
            var asked = FlyRequest.Read(arguments is ["--help"] ? [] : arguments);
            if (asked is { WritesPotential: true, IsPlain: false })
                throw new FormatException("A potential is measured on a whole flight, with supplies of its own.");
            if (asked.Flights.Length > 0) return Fly(asked) ? 0 : 1;
            Console.WriteLine(FlyRequest.Help);
            return 0;
        }
        catch (FormatException failure)
        {
            Console.Error.WriteLine($"{failure.Message}\nSee ./fly --help.");
            return 2;
        }
    }

    /// <summary>
    /// ToList flies them all before the search; without it the first failure would keep the later
    /// flights from being flown.
    /// </summary>
    static bool Fly(FlyRequest asked) => !asked.Flights.Select(flight => Fly(asked, flight)).ToList().Contains(false);

    static bool Fly(FlyRequest asked, int flight) =>
        asked.WritesPotential ? BarSizing.Size(asked, flight) : new TrialFlight(asked, flight).Fly() is not null;
}
