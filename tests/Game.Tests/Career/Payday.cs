using Engine.Hosting;
using Sunmerra.Core;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Career;

/// <summary>
/// A short play with as many changes of wealth as fit in: claims, a spin, videos, purchases and a flight's pay. It goes
/// the same way, frame for frame, whenever it is played with the same seed.
/// </summary>
static class Payday
{
    /// <summary>What the player has, and the marks that say what has been had for it.</summary>
    public static string Books
    {
        get
        {
            if (SaveGameBridge.Data is not { } record || InventorySystem.InstanceIfExists is not { } inventory)
                return "";
            var packs = Content.AssetsIn<InventoryItemSO>().Select(inventory.GetItemAmount);
            var claimedTasks = record.DailyTasks.Tasks.Count(task => task.Claimed);
            return $"flight {record.SceneLevel}, xp {record.Xp}, coins {record.Money + record.PendingLevelEndMoney:0}, "
                + $"gems {record.Gem}, packs {string.Join('+', packs)}, outfits {record.UnlockedUniformNames.Count}, "
                + $"skills {record.OwnedSkills.Count}, routes {record.UnlockedDestinations.Count}, "
                + $"job {record.AirlineCompany}, regions {record.WorldMapClaimedGroupIds.Count}, "
                + $"reward {record.DailyReward.NextClaimDayIndex}, ladder {record.AdLadderWatchedCount}, "
                + $"spin {record.DailyWheelLastSpinDay}, tasks {claimedTasks} {record.DailyTasks.AllTasksBonusClaimed}";
        }
    }

    public static void Play(string dataFolder, int seed, Action beforeEachFrame)
    {
        using var game = new GameHost("MainMenu", Prepare, dataFolder, seed).WaitFor(ESceneType.CharacterRoom);
        var player = new TestPlayer(game);
        player.PickUpTablet();
        game.NextFrameSeconds = () =>
        {
            beforeEachFrame();
            return HeadlessHost.FrameSeconds;
        };

        var errands = new Errands(player);
        errands.Shop(gifts: 3);
        errands.Spin();
        errands.ClaimTheDailyReward();
        errands.ClaimDailyTasks(drawsAnew: false);
        errands.CollectRegions();
        errands.Dress(buys: true);
        errands.BuyARoute(watchesForCoins: true);
        errands.Train(watchesForCoins: true);
        errands.Apply();

        // The flight itself earns nothing until it ends, so it ends at once.
        game.GoTo(ESceneType.GameLevel);
        EventManager.Trigger(Consts.EventNames.GameEnded);
        player.WaitUntil(() => player.Screen.CanPress("CollectButton"), seconds: 20);
        player.TryPress("FillButton");
        if (seed % 2 == 0 || !player.TryWatch("RewardedButton")) player.Press("CollectButton");
        player.PickUpTablet();
    }

    static void Prepare(SaveData record)
    {
        record.SkipTo(7);
        (record.Money, record.Gem, record.Level, record.Xp) = (2500, 60, 3, 600);
        record.VisitedDestinations.AddRange([(int)FlightDestination.Hollywood, (int)FlightDestination.LasVegas]);
        record.DailyTasks.RolledDayNumber = DailyResetClock.GetDayNumberUtc(Clock.UtcNow);
        record.DailyTasks.Tasks = [new() { TargetCount = 1, CurrentProgress = 1, RewardAmount = 70 }];
    }
}
