/*
 * Plays the skip offer on a small floor with a blanket drop point, two wounds and a cup, while a
 * FlowRig runs the blanket task on the same game. A test aims at a thing, answers through a key
 * binding and then reads the screen, the hands and the endings recorded by the rig. The
 * constructor leaves the player aimed at the drop point with the task running, so tests start with
 * the offer in reach. Ads are played, closed early or lost through the game host, which lets the
 * tests separate a paid skip from a failed one.
 */
using Engine.Sound;
using Platform.Pages;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Tests.Hud;

/// <summary>The offer of an ad or gems, as a player meets it on a drop point whose supply was not bought.</summary>
public sealed class SkipOfferTests : IDisposable
{
    const string Panel = "AdSkip/Offer";

    /// <summary>
    /// The kit template and its catalog entry give FirstAidKit a prefab, which the emergency skip
    /// needs to have something to put into the hands.
    /// </summary>
    readonly Floor floor = new(
        Floor.Thing("Place", nameof(BlanketRelease), 0, 1.5f, """ "allowedObjectTypeNames": ["BlanketObject"] """)
        + Floor.Thing("Wound", nameof(Wound), 1, 1.5f) + Floor.Thing("Cup", nameof(Cup), -1, 1.5f)
        + Floor.Thing("OtherWound", nameof(Wound), 2, 1.5f),
        ("Kit.template.json", """{ "Bottle": {} }"""),
        ("kit.assets.json", """
            { "DeliveryItemPrefabCatalog": {
              "type": "DeliveryItemPrefabCatalogSO", "entries": [{ "itemType": "FirstAidKit", "prefab": "Kit" }] } }
            """));

    readonly FlowRig rig;

    public SkipOfferTests()
    {
        rig = new FlowRig(floor.Game);
        // No delay and the two override flags let the task start although its supply is missing;
        // the second chore gives the flow somewhere to go afterwards.
        rig.Run(new Chore
        {
            TaskName = "Blanket", Delay = 0, OverrideLevelGate = true, AllowWhenRequirementsMissing = true,
            RequiredContentSubCategory = Content.Asset<ContentSubCategorySo>("SupplyBlanket"),
        }, FlowRig.Chore("After"));
        Floor.Activate(typeof(BlanketRelease), typeof(Wound), typeof(Cup));
        floor.AimAt("Place");
    }

    public void Dispose() => floor.Dispose();

    [Fact]
    public void AnAdClosedEarlyPaysNothingAndCanBeTriedAgain()
    {
        floor.Game.AwaitVideo();
        Assert.Equal("Serve", floor.Screen.Read("WatchAd/Words"));
        Assert.Contains("Blanket requested", floor.Screen.Texts);
        Assert.True(floor.Screen.IsShown("Corner/Gems"));
        Legibility.AssertHolds(floor.Screen);

        Answer("WatchAd");
        Assert.False(floor.Screen.IsShown(Panel));
        floor.Game.CloseAdEarly();
        floor.Game.Run(1);
        // A second has passed since the early close and the task is still open, so the same key
        // can ask for another ad.
        Assert.Empty(rig.Ended);
        Answer("WatchAd");
        floor.Game.WatchAd();
        floor.Game.Run(1);

        Assert.Equal(["Blanket Completed AdSkip"], rig.Endings);
        Assert.False(floor.Screen.IsShown(Panel) || floor.Screen.IsShown("Corner/Gems"));
    }

    [Fact]
    public void AnAdThatNeverReportsItsEndIsOverWhenTheServicesRestart()
    {
        floor.Game.AwaitVideo();
        Answer("WatchAd");
        floor.Game.RunUntil(() => AdPage.IsOpen, seconds: 3);
        // Destroying the page takes away the ad without any report of closing or reward, and the
        // sound stays paused until the services go down.
        World.First<AdPage>()!.Object.Destroy();

        floor.Game.WithoutVideos(() => floor.Game.RunUntil(() => !Mixer.Paused, seconds: 1));
        floor.Game.AwaitVideo();
        floor.Game.Run(1);
        Assert.Empty(rig.Ended);
        Answer("WatchAd");
        floor.Game.WatchAd();
        floor.Game.Run(1);

        Assert.Equal(["Blanket Completed AdSkip"], rig.Endings);
    }

    /// <summary>
    /// One gem short buys nothing; the exact price skips and leaves 0; the exact price with an
    /// unrelated chore run instead skips nothing and keeps the gems.
    /// </summary>
    [Theory]
    [InlineData(1, true, false)]
    [InlineData(0, true, true)]
    [InlineData(0, false, false)]
    public void GemsGoOnlyForASkipThatHappens(int missing, bool isBlocked, bool isSkipped)
    {
        // The price is read from the button, so the cases hold whatever it is set to.
        var gems = int.Parse(floor.Screen.Read("PayGems/Words")) - missing;
        floor.Game.Data.GemUpdated(gems);
        if (!isBlocked) rig.Run(FlowRig.Chore("Unrelated"));

        Answer("PayGems");

        Assert.Equal((isSkipped ? 0 : gems, isSkipped), (floor.Game.Data.CurrentGem, rig.Ended.Count > 0));
        Assert.Equal(!isSkipped, rig.Runner.IsAdSkipAvailable(TaskRunner.AdSkipBucket.Special));
        // After a skip the balance in play is 0, yet the next start is expected to find the full
        // amount, so the spending is not yet in what a restart loads.
        Assert.Equal(gems, FirstWrite.GemsAtNextStart(floor.Game));
    }

    [Fact]
    public void NoThanksFailsTheTaskButOnlyWhileThePanelShows()
    {
        floor.Press(GameKeys.Take, "Cup");
        floor.AimAt("Place");
        Assert.False(floor.Screen.IsShown(Panel));
        // The held item goes only when its own type is named: HoldableObject leaves the cup in the
        // hands, and Cup frees them for the offer to return.
        EmergencyAdHoldableGrant.TryDisposeHeldItem(typeof(HoldableObject));
        Assert.True(floor.Hands.IsHolding);
        EmergencyAdHoldableGrant.TryDisposeHeldItem(typeof(Cup));
        // Looking far away hides the panel, so the following Decline must not reach the task.
        floor.Game.Look(new(0, 600));
        floor.Game.Step(2);
        Answer("Decline");
        Assert.Empty(rig.Ended);

        floor.AimAt("Place");
        Answer("Decline");

        Assert.Equal(["Blanket Failed ForceComplete"], rig.Endings);
    }

    [Fact]
    public void AnEmergencySkipPutsOneItemIntoTheHandsAndLeavesTheOtherSkipOpen()
    {
        var resets = 0;
        floor.Game.AwaitVideo();
        EventManager.Subscribe(Consts.EventNames.EmergencyCountdownReset, () => resets++);
        floor.AimAt("Wound");
        Assert.Equal("Get", floor.Screen.Read("WatchAd/Words"));

        Answer("WatchAd");
        floor.Game.WatchAd();

        Assert.Equal((1, 1), (floor.Hands.GetHeldItemCount(), resets));
        // The hands are emptied again because a held item keeps the offer at the drop point
        // hidden.
        EmergencyAdHoldableGrant.TryDisposeHeldItem(floor.Hands.GetHeldObject()!.GetType());
        floor.Game.Run(1);
        Assert.False(floor.Screen.IsShown(Panel));
        floor.AimAt("Place");
        Assert.True(floor.Screen.IsShown(Panel));
    }

    [Fact]
    public void ASupplyThatWasBoughtIsNotOffered()
    {
        floor.Game.Data.ContentMoneySet(300);
        Assert.True(ContentManager.Instance.TryPurchase(Content.Asset<ContentSubCategorySo>("SupplyBlanket")));
        floor.Game.Step(2);

        Assert.False(floor.Screen.IsShown(Panel));
    }

    void Answer(string deed) => floor.Game.Tap(KeyBindings.Of(deed));

    public sealed class Wound : AdSkipReleaseArea
    {
        public override ItemType? Supply => ItemType.FirstAidKit;

        protected override string RewardedPlacement => Consts.RewardedNames.FirstAidKitRewardedPlacement;
    }
}
