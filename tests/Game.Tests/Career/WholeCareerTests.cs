using Platform.Vendors;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.RewardedNames;

namespace Tests.Career;

/// <summary>
/// All of the game, from an empty data folder, by keys and mouse alone. CAREERS=1-10 in the environment asks for more
/// seeds than one. A diary, the saves of each evening and, where there is a screen, the pictures are left in
/// artifacts/career.
/// </summary>
public class WholeCareerTests
{
    const int Flights = 20, FewestWishVideos = 2;

    /// <summary>What a career need not meet, and why.</summary>
    static readonly string[] Excused =
    [
        // No offer shows it; only the reports know its name.
        Sightings.VideoOf(CustomizerApparelUnlock),

        // A flight offers the video of one wish at most, picked by chance, and fewer than ten of these flights offer
        // any. The career must see some, and PlacementTests watches each.
        .. Extra.All.Select(extra => Sightings.VideoOf(extra.Placement)),

        // Only a failing network brings these, and the tests of the ads stage that.
        "panel AddManager/NoInternet", "panel AddManager/NotReady",

        // Would be the career's end; SettingsTests leaves by it.
        "panel SettingsManager/QuitPopup",

        // For a course that costs more than these flights earn; TrainingTests takes it.
        "panel TrainingPanel/PurchaseSuccessPanel",

        // A group gives way to its tasks before it could run.
        "task TaskGroupSO",
    ];

    public static TheoryData<int> Seeds => SeedRange.From("CAREERS", usual: 1);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AWholeCareerMeetsEverythingAndNothingGoesWrong(int seed)
    {
        var folder = Path.GetFullPath(Path.Combine(ContentLibrary.FindFolder(), $"../artifacts/career/seed-{seed}"));
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        using var diary = File.CreateText(Path.Combine(Directory.CreateDirectory(folder).FullName, "diary.txt"));
        diary.AutoFlush = true;
        using var data = new TemporaryFolder();
        var (dice, sightings, album) = (new Random(seed), new Sightings(), new CareerAlbum(folder));
        sightings.Met += album.TakeShortly;
        sightings.Met += thing => diary.WriteLine($"    {thing}");

        var (record, now) = (new SaveData(), new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc));
        while (record.SceneLevel <= Flights)
        {
            data.CopyTo(Path.Combine(folder, $"before-flight-{record.SceneLevel}"));
            PlayAnEvening(lastFlight: Math.Min(Flights, record.SceneLevel + dice.Next(4)));
            now += TimeSpan.FromHours(dice.Next(6) switch { 0 => 1, 1 => 48, _ => 24 });
        }

        AssertThatItGotOn(record);
        var missed = sightings.NeverMet.Except(Excused).ToList();
        Assert.True(missed.Count == 0, $"Never met:\n{string.Join('\n', missed)}");
        Assert.InRange(Extra.All.Count(extra => sightings.HasWatched(extra.Placement)), FewestWishVideos, int.MaxValue);

        void PlayAnEvening(int lastFlight)
        {
            using var windowClosesLast = album;
            using var game = new GameHost(
                dataFolder: data.Path, seed: dice.Next(), consent: PresetAnswer.Ask, startsAt: now);
            var evening = new CareerEvening(game, sightings, album, dice);
            do
            {
                diary.WriteLine($"Flight {record.SceneLevel}, {Clock.UtcNow:g}: {record.Money} coins, "
                    + $"{record.Gem} gems, level {record.Level}, {(AirlineCompanies)record.AirlineCompany}");
                game.InsistingOnACleanLog(evening.FlyTheNextFlight);
                (record, now) = (SaveGameBridge.Data!, Clock.UtcNow);
            } while (record.SceneLevel <= lastFlight);
        }
    }

    static void AssertThatItGotOn(SaveData record)
    {
        (string Deed, bool IsDone)[] deeds =
        [
            ("trained", record.OwnedSkills.Count > 3),
            ("changed employer", record.JobApplyOfferCount > 1),
            ("read mail", record.MailDataJson.Contains("\"isRead\":true")),
            ("dressed", record.ProfilePhotoLatestPath != ""),
            ("claimed a daily reward", record.DailyReward.ConsecutiveClaimCount > 0),
            ("spun", record.DailyWheelLastSpinDay != ""),
            ("collected a region", record.WorldMapClaimedGroupIds.Count > 0),
        ];
        Assert.Empty(deeds.Where(deed => !deed.IsDone).Select(deed => $"It never {deed.Deed}."));
    }
}
