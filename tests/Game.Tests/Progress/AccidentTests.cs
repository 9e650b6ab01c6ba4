/*
 * Stages mishaps around the save files and checks what the game makes of them. The tests write a
 * main save and a backup into a temporary folder, both encoded by Write, and then go one of two
 * ways. Some start a game host inside the test process and look at its data and its log; others
 * run the program as a process of its own through Program.Run and judge its exit code and error
 * output. Stage prepares the mishaps that need Linux and hands their undoing to a Scope, which has
 * to be disposed before the files can be compared again.
 */
using System.Diagnostics;
using System.Reflection;
using System.Runtime.Versioning;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Sunmerra.App;
using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Daily;
using Tests.Flights;

namespace Tests.Progress;

/// <summary>What can befall a career from outside: other programs, rights, editors, a second start.</summary>
public sealed class AccidentTests : IDisposable
{
    const string Career = """{"version":3,"sceneLevel":10,"playthroughCount":9,"money":420}""";

    readonly TemporaryFolder folder = new();

    string Main => folder.PathOf("save.dat");

    string Backup => folder.PathOf("save_backup.dat");

    public void Dispose() => folder.Dispose();

    [Fact]
    public void ASpinStoredYearsAheadCostsNoMoreThanADay()
    {
        Write(Main, """{"version":3,"sceneLevel":10,"dailyWheelLastSpinDay":"24000"}""");
        using var game = GameHost.WithSaves(folder);
        game.Run(1);
        Assert.False(DailyWheelSystem.Instance.IsAvailable);
        game.Pass(TimeSpan.FromDays(1));
        Assert.True(DailyWheelSystem.Instance.IsAvailable);
    }

    /// <summary>
    /// The numbers fail in different ways: 1e39 is valid JSON but beyond the largest float, about
    /// 3.4e38, while "NaN" and "Infinity" come as texts. The first two cases hold nothing that the
    /// record knows.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("""{"somethingElse":1}""")]
    [InlineData("""{"version":3,"money":"NaN"}""")]
    [InlineData("""{"version":3,"money":1e39}""")]
    [InlineData("""{"version":3,"pendingLevelEndMoney":"Infinity"}""")]
    public void ARecordThatIsEmptyOrHoldsNoAmountGivesWayToTheBackup(string json)
    {
        Write(Main, json);
        Write(Backup, Career);

        using var game = GameHost.WithSaves(folder);

        Assert.Equal((10, 420), (game.Data.SceneLevel, game.Data.CurrentMoney));
        // The refused text must survive beside the save, unchanged, although the game went on with
        // the backup.
        Assert.Equal(json, StringCrypter.DecodeBase64(File.ReadAllText(Main + ".damaged")));
    }

    [Fact]
    public void AFileThatIsHeldForAMomentIsWaitedFor()
    {
        Write(Main, Career);
        // FileShare.None shuts out other readers until the timer closes the file after about 30
        // ms, so ReadText passes only if it tries again instead of giving up at the first refusal.
        var scanner = File.Open(Main, FileMode.Open, FileAccess.Read, FileShare.None);
        using var release = new Timer(_ => scanner.Dispose(), null, dueTime: 30, Timeout.Infinite);

        Assert.Equal(Career, StringCrypter.DecodeBase64(SafeFile.ReadText(Main)!));
    }

    [Fact]
    public void TheBackupStandsInForAFileThatStaysHeld()
    {
        Write(Main, Career);
        Write(Backup, Career);
        using var scanner = File.Open(Main, FileMode.Open, FileAccess.Read, FileShare.None);

        using var game = GameHost.WithSaves(folder);

        Assert.Equal(10, game.Data.SceneLevel);
        // Both files hold the same career, so level 10 alone wouldn't tell which was read; the
        // logged message does.
        Assert.Contains(game.Logged, entry => entry.Message == "Save is damaged. Trying the backup.");
    }

    [Fact]
    public void TheRecordOfANewerBuildIsKeptBeforeItIsRewritten()
    {
        const string Newer = """{"version":4,"money":420,"spaceFlights":2}""";
        Write(Main, Newer);

        // Starting and closing the game is enough here: the copy has to exist by then, under a
        // name that ends in the record's own version.
        GameHost.WithSaves(folder).Dispose();

        Assert.Equal(Newer, StringCrypter.DecodeBase64(File.ReadAllText(Main + ".version4")));
    }

    [Fact]
    public void AFlippedBitInAMembersNameLosesNothingThatTheBackupKnows()
    {
        // One task is put into the list so that the names inside a task are written out and get
        // damaged too.
        var whole = SaveJson.Write(new SaveData { Version = SaveManager.CurrentVersion, DailyTasks = { Tasks = [new()] } });
        using var host = new TestHost(options => options with { DataFolder = folder.Path });
        // Matches a word only between an opening quote that follows a brace or comma and a closing
        // quote with a colon, which leaves out the values.
        var names = Regex.Matches(whole, @"(?<=[{,]"")\w+(?="":)");
        // Without this check a pattern that matches nothing would let the loop below pass without
        // a single round.
        Assert.InRange(names.Count, 100, 300);
        foreach (Match name in names)
        {
            var damaged = whole.ToCharArray();
            // Flips the lowest bit of the middle character. In "money" that is index 5 / 2 = 2,
            // where n turns into o and the name reads "mooey": still good JSON, but a name that
            // the record lacks.
            damaged[name.Index + name.Length / 2] ^= (char)1;
            Write(Main, new string(damaged));
            Write(Backup, whole);
            Assert.Equal(whole, SaveJson.Write(FirstWrite.OnDisk()));
            Assert.EndsWith("Trying the backup.", host.Logged[^1].Message);
            // Cleared so that a message from an earlier name can't satisfy the check of the next
            // one.
            host.Logged.Clear();
        }
    }

    /// <summary>
    /// With version 3 the unknown name makes the main record suspect, and the backup's 420 wins.
    /// With version 2 such a name is no sign of damage, and the main record's 500 stays.
    /// </summary>
    [Theory]
    [InlineData(3, 420)]
    [InlineData(2, 500)]
    public void AStrangeNameCountsOnlyInARecordOfThisVersionWhoseBackupHasNone(int version, int money)
    {
        Write(Main, $$"""{"version":{{version}},"money":500,"oldName":1}""");
        Write(Backup, """{"version":3,"money":420}""");
        using (new TestHost(options => options with { DataFolder = folder.Path }))
            Assert.Equal(money, FirstWrite.OnDisk().Money);

        // Now the backup has the same unknown name, so it is no flipped bit, and the main record
        // counts although its version is 3.
        Write(Main, """{"version":3,"money":500,"oldName":1}""");
        Write(Backup, """{"version":3,"money":420,"oldName":1}""");
        using (new TestHost(options => options with { DataFolder = folder.Path }))
            Assert.Equal(500, FirstWrite.OnDisk().Money);
    }

    [Theory]
    [InlineData("held", 2, "save.dat can't be read")]
    [InlineData("unreadable", 2, "save.dat can't be read")]
    [InlineData("second instance", 2, "already running")]
    [InlineData("damaged, read-only", 2, "could not be saved")]
    [InlineData("full disk", 2, "could not be saved: the disk is full.")]
    [SupportedOSPlatform("linux")]
    public void NoAccidentAtTheStartChangesAGoodSave(string accident, int exitCode, string said)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "It stages the accidents with Linux's rights.");
        Write(Main, accident == "damaged, read-only" ? "[" : Career);
        Write(Backup, Career);
        File.WriteAllText(folder.PathOf("settings.json"), "{");
        // Read before the staging, because afterwards the files may be locked or without rights.
        var before = (File.ReadAllText(Main), File.ReadAllText(Backup));

        // The scope ends before the comparison below, which could not open held or unreadable
        // files.
        using (var staged = new Scope())
        {
            Stage(accident, staged);
            var (code, words) = Program.Run("--headless", "--seconds", "6", "--data", folder.Path);
            Assert.Equal(exitCode, code);
            Assert.Contains(said, words);
            Assert.DoesNotContain("failed in Create", words);
        }

        Assert.Equal(before, (File.ReadAllText(Main), File.ReadAllText(Backup)));
    }

    /// <summary>
    /// "/dev/zero" never comes to an end, so a script reader without a limit would not return; the
    /// seed is too large for 32 bits.
    /// </summary>
    [Theory]
    [InlineData("--data", "")]
    [InlineData("--script", "")]
    [InlineData("--script", "/dev/zero")]
    [InlineData("--seconds", "NaN")]
    [InlineData("--quality", "99")]
    [InlineData("--seed", "99999999999")]
    public void ABadArgumentIsAnsweredWithOneSentence(params string[] arguments)
    {
        var (code, words) = Program.Run(arguments);
        Assert.Equal((2, 1), (code, words.Trim().Split('\n').Length));
    }

    /// <summary>Every number and text of the record at once, so that a member added later is tried as well.</summary>
    [Theory]
    [InlineData(int.MinValue, "-1e30")]
    [InlineData(-1, "-1")]
    [InlineData(99, "\"NaN\"")]
    [InlineData(int.MaxValue, "\"Infinity\"")]
    public void FromAnyWildValuesAFlightStillStarts(int whole, string fraction)
    {
        var record = JsonNode.Parse(SaveJson.Write(
            new SaveData { DailyTasks = { Tasks = [new()] }, GemsInFlight = 1 }))!.AsObject();
        // Spoil comes first because it overwrites the version and level as well. Money is then set
        // as a number again: a text such as "NaN" there would have the whole record refused, and
        // the other wild values would go untested.
        Spoil(record, typeof(SaveData));
        (record["version"], record["sceneLevel"], record["playerName"]) = (3, 3, new string('x', 1_000_000));
        (record["money"], record["pendingLevelEndMoney"], record["tabletRewardPresentationPending"]) =
            (whole, whole, 1);
        // The product spans the range of a long without overflowing: int.MinValue times 2^32 is
        // exactly long.MinValue.
        record["mailDataJson"] = $$"""{"mails":[null,{"sender":null,"timestamp":{{whole * (1L << 32)}}}]}""";
        Write(Main, record.ToJsonString());

        using var game = new GameHost(dataFolder: folder.Path);
        new TestPlayer(game).ChooseRoute(buys: false);
        game.WaitFor(ESceneType.GameLevel);

        var data = DataManager.Instance;
        Assert.All([data.CurrentMoney, data.CurrentGem, SaveGameBridge.Data!.TotalMiles],
            amount => Assert.InRange(amount, 0, int.MaxValue / 2));
        game.Pass(TimeSpan.FromDays(1));
        Assert.True(DailyWheelSystem.Instance.IsAvailable);

        void Spoil(JsonObject json, Type type)
        {
            // The loop assigns to the object that it walks through, so it walks over a copy of the
            // list.
            foreach (var (name, value) in json.ToList())
            {
                // JSON names differ from the properties in case only. A name without such a
                // property stops the test here with a null reference.
                var kind = type.GetProperty(
                    name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase)!
                    .PropertyType;
                // Kinds not named here keep their value. Objects are entered recursively, and so
                // are lists with exactly one element, whose type is taken from the list's type
                // argument.
                if (kind == typeof(int) || kind == typeof(long)) json[name] = whole;
                else if (kind == typeof(float)) json[name] = JsonNode.Parse(fraction);
                else if (kind == typeof(string)) json[name] = $"{whole}";
                else if (kind == typeof(List<string>)) json[name] = new JsonArray($"{whole}", "");
                else if (kind == typeof(List<int>)) json[name] = new JsonArray(whole);
                else if (value is JsonObject inner) Spoil(inner, kind);
                else if (value is JsonArray { Count: 1 } list) Spoil(list[0]!.AsObject(), kind.GenericTypeArguments[0]);
            }
        }
    }

    static void Write(string path, string json) => File.WriteAllText(path, StringCrypter.EncodeBase64(json));

    [SupportedOSPlatform("linux")]
    void Stage(string accident, Scope until)
    {
        // The test process holds the claim itself, so the program that is started next finds the
        // folder taken.
        if (accident == "second instance") until.Add(FolderClaim.Take(folder.Path)!.Dispose);
        // Read and execute let the program list the folder and open its files, but not create or
        // replace any.
        if (accident == "damaged, read-only") Restrict(folder.Path, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        foreach (var file in (string[])[Main, Backup])
        {
            if (accident == "held") until.Add(File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None).Dispose);
            // Whatever is written through this link fails as on a full disk, while the real file
            // beside it stays untouched.
            if (accident == "full disk") File.CreateSymbolicLink(file + ".new", "/dev/full");
            if (accident == "unreadable") Restrict(file, UnixFileMode.None);
        }

        void Restrict(string path, UnixFileMode mode)
        {
            // The mode is noted before it changes, so that the scope can put it back.
            var usual = File.GetUnixFileMode(path);
            File.SetUnixFileMode(path, mode);
            until.Add(() => File.SetUnixFileMode(path, usual));
        }
    }

    static class Program
    {
        /// <summary>Starts the real program, for root without its power over files' rights.</summary>
        public static (int Code, string Words) Run(params string[] arguments)
        {
            string[] command = ["dotnet", typeof(WholeGame).Assembly.Location, .. arguments];
            // Root may read and write files whatever their mode says. Dropping these two
            // capabilities makes the staged rights count for the child process.
            if (OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess)
                command = ["setpriv", "--bounding-set=-dac_override,-dac_read_search", .. command];
            using var process = Process.Start(
                new ProcessStartInfo(command[0], command[1..]) { RedirectStandardError = true })!;
            // Read to the end before waiting: a child that fills the pipe would otherwise block,
            // and the wait would never return.
            var words = process.StandardError.ReadToEnd();
            process.WaitForExit();
            return (process.ExitCode, words);
        }
    }
}
