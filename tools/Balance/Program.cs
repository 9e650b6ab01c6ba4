// Plays careers by the game's own rules and tables, and prints their curves:  dotnet run --project tools/Balance
using Balance;
using Engine.Hosting;
using Sunmerra.App;
using Sunmerra.Progress;

const int Flights = 80;

// The career is made inside the lambda, so it is built only once Play has a host running with the
// code loaded.
Play(() => PrintJobs(new ModelCareer(Habits.OnlyFlies)));
foreach (var habits in Enum.GetValues<Habits>())
    Play(() => PrintFlights(habits));

// Gives the career a temporary save folder and a host of its own, so nothing saved by one run
// reaches the next. The host is disposed as the try block ends, before the finally deletes the
// folder it was given.
static void Play(Action career)
{
    var saves = Directory.CreateTempSubdirectory();
    try
    {
        var content = new ContentLibrary(ContentLibrary.FindFolder());
        using var host = new HeadlessHost(WholeGame.Options(content, saves.FullName));
        host.Load("Code");
        career();
    }
    finally
    {
        saves.Delete(recursive: true);
    }
}

static void PrintJobs(ModelCareer career)
{
    Console.WriteLine($"{"airline",-20}{"level",6}{"salary",8}{"training",10}{"flights to pay it back",24}");
    foreach (var (job, training, flights) in career.Paybacks())
        Console.WriteLine($"{job.CompanyDisplayName,-20}{job.RequiredCharacterLevel,6}{job.SalaryPerFlight,8}"
            + $"{training,10}{flights,24:0.0}");
}

static void PrintFlights(Habits habits)
{
    var (career, player) = (new ModelCareer(habits), DataManager.Instance);
    Console.WriteLine($"\n{habits}\nflight  route (* new) miles  stars    pay  level   coins   gems  to buy  flights to the next goal  spent on");
    // SceneLevel is read afresh each time round, so the loop relies on the career's calls to raise
    // it past 80.
    while (player.SceneLevel <= Flights)
    {
        var (flight, route, isNewCity, _, stars, pay) = career.Fly();
        var bought = string.Join(", ", career.Spend());
        // Both forms fill 24 characters, 5 + 1 + 18 or 5 + 19, which keeps the last column aligned
        // without a goal.
        var goal = career.Goal is var (name, flights) ? $"{flights,5:0.0} {name,-18}" : $"{"none",5}{"",19}";
        Console.WriteLine($"{flight,6}  {route.OriginCode} - {route.DestinationCode} {(isNewCity ? "*" : ""),-2}"
            + $"{route.Miles,7}{stars,7}{pay,7}{player.LevelNumber,7}{player.CurrentMoney,8:0}{player.CurrentGem,7}"
            + $"{career.LeftToBuy,8}  {goal}  {bought}");
    }
}
