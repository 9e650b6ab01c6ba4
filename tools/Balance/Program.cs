// Plays a career by the game's own rules and tables, and prints its curve:  dotnet run --project tools/Balance
using Balance;
using Engine.Hosting;
using Sunmerra.App;
using Sunmerra.Progress;

const int Flights = 30;

var saves = Directory.CreateTempSubdirectory();
var content = new ContentLibrary(ContentLibrary.FindFolder());
try
{
    using var host = new HeadlessHost(WholeGame.Options(content, saves.FullName));
    host.Load("Code");
    var career = new ModelCareer();
    PrintJobs(career);
    PrintFlights(career);
}
finally
{
    saves.Delete(recursive: true);
}

static void PrintJobs(ModelCareer career)
{
    Console.WriteLine($"{"airline",-20}{"level",6}{"salary",8}{"training",10}{"flights to pay it back",24}");
    foreach (var (job, training, flights) in career.Paybacks())
        Console.WriteLine($"{job.CompanyDisplayName,-20}{job.RequiredCharacterLevel,6}{job.SalaryPerFlight,8}"
            + $"{training,10}{flights,24:0.0}");
}

static void PrintFlights(ModelCareer career)
{
    var player = DataManager.Instance;
    Console.WriteLine($"\nflight  route     {"miles",6}{"pay",7}{"level",7}{"left",7}  spent on");
    for (var flight = 1; flight <= Flights; flight++)
    {
        var (route, pay) = career.Fly();
        var bought = string.Join(", ", career.Spend());
        Console.WriteLine($"{flight,6}  {route.OriginCode} - {route.DestinationCode} {route.Miles,6}{pay,7}"
            + $"{player.LevelNumber,7}{player.CurrentMoney,7}  {bought}");
    }
}
