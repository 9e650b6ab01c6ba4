using Engine.Interface;
using Engine.Picture;

namespace Tests.Interface;

public sealed class FloatingSignTests : IDisposable
{
    readonly TestHost host = new(("Signs.scene.json", $$"""
        {
          "Eyes": { "Camera": {} },
          "BehindTheLeftWall": { "position": [-9, 0, 0.1], "Marker": {} },
          {{SignAt(1, "-0.4")}}, {{SignAt(2, "-0.3")}}, {{SignAt(3, "0")}}, {{SignAt(4, "0.2")}}, {{SignAt(5, "0.6")}}
        }
        """));

    public FloatingSignTests() => host.Load("Signs");

    public void Dispose() => host.Dispose();

    [Fact]
    public void OnlyTheNearestAreLargeAndASmallOneHasToComeClearlyNearerToGrow()
    {
        var fourth = Scenes.Active!.Roots.Single(root => root.Name == "At4");

        Assert.Equal("At4 At5", SmallWith(fourth, 4));
        Assert.Equal("At4 At5", SmallWith(fourth, 2.9f));
        Assert.Equal("At3 At5", SmallWith(fourth, 2.5f));
    }

    [Fact]
    public void AnArrowAtTheEdgeStandsBesideASign()
    {
        var sign = World.First<FloatingSign>()!;
        var arrow = Arrow();

        var view = Camera.Main!.View;
        var fromMiddle = (arrow.Center - Screens.Size / 2) * view.Spread / (Screens.Size.Y / 2);
        sign.Object.Position = new Vector3(fromMiddle.X, -fromMiddle.Y, 1);
        host.Run(0.1f);

        Assert.True(sign.Area!.Value.Overlaps(arrow), "The sign is not where the arrow was.");
        Assert.False(sign.Area!.Value.Overlaps(Arrow()));
    }

    static Rect Arrow() => Assert.Single(World.Local<MarkerPainter>().Arrange()).Head;

    static string SignAt(int metres, string height) => $$"""
        "At{{metres}}": { "position": [0, {{height}}, {{metres}}],
          "WorldPanel": { "style": "size=20" }, "Group": {}, "FloatingSign": { "yieldsToNearer": true } }
        """;

    string SmallWith(SceneObject moved, float metres)
    {
        moved.Position = moved.Position with { Z = metres };
        host.Run(0.1f);
        var small = World.All<FloatingSign>().FindAll(sign => sign.IsOneOfMany);
        return string.Join(' ', small.Select(sign => sign.Object.Name).Order());
    }
}
