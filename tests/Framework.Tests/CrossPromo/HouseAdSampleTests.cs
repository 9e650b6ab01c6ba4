/*
 * Checks the animated icons and the embedded square that plays clips, both through the sample
 * screen and on ads taken straight from the service. OpenSample reaches that screen by way of the
 * tester's overlay. The tests then tap, hide or destroy what is shown, or mark games as installed
 * so that the supply runs dry, and compare the promoted apps, the events heard and the tracked
 * impressions. Since four games are on offer and the sample shows three icons, exactly one game is
 * free whenever an icon needs another.
 */
using Engine.Interface;
using Engine.Picture;
using Platform.Device;
using Tervani.CrossPromo;
using Tests.Tester;
using static Tests.CrossPromo.HouseAds;

namespace Tests.CrossPromo;

public class HouseAdSampleTests
{
    static List<InteractiveIconsUiSingleDisplay> Displays => World.All<InteractiveIconsUiSingleDisplay>();

    /// <summary>
    /// Null once the player has no current ad, which is how a test sees that the square has run
    /// out.
    /// </summary>
    static string? InSquare => World.First<NativeAdVideoPlayer>()!.CurrentAd?.DisplayedAdInfo.PromotedAppId;

    [Fact]
    public void IconsMoveNeverPromoteOneGameTwiceAndGiveWayWhenTapped()
    {
        using var host = OpenSample();
        Legibility.AssertHolds(host.Screen);
        var first = host.Screen.Find<Image>("FirstIcon");
        var earlier = first.Sprite!.Texture!.Pixels;
        host.Run(0.5f);
        Assert.NotEqual(earlier, first.Sprite.Texture!.Pixels);
        Assert.Equal(3,
            Tracked("impression").Where(line => line["af_ad"] == "icon.gif").DistinctBy(line => line.Name).Count());

        // Each tap must bring the one game that no icon was showing, and must leave the
        // neighbouring icon alone.
        for (var tap = 0; tap < 5; tap++)
        {
            var before = Apps();
            host.Choose("FirstIcon", "Back");
            Assert.DoesNotContain(Apps()[0], before);
            Assert.Equal(before[1], Apps()[1]);
        }
        host.Choose("CornerIcon", "Back", "CrossPromoSample/Leave");
        // Five taps on the first icon and one on the corner icon.
        Assert.Equal(6, Tracked("click").Count);
        // Leaving the sample frees its games. Five are requested but only four exist, so the last
        // place is null.
        Assert.Equal([true, true, true, true, false],
            House.GetAdsInBulk<InteractiveIcon>(5).Select(icon => icon is not null));

        static List<string?> Apps() => Displays.ConvertAll(display => display.Ad!.DisplayedAdInfo.PromotedAppId);
    }

    [Fact]
    public void TheCornerGetsItsIconAlsoWhenTheFirstPictureToArriveIsTaken()
    {
        // The host isn't started here: the scene loads right after Initialize, so the icons have
        // to wait for pictures that are still on their way.
        using var host = new ServicesHost();
        Tervani.Core.Initialize();
        host.Load("Promotions");

        host.RunUntil(() => host.Screen.IsShown("CornerIcon"), seconds: 8);
    }

    [Fact]
    public void TheFrameOfTheIconsGoesWithTheLastOfThem()
    {
        using var host = OpenSample();
        // Asking a hidden icon for its next ad must not bring it back, and the frame has to stay
        // for the icons still in it.
        Displays[0].Hide();
        Displays[0].NextAd();
        host.Run(1);
        Assert.True(!Displays[0].IsVisible && host.Screen.IsShown("Icons"));

        // With all four games installed, the second icon finds no successor after its tap, and the
        // frame goes. The first can still be shown afterwards.
        DeviceProfile.Current.InstalledApps.AddRange([Kite, Crab, Cargo, Turnips]);
        host.Choose("SecondIcon", "Back");
        Assert.False(host.Screen.IsShown("Icons"));
        Displays[0].Show();
        Assert.True(host.Screen.IsShown("FirstIcon"));
    }

    [Fact]
    public void AnIconThatIsBrokenOrDestroyedWhileLoadingCountsNoImpression()
    {
        // The file starts like a GIF but can't be decoded, so the first icon fails while the
        // second is destroyed before its picture arrives.
        using var host = new ServicesHost(
            files: ("hosts/creatives.tervani.example/kitecourier/icon.gif", "GIF89a, or not")).Start();
        var icons = House.GetAdsInBulk<InteractiveIcon>(2);
        var heard = Array.ConvertAll(icons, icon => Listen(icon!));
        foreach (var icon in icons) icon!.Show();
        icons[1]!.Destroy();
        host.Run(1);

        Assert.Equal([["ShowFailed"], []], heard);
        Assert.Empty(Tracked("impression"));
        Assert.Null(icons[1]!.Tex);
    }

    [Fact]
    public void TheSquarePlaysClipAfterClipSkipsOneOnAClickAndHidesWhenNoneIsLeft()
    {
        using var host = OpenSample();
        var picture = host.Screen.Find<Image>("Video").Sprite!.Texture!;
        // The tuple is evaluated from left to right, so the app is read after the second in which
        // the picture changed 20 times.
        Assert.Equal((20, Kite), (ChangesInASecond(host, picture), InSquare));

        host.Run(1.2f);
        Assert.Equal(Crab, InSquare);
        // The click belongs to Crab, whose store page opens, while the square has already moved on
        // to Cargo.
        host.Screen.Press("Video");
        host.Run(1);
        Assert.Equal(("Café Crab", Cargo), (host.Screen.Read("StorePage/Title"), InSquare));

        DeviceProfile.Current.InstalledApps.AddRange([Kite, Crab, Cargo, Turnips]);
        host.Choose("Back");
        host.Run(3);
        Assert.Null(InSquare);
        Assert.False(host.Screen.CanPress("Video"));
        Assert.Equal(3, Tracked("impression").Count(line => line["af_ad"] == "clip.gif"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutANextClipTheSquareLoopsOrHides(bool loops)
    {
        using var host = new ServicesHost().Start();
        var square = House.GetAd<EmbeddedSquare>()!;
        var heard = Listen(square);
        (square.AutoDisplayNextCreation, square.LoopCreationInManualMode) = (false, loops);
        var picture = new Texture(32, 32, new byte[32 * 32 * 4]);
        square.Show(picture, new SceneObject("Holder"), _ => heard.Add("Element hidden"));
        // Seven seconds outlast the clip, so it has either begun again or ended by then.
        host.Run(7);

        // The callback for the element comes before the ad's own Hidden event.
        Assert.Equal(loops ? ["Shown"] : ["Shown", "Element hidden", "Hidden"], heard);
        Assert.Equal(loops, ChangesInASecond(host, picture) > 0);
    }

    /// <summary>
    /// Counts the steps out of 60 that altered the picture. The pixels are copied before each step
    /// because the texture may be updated in place.
    /// </summary>
    static int ChangesInASecond(TestHost host, Texture picture) => Enumerable.Range(0, 60).Count(_ =>
    {
        var before = picture.Pixels.ToArray();
        host.Step();
        return !before.AsSpan().SequenceEqual(picture.Pixels);
    });

    /// <summary>Opens the sample as a tester does, and lets it run for a second.</summary>
    static ServicesHost OpenSample()
    {
        var host = new ServicesHost().Start();
        new Overlay(host).Open().Expand("Cross-Promotion").Press("Show Icons and Square");
        host.Run(1);
        return host;
    }
}
