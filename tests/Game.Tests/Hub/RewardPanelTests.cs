/*
 * Tests the reward panel alone, in a tiny scene with a canvas and the panel's template instead of
 * the whole game. The constructor loads that scene and finds the panel for each test, and Dispose
 * ends the host.
 */
using Engine.Interface;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class RewardPanelTests : IDisposable
{
    const string Stage =
        """{ "Screen": { "Canvas": {}, "children": { "Reward": { "template": "RewardSuccess" } } } }""";

    readonly TestHost host = new(("Stage.scene.json", Stage));
    readonly ScreenDriver screen;
    readonly RewardSuccessPanelController panel;

    public RewardPanelTests()
    {
        host.Load("Stage");
        screen = new ScreenDriver(host);
        panel = World.First<Canvas>()!.Object.Find("Reward")!.Require<RewardSuccessPanelController>();
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0, 250, true, "Europe 250")]
    [InlineData(10, 250, false, "Europe 250 10")]
    [InlineData(0, 0, false, "Europe")]
    public void OneAmountStandsAloneAndSeveralGetChipsWithTheCoinsFirst(int gems, int coins, bool single, string texts)
    {
        // Five other entries are shown first, so anything left over would turn up in the texts
        // below. Amounts of 0 get no text, and coins come before gems.
        panel.Show("Earlier", "and longer", null, [.. Enumerable.Repeat(new RewardDisplayEntry(null, "7", false), 5)]);
        panel.ShowWorldTourReward("Europe", gems, coins);
        host.Run(1);

        Assert.Equal($"{texts} Lovely!", string.Join(' ', screen.Texts));
        Assert.Equal(single, screen.IsShown("SingleAmountText"));
        Legibility.AssertHolds(screen);
    }

    [Fact]
    public void ItPopsInWhileTheGameStandsStillAndEscapeLeavesItAtRest()
    {
        // With the clock stopped, the popup can only grow if its animation ignores the game's time
        // scale.
        Clock.Scale = 0;
        panel.ShowWorldTourReward("Europe", 10, 250);
        host.Step(12);
        var popup = screen.Find<Element>("Popup").Object;
        // Twelve steps in, the popup must be caught between its small start and full size.
        Assert.InRange(popup.LocalScale.X, 0.71f, 0.99f);

        host.Tap(Key.Escape);
        host.Step(30);
        // Closed during the animation, it must still end at full scale and inactive.
        Assert.Equal((1, false), (popup.LocalScale.X, popup.IsActive));
    }
}
