using Platform.Device;
using Platform.Publisher;
using Sunmerra.Progress;

namespace Tests.Daily;

/// <summary>The clocks and the network, as the tests of the daily features set them.</summary>
static class Days
{
    public static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>The managers alone, once they know what day it is.</summary>
    public static GameHost Start(
        Action<SaveData>? prepare = null, TemporaryFolder? saves = null, Action? beforehand = null,
        params (string, string)[] files)
    {
        var game = new GameHost("Code", prepare, saves?.Path, files: files);
        beforehand?.Invoke();
        game.RunUntil(() => DailyTaskService.InstanceIfExists is { IsInitialized: true }
            && DailyRewardService.Instance.IsInitialized, seconds: 20);
        game.Run(0.5f);
        return game;
    }

    /// <summary>Lets time pass for device and servers alike, in one frame.</summary>
    public static void Pass(this TestHost host, TimeSpan time) => World.Current.Step((float)time.TotalSeconds);

    /// <summary>Sets the servers ahead of the device.</summary>
    public static void SetServers(TimeSpan lead) =>
        Web.Host<FirstTimeHost>().Lead = Web.Host<SecondTimeHost>().Lead = lead;

    public static void SetNetwork(Behaviour behaviour) => ConductTable.Current.Set("time", behaviour);

    public static void OwnEveryOutfit(SaveData record) => record.UnlockedUniformNames.AddRange(
        Content.Asset<PlayerCharacterDatabaseSO>("PlayerCharacterDatabase").CollectOutfits().Select(one => one.Id));

    /// <summary>Presses a button that plays a video, and watches it to its end.</summary>
    public static void WatchFor(this GameHost game, string button)
    {
        game.AwaitVideo();
        game.ChooseByKeys(button);
        game.WatchAd();
    }
}
