/*
 * Checks the plan of the shipped flights as data, without flying them. EntriesOf turns a flight's
 * number, counted from 1, into the entries of its flow; TaskGroupSO.Unfold breaks these into
 * steps, which the tests compare with lessons, announcements and other flights. The two tests on
 * variety go through PlannedFlight.Career instead. xUnit makes a new instance, and with it a new
 * host, for each test.
 */
using Flows;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.SafetyBriefing;
using Sunmerra.Tours;

namespace Tests.Flights;

/// <summary>The order in which a career brings its work, read from the shipped flights.</summary>
public sealed class FlightPlanTests : IDisposable
{
    const int MostLessonsInAFlight = 3;

    /// <summary>By which word a player would know that a lesson's work has been announced.</summary>
    static readonly Dictionary<string, string> Announced = new()
    {
        ["SpecialRequests"] = "extras", ["Phones"] = "phones", ["WrongSeat"] = "wrong seat",
        ["Fire"] = "fire", ["Vacuum"] = "vacuum", ["Lavatory"] = "lavatory", ["DutyFree"] = "duty free",
        ["Payments"] = "payment", ["HeadCount"] = "head count", ["Shades"] = "shades", ["Turbulence"] = "turbulence",
        ["ScratchCards"] = "scratch cards", ["QuickGoodbyes"] = "goodbyes", ["BoardingPassCheck"] = "passes",
        ["Sickness"] = "sickness", ["SleepKits"] = "masks", ["Waking"] = "waking", ["Temperature"] = "temperature",
        ["LostItem"] = "lost", ["Spills"] = "spills", ["Nosebleed"] = "nosebleed", ["LeftBehind"] = "forgotten",
        ["Pilots"] = "cockpit", ["NervousFlyers"] = "fear", ["Interphone"] = "interphone", ["FaintedPilot"] = "faint",
        ["DirtySeats"] = "dirty seats", ["Papers"] = "passenger list",
    };

    readonly TestHost host = new();

    static LevelDatabaseSO Levels => Content.Asset<LevelDatabaseSO>("Levels");

    public void Dispose() => host.Dispose();

    [Fact]
    public void NewWorkComesWithALessonAFewAtATimeAndNeverWhereACelebrityMayReplaceIt()
    {
        var lessons = Content.AssetsIn<TutorialDefinition>().Where(lesson => lesson.IsTaskStartTrigger).ToList();

        // To the player, these kinds are the known waits and the known announcement.
        HashSet<Type> known =
            [typeof(AssignPassengersAfterSeatedTask), typeof(WaitTask), typeof(AlternatingInteractObjectTask)];
        var celebrities = Content.Asset<CelebrityFlightConfigSO>("CelebrityFlight");
        // Goes one round past the shipped flights, where the limit below is 0: a repeated flight
        // may teach nothing. The order matters, as known and lessons carry over from flight to
        // flight.
        foreach (var flight in Enumerable.Range(1, ShippedFlights.Count + ShippedFlights.LoopLength))
        {
            var novelties = 0;
            // A lesson that matches only steps of CalmAfterFire is not struck off here, and stays
            // in the list that is checked at the end.
            foreach (var entry in EntriesOf(flight).Where(entry => entry.Name != "CalmAfterFire"))
            {
                var steps = TaskGroupSO.Unfold([entry]).ToList();
                var kinds = steps.Where(step => step.TaskName != "").Select(step => step.GetType()).ToList();
                // One unknown kind is enough to make an entry new. This must be asked before the
                // kinds join the known ones, or nothing would ever be new.
                var isNew = !known.IsSupersetOf(kinds);
                known.UnionWith(kinds);
                // RemoveAll comes first, so a matched lesson is struck off whether or not the kind
                // is new, and counts only where it is first met. A lesson built into the task
                // counts only while its kind is new.
                var isTaught = lessons.RemoveAll(lesson => steps.Exists(step => lesson.MatchesTask(step.TaskName))) > 0
                    || isNew && steps.Exists(HasALessonOfItsOwn);
                Assert.True(flight == 1 || isTaught || !isNew, $"Flight {flight} needs a lesson for {entry}.");
                if (isTaught) novelties++;
            }

            var mayTeach = flight <= ShippedFlights.Count && !celebrities.BringsCelebritiesAtLevel(flight);
            Assert.True(flight == 1 || novelties <= (mayTeach ? MostLessonsInAFlight : 0),
                $"Flight {flight} brings {novelties} new things.");
        }

        // One follows a lost emergency only, and the gate is a scene of its own.
        Assert.Equal(["GateTutorial", "MessTutorial"], lessons.Select(left => left.Name).Order());
    }

    [Fact]
    public void EachFlightsAnnouncementNamesAllThatItBringsAndNothingElse()
    {
        var features = Content.Asset<NewFeatureCatalogSO>("NewFeatures").Features;
        var lessons = Content.AssetsIn<TutorialDefinition>().Where(lesson => lesson.IsTaskStartTrigger).ToList();
        // FirstFlightWith gives 0 for a lesson that no shipped flight uses, so asking for more
        // than 1 drops these along with those of the first flight. The rest need a word in
        // Announced, where a missing name throws.
        List<(string Word, int Flight)> novelties =
        [
            ("the gate", Content.Asset<AirportConfigSO>("AirportConfig").FirstAirportLevel),
            ("safety briefing", FirstFlightWith(HasALessonOfItsOwn)),
            .. lessons.Select(lesson => (lesson, flight: FirstFlightWith(task => lesson.MatchesTask(task.TaskName))))
                .Where(met => met.flight > 1)
                .Select(met => (Announced[met.lesson.Name.Replace("Tutorial", "")], met.flight)),
        ];

        // Each word must occur in just one announcement, and at the right flight: no match gives
        // an empty list and two matches a list of two, neither of which equals the single pair
        // expected.
        Assert.All(novelties, novelty => Assert.Equal([novelty], features
            .Where(feature => feature.InfoText.Contains(novelty.Word, StringComparison.OrdinalIgnoreCase))
            .Select(feature => (novelty.Word, feature.Task.MinimumLevel))));
        Assert.Distinct(features.Select(feature => feature.Task.MinimumLevel));

        static int FirstFlightWith(Func<BaseTaskSo, bool> isIt) => Enumerable.Range(1, ShippedFlights.Count)
            .FirstOrDefault(flight =>
                TaskGroupSO.Unfold(EntriesOf(flight).Where(entry => entry.Name != "CalmAfterFire")).Any(isIt));
    }

    [Fact]
    public void TheCelebritiesAskOnlyForWhatTheFirstFourFlightsHaveTaught()
    {
        var known = TaskGroupSO.Unfold(Enumerable.Range(1, 4).SelectMany(EntriesOf));
        var asked = TaskGroupSO.Unfold(Levels.CelebrityFlightLevel!.TaskFlow.Tasks);
        Assert.Empty(asked.Except(known).Select(task => task.Name));
    }

    /// <summary>She would wait for him to finish, and hang up before she has said a word.</summary>
    [Fact]
    public void TheAttendantNeverCallsWhileTheCaptainHasJustBegunToSpeak()
    {
        var flights = Enumerable.Range(1, ShippedFlights.Count + 3 * ShippedFlights.LoopLength).Select(EntriesOf)
            .Append(Levels.CelebrityFlightLevel!.TaskFlow.Tasks.OfType<BaseTaskSo>());
        Assert.All(flights, flight =>
        {
            // Groups and steps that are no work drop out, so such a step between the sound and the
            // call does not hide that one follows the other.
            var steps = TaskGroupSO.Unfold(flight)
                .Where(step => step is PlaySoundTask or (not TaskGroupSO and { IsWork: true })).ToList();
            // Pairs each step with the next: A, B, C become (A, B) and (B, C).
            Assert.DoesNotContain(steps.Zip(steps.Skip(1)),
                pair => pair is (PlaySoundTask, InteractObjectTask { TargetObjectTypeName: nameof(PhoneObject) }));
        });
    }

    /// <summary>Counted in lines of the flows; dotnet run --project tools/Flows all prints them.</summary>
    [Fact]
    public void AFlightIsUnlikeItsNeighbourAndHasFourNewTasksInEachRound()
    {
        const int LeastNew = 4;
        const float MostInCommon = 0.45f;
        var career = PlannedFlight.Career(Levels, 60);
        // Flight n stands at index n - 1, so the one before it is at n - 2. The limit holds for
        // the average, not for each pair.
        Assert.InRange(career.Skip(1).Average(flight => flight.ShareWith(career[flight.Number - 2])), 0, MostInCommon);
        // Compared with the flight one round earlier; here each flight must pass by itself.
        Assert.All(career.Skip(ShippedFlights.Count), flight => Assert.InRange(
            flight.NewSince(career[flight.Number - 1 - ShippedFlights.LoopLength]), LeastNew, int.MaxValue));
    }

    [Fact]
    public void UpToTheFortiethEverySecondFlightAtLeastHasSomethingNew()
    {
        var career = PlannedFlight.Career(Levels, 40);
        // One of two neighbours may lack news, but not both.
        Assert.All(career.Skip(1), flight =>
            Assert.NotEmpty(career[flight.Number - 2].News.Concat(flight.News)));
    }

    /// <summary>
    /// Such a task counts as taught without a TutorialDefinition that matches it.
    /// </summary>
    static bool HasALessonOfItsOwn(BaseTaskSo task) => task is HostessBriefingQteTask;

    /// <summary>What a flight's flow has left when its placement windows have taken their turn.</summary>
    static IEnumerable<BaseTaskSo> EntriesOf(int flight) =>
        Levels.Levels[Levels.GetProgressionIndex(flight)].TaskFlow.TasksInTurn(flight - 1).OfType<BaseTaskSo>();
}
