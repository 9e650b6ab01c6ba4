/*
 * Checks small interface helpers: pings that draw the eye, fitting of pictures and labels, scroll
 * views that lock or remember their place, and a running line of text. Some tests load a real
 * scene, others a tiny one written inline or just a single component. Layout follows a change some
 * frames later, so tests step the game between changing a text and measuring it.
 */
using Engine.Interface;
using Sunmerra.Core;

namespace Tests.Core;

public class AttentionWidgetTests
{
    [Fact]
    public void EveryPingMovesInItsOwnWayAgainAndAgainAndLeavesItsElementAtRest()
    {
        using var game = GameHost.WithManagers();
        game.Load("GalleryPings");
        // Pings have to keep moving while game time stands still.
        Clock.Scale = 0;
        var pings = World.All<UiPingEffect>().ToList();
        // One path per style; a style that occurred twice in the scene would throw here.
        var paths = pings.ToDictionary(ping => ping.Style, _ => new List<Vector3>());
        game.Run(3);
        // Scale and position are added into one vector, so movement in either changes the path. At
        // rest the scale is one and the position zero, which makes the sum exactly Vector3.One, as
        // the last check expects.
        for (var frame = 0; frame < 200; frame++, game.Step())
            pings.ForEach(ping => paths[ping.Style].Add(ping.Object.LocalScale + ping.Object.LocalPosition));

        Assert.Equal(8, paths.Values.Select(path => string.Join(' ', path)).Distinct().Count());
        Assert.All(paths.Values, path => Assert.True(path.Distinct().Count() > 10));
        pings.ForEach(ping => ping.Enabled = false);
        Assert.All(pings, ping => Assert.Equal(Vector3.One, ping.Object.LocalScale + ping.Object.LocalPosition));
    }

    /// <summary>
    /// The limit is 200 wide: 400 by 100 is halved to 200 by 50. A picture of 100 by 50 is doubled
    /// only when it may grow, and is otherwise left alone.
    /// </summary>
    [Theory]
    [InlineData(400, 100, false, 200, 50)]
    [InlineData(100, 50, false, 100, 50)]
    [InlineData(100, 50, true, 200, 100)]
    public void APictureIsFittedInProportion(float width, float height, bool grows, float fitWidth, float fitHeight)
    {
        using var game = new TestHost();
        var fitter = new MaxContentSizeFitter { MaxWidth = 200, ScaleUpToMax = grows };
        Assert.Equal(new(fitWidth, fitHeight), fitter.Fit(new(width, height)));
    }

    [Fact]
    public void ALabelIsFittedToItsWordsAListThatFitsIsFixedAndAPageOpensAtItsTop()
    {
        // The row in Short is 100.4 high in a view of 100, so an excess of less than one unit
        // still counts as fitting and the list is fixed. The row of 300 in Long has to scroll.
        using var game = new TestHost(("Widgets.scene.json", """
            { "Screen": { "Canvas": {}, "children": {
              "Words": { "Label": { "text": "Hi" }, "MaxContentSizeFitter": { "maxWidth": 200 } },
              "Short": { "ScrollView": { "style": "size=100 pad=0" }, "ScrollRectAutoDisableAxis": {},
                "children": { "Row": { "Element": { "style": "h=100.4" } } } },
              "Long": { "ScrollView": { "style": "size=100 pad=0" }, "ScrollRectAutoDisableAxis": {}, "children": {
                "Row": { "Element": { "style": "h=300" } },
                "Page": { "active": false, "Element": { "style": "h=300" }, "ScrollContentSwap": {} }
              } }
            } } }
            """));
        game.Load("Widgets");
        game.Step(3);
        var screen = new ScreenDriver(game);
        var (words, list) = (screen.Find<Label>("Words"), screen.Find<ScrollView>("Long"));
        Assert.Equal((true, false), (screen.Find<ScrollView>("Short").IsFixed, list.IsFixed));
        // Two letters must not take up the full limit of 200; the longer text set next must stop
        // at it.
        Assert.InRange(words.Width, 10, 50);
        words.Text = "A line that is much longer than its limit allows";
        game.Step(2);
        Assert.Equal(200, words.Width, tolerance: 1);

        list.Offset = 120;
        // Showing the page puts the list at its top, and hiding it brings back the offset of 120
        // from before, so the old place has to be stored in between.
        list.Object.Find("Page")!.SetActive(true);
        Assert.Equal(0, list.Offset);
        list.Object.Find("Page")!.SetActive(false);
        Assert.Equal(120, list.Offset);
    }

    [Fact]
    public void ALongLineRunsThroughItsWindowAndAShortOneIsCentred()
    {
        using var game = GameHost.InHub();
        var marquee = World.First<HorizontalMarqueeText>()!;
        var line = marquee.Object.Require<Label>();
        var before = line.Position.X;
        game.Run(1);
        // The line moves left by about 220 units a second.
        Assert.Equal(before - 220, line.Position.X, tolerance: 8);

        marquee.SetMessage("Hello");
        game.Step(3);
        // Compares the middle of the label with the middle of its window, since a text that fits
        // has no need to run.
        Assert.Equal(line.Parent!.Width / 2, line.Position.X + line.Width / 2, tolerance: 1);
    }
}
