using Sunmerra.Books;
using Sunmerra.Progress;

namespace Balance;

/// <summary>A decent player: earns the middle tip, trains for the next job first, and then sees the world.</summary>
sealed class ModelCareer
{
    const float Tip = FlightEndSummaryTracker.MiddleTip;
    const int TypicalMiles = 3500;
    const int FlightsBeforeTraining = 2;

    // A line through what the test player scores with the plainest supplies; later flights repeat, and level off.
    const int FirstScore = 165, ScoreGainPerFlight = 28, HighestScore = 310;

    readonly DataManager player = DataManager.Instance;
    readonly SkillManager skills = SkillManager.Instance;

    /// <summary>
    /// For each step up the ladder: what its new skills cost, and how many typical flights' raise that is.
    /// </summary>
    public IEnumerable<(AirlineRequirementObject Job, int Training, float Flights)> Paybacks()
    {
        var route = FlightRouteInfo.Invalid with { IsValid = true, Miles = TypicalMiles };
        var ladder = player.GetAllAirlines();
        var known = skills.SkillsNeededFor(ladder[0]).ToHashSet();
        foreach (var (before, job) in ladder.Zip(ladder.Skip(1)))
        {
            var training = skills.SkillsNeededFor(job).Where(known.Add).Sum(skill => skill.Cost);
            var raise = FlightSalary.For(route, job.SalaryPerFlight - before.SalaryPerFlight).Total * Tip;
            yield return (job, training, training / raise);
        }
    }

    /// <summary>Flies to a new city if one is open, else on the longest open route.</summary>
    public (FlightRouteInfo Route, int Pay) Fly()
    {
        var origin = player.GetDestination(player.CurrentLocation);
        var route = player.GetUnlockedDestinations()
            .Select(city => FlightRouteInfo.Between(origin, player.GetDestination(city)))
            .Where(candidate => candidate.IsValid)
            .MaxBy(candidate => (!player.IsDestinationVisited(candidate.Target), candidate.Miles));
        player.SelectDestination(route.Target);

        var pay = Maths.RoundToInt(player.GetCurrentFlightSalary().Total * Tip);
        player.LevelCompleted(Math.Min(FirstScore + (player.SceneLevel - 1) * ScoreGainPerFlight, HighestScore));
        player.MoneyUpdated(pay);
        player.CompleteFlightArrival();
        return (route, pay);
    }

    /// <summary>Spends what there is, and names what it went on.</summary>
    public IEnumerable<string> Spend()
    {
        var next = player.GetAllAirlines()
            .SkipWhile(job => player.GetJobState(job) != JobState.Current).ElementAtOrDefault(1);
        var mayTrain = player.SceneLevel > FlightsBeforeTraining;
        if (mayTrain && next is not null && player.GetJobState(next) != JobState.LockedByLevel)
        {
            foreach (var skill in skills.SkillsNeededFor(next).Where(skills.TryPurchaseSkill))
                yield return skill.SkillName;
            if (!player.TryApplyToAirline(next))
                yield break;
            yield return $"joins {next.CompanyDisplayName}";
        }

        var cheapestFirst = player.GetAllDestinations().OrderBy(city => city.GoldUnlockCost);
        if (cheapestFirst.FirstOrDefault(city => player.TryUnlockDestination(city.Destination)) is { } bought)
            yield return bought.DisplayName;
    }
}
