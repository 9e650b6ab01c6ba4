/*
 * Plays real spots on the ad page and checks what the player sees, hears and is rewarded with. One
 * test runs inside the full game to prove that the flight is paused; the others use the services
 * alone, through AdRig. OpenPage leads most of these to an open page, after which a test closes
 * it, presses its buttons or lets it run out and then reads the list of results.
 */
using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Platform.Pages;
using Platform.Vendors;
using Sunmerra.Core;
using Tervani.Ads;
using Tests.Tester;

namespace Tests.Ads;

public class AdPageTests
{
    [Fact]
    public void DuringASpotTheFlightStandsStillAndOnlyTheSpotIsHeard()
    {
        using var host = GameHost.InFlight();
        var (ear, ads) = (new Ear(host), ServicesHost.Get<IAdvertisementsService>().GetRewardedController()!);
        host.Run(6);
        // Makes sure that a game sound is under way when the spot begins, so that its pause can be
        // observed.
        ESoundType.Turbulence.Play();
        List<IRewardedAdResult> results = [];
        ads.Show(results.Add);
        host.RunUntil(() => AdPage.IsOpen);
        host.Step();
        // Sources that ignore the pause belong to the spot. The list is fixed now, so later checks
        // compare the same sounds.
        var gameSounds = Mixer.Playing.Where(source => !source.IgnoresPause).ToList();
        var before = Everything();

        // Keys and mouse must have no effect on the flight while the page is open.
        host.Hold(Key.W, 0.5f);
        host.Look(new(300, 0));
        Assert.InRange(Ear.Level(ear.Listen(3)), -32, -12);
        Assert.Equal(before, Everything());
        // With the music group silenced nothing may be left to hear, which shows that the spot was
        // the only sound. The short listen before the check lets the old level run out.
        Mixer.SetLevel(SoundGroup.Music, Mixer.Silence);
        ear.Listen(0.1f);
        Assert.Equal(0, Ear.Peak(ear.Listen(0.5f)));

        host.RunUntil(() => results.Count > 0);
        Assert.True(Ear.Peak(ear.Listen(0.5f)) > 0);
        var facing = World.First<Camera>()!.Object.Rotation;
        host.Look(new(300, 0));
        host.Run(0.3f);
        Assert.NotEqual(facing, World.First<Camera>()!.Object.Rotation);

        // Snapshot of the positions outside the page, the play times of the game's sounds and the
        // clock. Two equal strings mean that none of these has moved.
        string Everything() => string.Join(' ', World.All<Component>()
            .Where(part => part.Object.GetInParents<AdPage>() is null)
            .Select(part => part.Object.Position.GetHashCode())
            .Concat(gameSounds.Select(source => source.Time.GetHashCode())).Append(Clock.Time.GetHashCode()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ClosingEarlyIsPossibleSaysWhatItCostsAndCostsIt(bool byKey)
    {
        using var rig = new AdRig().Start();
        // The reward is earned between 4.5 and 5.2 seconds, so this closes just before it and the
        // next test just after.
        var results = OpenPage(rig, seconds: 4.5f);
        Assert.Equal("Close Without Reward", rig.Host.Screen.Read("Leave"));

        if (byKey) rig.Host.Tap(Key.Escape);
        else rig.Host.Screen.Press("Leave");
        rig.Host.Step(2);

        // Closing early still counts as a successful show; only the reward is lost.
        Assert.Equal((true, false), (results.Single().WasSuccess, results.Single().WasRewarded));
    }

    [Fact]
    public void OnceTheRingHasRunDownClosingKeepsTheReward()
    {
        using var rig = new AdRig().Start();
        var results = OpenPage(rig, seconds: 5.2f);
        Assert.Contains("Reward earned!", rig.Host.Screen.Texts);
        rig.Host.Tap(Key.Escape);
        rig.Host.Step(2);
        Assert.True(results.Single().WasRewarded);
    }

    [Fact]
    public void EverySpotComesOnceInARoundHasItsOwnWordsAndTuneAndCanBeRead()
    {
        using var rig = new AdRig().Start();
        // Add returns false for something already present, so a tune, teaser, brand or reply that
        // comes twice in the round fails.
        HashSet<object> seen = [];
        foreach (var _ in AdMarket.Current.Spots)
        {
            var results = OpenPage(rig, seconds: 1);
            var tune = Mixer.Playing.Single().Clip;
            Assert.InRange(tune.Length, 4, AdPage.Seconds + 0.6f);
            Assert.True(seen.Add(tune) && seen.Add(rig.Host.Screen.Read("Teaser")));

            rig.Host.Run(2.5f);
            Legibility.AssertHolds(rig.Host.Screen);
            // Asking is what sets WasClicked in the result below.
            rig.Host.Screen.Press("Ask");
            Assert.True(seen.Add(rig.Host.Screen.Read("Brand")) && seen.Add(rig.Host.Screen.Read("Reply")));
            var card = rig.Host.Screen.Find<Element>("Card").ScreenRect;
            Assert.All(rig.Host.Screen.Find<Element>("Card").Object.AllInChildren<Label>(), label =>
                Assert.True(label.ScreenRect.Size.X < card.Size.X - 20, $"\"{label.Text}\" is too wide"));

            // The page is left to run out, since each spot must end before the next can be shown.
            rig.Host.RunUntil(() => results.Count > 0);
            Assert.True(results[0] is { WasClicked: true, WasRewarded: true });
        }
    }

    [Fact]
    public void ATesterPreparesAndShowsAnAdAndSeesThePatternStep()
    {
        // A pattern of three entries lets a single show appear as a move to index 1.
        using var rig = new AdRig(""" "defaultPattern": "mmm" """).Start();
        var overlay = new Overlay(rig.Host).Open().Expand("Advertisements Tester", "Rewarded", "Logs");
        overlay.Press("Rewarded/Prepare()");
        rig.Host.RunUntil(() => overlay.Screen.Texts.Contains("Rewarded Ready"));

        overlay.Press("Rewarded/Show()");
        // Long enough for the spot to finish and its result to reach the log.
        rig.Host.Run(7);

        Assert.Single(overlay.Screen.Texts, text => text.Contains("ShowResult Callback: Rewarded WasRewarded:True"));
        overlay.Expand("Pattern Selector", "Rewarded");
        Assert.Single(overlay.Screen.Texts, text => text.StartsWith("[Pattern Default] Index: 1"));
        overlay.Expand("Business Logic", "AdImpressionTracking");
        Assert.Single(overlay.Screen.Texts, text => text.StartsWith("ad impression :rewarded revenue"));
    }

    /// <summary>
    /// The seconds count from the opening of the page. The returned list is filled later, when the
    /// page closes or ends.
    /// </summary>
    static List<IRewardedAdResult> OpenPage(AdRig rig, float seconds)
    {
        rig.Host.RunUntil(() => rig.Rewarded.IsReady);
        var results = rig.Show();
        rig.Host.RunUntil(() => AdPage.IsOpen);
        rig.Host.Run(seconds);
        return results;
    }
}
