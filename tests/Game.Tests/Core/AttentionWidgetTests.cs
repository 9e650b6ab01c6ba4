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
        Clock.Scale = 0;
        var pings = World.All<UiPingEffect>().ToList();
        var paths = pings.ToDictionary(ping => ping.Style, _ => new List<Vector3>());
        game.Run(3);
        for (var frame = 0; frame < 200; frame++, game.Step())
            pings.ForEach(ping => paths[ping.Style].Add(ping.Object.LocalScale + ping.Object.LocalPosition));

        Assert.Equal(8, paths.Values.Select(path => string.Join(' ', path)).Distinct().Count());
        Assert.All(paths.Values, path => Assert.True(path.Distinct().Count() > 10));
        pings.ForEach(ping => ping.Enabled = false);
        Assert.All(pings, ping => Assert.Equal(Vector3.One, ping.Object.LocalScale + ping.Object.LocalPosition));
    }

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
    public void ALongLineRunsThroughItsWindowAndAShortOneIsCentred()
    {
        using var game = GameHost.InHub();
        var marquee = World.First<HorizontalMarqueeText>()!;
        var line = marquee.Object.Require<Label>();
        var before = line.Position.X;
        game.Run(1);
        Assert.Equal(before - 220, line.Position.X, tolerance: 8);

        marquee.SetMessage("Hello");
        game.Step(3);
        Assert.Equal(line.Parent!.Width / 2, line.Position.X + line.Width / 2, tolerance: 1);
    }
}
