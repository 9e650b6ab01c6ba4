/*
 * Checks that the services survive being stopped at awkward moments. One test quits while answers
 * are still outstanding; the other restarts the services from the tester's overlay and then shows
 * a rewarded ad through to its reward.
 */
using Platform.Device;
using Platform.Pages;
using Platform.Vendors;
using Tervani.Ads;
using Tests.Tester;

namespace Tests.Services;

public class RestartTests
{
    /// <summary>
    /// The frame counts stop the start at different stages. The promotions answer takes three
    /// seconds, so it can still be under way when the world quits.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(20)]
    [InlineData(60)]
    public void QuittingWhileTheServicesWaitForTheirAnswersWarnsOfNothing(int frames)
    {
        var host = new ServicesHost();
        ConductTable.Current.Set("promotions", Behaviour.Answer, seconds: 3);
        ConsentPreset.Answer = PresetAnswer.Accept;
        Tervani.Core.Initialize();
        host.Step(frames);

        World.Current.Quit();
        host.Dispose();

        // The log is read after Dispose, so warnings from the shutdown count too. Comparing
        // messages makes a failure show them.
        Assert.Empty(host.Logged.Where(line => line.Severity != Severity.Info).Select(line => line.Message));
    }

    [Fact]
    public void AfterTheTestersRestartOfTheServicesTheOverlayIsBackAndAnAdPays()
    {
        using var host = new ServicesHost().Start();
        var before = ServicesHost.Get<IAdvertisementsService>();
        var overlay = new Overlay(host).Open().Expand("Cleanup");

        overlay.Press("Core Reinit");
        host.Run(5);

        // The service has to be fetched again, since the restart must have made a new one.
        var ads = ServicesHost.Get<IAdvertisementsService>();
        Assert.True(Tervani.Core.IsInitialized && ads != before && overlay.Service.IsVisible);
        overlay.Service.Hide();
        IRewardedAdResult? result = null;
        ads.GetRewardedController()!.Show(given => result = given, "offer");
        host.RunUntil(() => AdPage.IsOpen);
        host.RunUntil(() => result is not null, seconds: 15);
        Assert.True(result!.WasRewarded);
    }
}
