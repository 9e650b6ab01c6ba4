/*
 * Checks how progress is kept on disk across restarts: the file format, the backup, the upgrade of
 * old saves and the handling of failed writes. A test usually prepares files in a temporary
 * folder, starts a game on it, and then looks at the loaded record or at the files. Disposing a
 * game writes its progress, so a second start on the same folder plays the part of a restart. One
 * game must therefore be disposed before the next begins.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Progress;

public sealed class SaveFileTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    string Main => folder.PathOf("save.dat");

    string Backup => folder.PathOf("save_backup.dat");

    public void Dispose() => folder.Dispose();

    [Fact]
    public void MoneyEarnedInTheFrameOfQuittingIsThereAfterARestart()
    {
        // No frame runs between the changes and the end of this block, so only the save made on
        // disposal can keep them. The name also comes back trimmed.
        using (var game = Start())
        {
            game.Data.SetPlayerName("  Mira ");
            game.Data.GemUpdated(7);
            game.Data.MoneyUpdated(250);
        }

        using var again = Start();
        Assert.Equal((250, 7, "Mira"), (again.Data.CurrentMoney, again.Data.CurrentGem, again.Data.PlayerName));
    }

    [Fact]
    public void WhereNobodyCanSaveTheLogSaysThatNothingIs()
    {
        // A bare host has no game and so no one to carry out the save; the request must leave a
        // line in the log instead of passing silently.
        using var host = new TestHost();
        SaveGameBridge.Persist();
        Assert.Contains(host.Logged, line => line.Message.Contains("not saved"));
    }

    [Fact]
    public void TheFileIsBase64OfJsonThatBeginsWithItsVersion()
    {
        // Starting and quitting at once is enough to write a new game's files.
        Start().Dispose();

        var json = System.Text.Encoding.UTF8.GetString(Convert.FromBase64String(File.ReadAllText(Main)));

        // These checks pin the order of the fields and the defaults of a new save, so adding,
        // renaming or moving a field at these places breaks them.
        Assert.StartsWith("""{"version":3,"lastSavedUtcTicks":""", json);
        Assert.Contains("""
            "promotionUnlocked":0,"dailyReward":{"lastClaimDayNumber":-1,"nextClaimDayIndex":1,
            """, json);
        Assert.EndsWith("\"worldMapLastSeenVisitedCountPart2\":0}", json);
        Assert.Equal(File.ReadAllText(Main), File.ReadAllText(Backup));
        Assert.Equal(
            """{"version":1,"SavedCharacters":[]}""",
            StringCrypter.DecodeBase64(File.ReadAllText(folder.PathOf("character.dat"))));
    }

    /// <summary>
    /// An empty file counts as damaged and gives one warning. With null no main file is written at
    /// all, and the backup is then used without a warning.
    /// </summary>
    [Theory]
    [InlineData("garbage!", 1)]
    [InlineData("", 1)]
    [InlineData("bnVsbA==", 1)]
    [InlineData(null, 0)]
    public void TheBackupStandsInForAMainFileThatIsDamagedOrGone(string? mainText, int warnings)
    {
        Write(Backup, """{"version":3,"money":420}""");
        if (mainText is not null)
            File.WriteAllText(Main, mainText);

        using var game = Start();

        Assert.Equal(420, game.Data.CurrentMoney);
        Assert.Equal(warnings, game.Logged.Count(entry => entry.Message == "Save is damaged. Trying the backup."));
    }

    [Fact]
    public void TwoDamagedFilesGiveANewGameAndAreKept()
    {
        File.WriteAllText(Main, "garbage one");
        File.WriteAllText(Backup, "garbage two");

        using (var game = Start())
        {
            game.ExpectError("Backup is damaged too. Creating a new save.");
            Assert.Equal((0, 1), (game.Data.CurrentMoney, game.Data.SceneLevel));
        }

        // The files are read after the game has quit, so its own saving must not have destroyed
        // them either. Only the contents are compared, which leaves the names of the kept copies
        // open.
        var kept = Directory.GetFiles(folder.Path).Select(File.ReadAllText).ToHashSet();
        Assert.Superset(new HashSet<string> { "garbage one", "garbage two" }, kept);
    }

    [Fact]
    public void AVersionOneSaveOwnsItsOutfitsUnderTodaysIds()
    {
        // The record holds a null entry, a duplicate, a null list and an unknown field, none of
        // which may stop it from loading.
        Write(Main, """
            {"version":1,"unlockedUniformNames":["VIP_2","hostess_a_vip",null,"VIP_1","VIP_2"],
             "vipOutfitActiveId":"VIP_3","ownedSkills":null,"unknown":5}
            """);

        using var game = Start();

        var record = SaveGameBridge.Data!;
        Assert.True(CosmeticUnlockPersistence.IsUniformUnlocked("host_a_vip"));
        // Old ids stay in place, the duplicate included, and the null is dropped. Only host_a_vip
        // is appended, since hostess_a_vip was there already.
        Assert.Equal(["VIP_2", "hostess_a_vip", "VIP_1", "VIP_2", "host_a_vip"], record.UnlockedUniformNames);
        Assert.Equal((3, "hostess_b_vip"), (record.Version, record.VipOutfitActiveId));
        // A null list of skills must answer as an empty one.
        Assert.False(SaveGameBridge.IsSkillOwned("any"));
    }

    [Fact]
    public void ACosmeticIsUnlockedOnceAndForGood()
    {
        using (Start())
        {
            Assert.True(CosmeticUnlockPersistence.TryUnlockApparel(2, "scarf", 1));
            Assert.True(CosmeticUnlockPersistence.TryUnlockHair(0, "bun"));
            // A negative index or a blank name is refused, although nothing of that kind was
            // unlocked before.
            Assert.False(CosmeticUnlockPersistence.TryUnlockApparel(-1, "scarf", 1));
            Assert.False(CosmeticUnlockPersistence.TryUnlockUniform(" "));
        }

        using var again = Start();
        // False now means already owned, which shows that the unlocks outlived the restart.
        Assert.False(CosmeticUnlockPersistence.TryUnlockApparel(2, "scarf", 1));
        Assert.False(CosmeticUnlockPersistence.TryUnlockHair(0, "bun"));
        // Ownership is kept per material: having the scarf in material 1 does not unlock it in
        // material 0.
        Assert.False(CosmeticUnlockPersistence.IsApparelUnlocked(2, "scarf", materialIndex: 0));
    }

    [Fact]
    public void AFirstSaveTakesOverWhatOlderBuildsStored()
    {
        // This host only stores preferences in the folder and writes no save, so the game started
        // below has to build its first record from them.
        using (new TestHost(options => options with { DataFolder = folder.Path }))
        {
            Preferences.SetFloat("Money", 75);
            Preferences.SetFloat("SensitivityX", 0.9f);
            Preferences.SetInt("SceneLevel", 4);
            Preferences.SetInt("WesternAirlinesApplied", 1);
            Preferences.SetInt("EuropaApplied", 2);
            Preferences.SetInt("UiUnlock_Map", 1);
            Preferences.SetInt("MovementTutorialCompleted", 1);
            Preferences.SetString("DailyReward_State_v1", """{"nextClaimDayIndex":5}""");
            Preferences.SetString("DailyTasks_State_v2", "not json");
        }

        using (var game = Start())
        {
            var record = SaveGameBridge.Data!;
            Assert.Equal((75, 4), (record.Money, record.SceneLevel));
            // The reward state lacks the last claim day, which becomes -1. The unreadable task
            // state falls back to its defaults without stopping the rest from being taken over.
            Assert.Equal((5, -1), (record.DailyReward.NextClaimDayIndex, record.DailyTasks.RolledDayNumber));
            Assert.Equal(AirlineCompanies.NortheasternAirlines, game.Data.CurrentAirlineCompany);
            Assert.True(SaveGameBridge.IsAirlineApplied(AirlineCompanies.WesternAirlines));
            // Only a stored 1 counts as applied; Europa's 2 does not.
            Assert.False(SaveGameBridge.IsAirlineApplied(AirlineCompanies.Europa));
            Assert.True(SaveGameBridge.IsUiUnlock("UiUnlock_Map"));
            Assert.True(game.Data.IsTutorialCompleted(Consts.PlayerPrefKeys.Tutorials.MovementTutorial));

            // The old sensitivity is reset once; what the player chooses afterwards stays.
            Assert.Equal(0.5f, record.SensitivityX);
            record.SensitivityX = 0.8f;
        }

        using var again = Start();
        Assert.Equal(0.8f, SaveGameBridge.Data!.SensitivityX);
    }

    [Fact]
    public void AFailedWriteIsToldSparesTheBackupAndIsMadeGoodAsSoonAsThereIsRoom()
    {
        using var game = Start();
        // Lets the first save finish, so that the failure below belongs to the gem update.
        game.Run(seconds: 5);
        // A folder that bears the name of the file to be written makes the write fail.
        var obstacle = Directory.CreateDirectory(Main + ".new");

        game.Data.GemUpdated(5);
        game.RunUntil(() => !SaveManager.Instance.IsSaving);
        game.ExpectError("SAVE ERROR: ");
        var screen = new Engine.Interface.ScreenDriver(game);
        Assert.StartsWith("Your progress isn't being saved: ", screen.Read("UnsavedNotice/Line"));
        // The backup still holds the state before the update: a failed write must not touch it.
        Assert.Equal(0, Read(Backup).Gem);

        obstacle.Delete();
        // Nothing changes the data here, so the save that now succeeds is a repeated attempt made
        // by the game itself.
        game.Run(seconds: 6);
        Assert.Equal((5, false), (Read(Backup).Gem, screen.IsShown("UnsavedNotice/Line")));

        // Ten changes within one frame must be on disk two frames later: 5 + 10 = 15. The notice
        // must not return for them.
        for (var i = 0; i < 10; i++)
            game.Data.GemUpdated(1);
        game.Step(2);
        Assert.Equal((15, false), (Read(Backup).Gem, SaveManager.Instance.IsSaving));
        Assert.False(screen.IsShown("UnsavedNotice/Line"));
    }

    /// <summary>
    /// Reads straight from disk, past the running game's record, so a test sees what was really
    /// written.
    /// </summary>
    static SaveData Read(string path) => SaveJson.Read<SaveData>(StringCrypter.DecodeBase64(File.ReadAllText(path)))!;

    static void Write(string path, string json) => File.WriteAllText(path, StringCrypter.EncodeBase64(json));

    /// <summary>
    /// Each call uses the same folder, which is what carries progress from one game to the next.
    /// </summary>
    GameHost Start() => GameHost.WithSaves(folder);
}
