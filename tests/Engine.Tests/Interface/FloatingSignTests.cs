using Engine.Interface;

namespace Tests.Interface;

public sealed class FloatingSignTests : IDisposable
{
    readonly TestHost host = new(("Signs.scene.json", $$"""
        {
          "Eyes": { "Camera": {} },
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
