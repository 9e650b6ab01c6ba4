using Engine.Interface;
using Engine.Picture;

namespace Tests.Interface;

public sealed class FloatingSignTests : IDisposable
{
    readonly TestHost host = new(("Signs.scene.json", $$"""
        {
          "Eyes": { "Camera": {} },
          "BehindTheLeftWall": { "position": [-9, 0, 0.1], "Marker": {} },
          "Ahead": { "position": [0, 0, 11], "active": false, "Marker": { "showsOnScreen": false } },
          "Badge": { "position": [0, 0.5, 2], "active": false,
            "WorldPanel": { "style": "size=20" }, "Group": {}, "FloatingSign": { "givesWay": true, "subjectRadius": 0 } },
          "Display": { "Canvas": {}, "children": {
            "List": { "active": false, "Element": { "style": "size=300 anchor=center" }, "SignCover": {} } } },
          "Neighbour": { "active": false, "KeptInSight": { "radius": 0.01 } },
          "Face": { "position": [0.3, 0.5, 2], "active": false, "KeptInSight": { "radius": 0.25 } },
          {{SignAt(1, "-0.4")}}, {{SignAt(2, "-0.3")}}, {{SignAt(3, "0")}}, {{SignAt(4, "0.2")}}, {{SignAt(5, "0.6")}}
        }
        """));

    public FloatingSignTests() => host.Load("Signs");

    public void Dispose() => host.Dispose();

    [Fact]
    public void OnlyTheNearestAreLargeAndASmallOneHasToComeClearlyNearerToGrow()
    {
        var fourth = Root("At4");

        Assert.Equal("At4 At5", SmallWith(fourth, 4));
        Assert.Equal("At4 At5", SmallWith(fourth, 2.9f));
        Assert.Equal("At3 At5", SmallWith(fourth, 2.5f));
    }

    [Fact]
    public void FarOnesAreSeenOnlyWhileNoneIsNearAndNoneIsCutOffByTheEdge()
    {
        Assert.Equal("At1 At2 At3", Seen());
        foreach (var near in new[] { "At1", "At3" }) Sign(near).Object.Position = new Vector3(0, 9, 1);
        Assert.Equal("At2", Seen());

        var halfTheWidth = Camera.Main!.View.Spread * Screens.Size.X / Screens.Size.Y;
        var nearTheEdge = Sign("At2");
        nearTheEdge.Object.Position = new Vector3(2 * halfTheWidth, 0, 2);
        Assert.Contains("At2", Seen());
        Assert.True(nearTheEdge.Area!.Value.Max.X <= Screens.Size.X);
        nearTheEdge.Object.Position += Vector3.UnitX * 0.1f;
        Assert.Equal("At4 At5", Seen());
    }

    [Fact]
    public void OneWhoseFaceIsBehindTheDisplayIsGoneUnlessItCanStayBeside()
    {
        var near = Root("At3");
        Assert.Contains("At3", Seen());
        Root("Display").Find("List")!.SetActive(true);
        Assert.DoesNotContain("At3", Seen());

        near.Position += Vector3.UnitY;
        Assert.Contains("At3", Seen());
    }

    [Fact]
    public void ABadgeKeepsOffFacesAndSignsOrStaysAway()
    {
        var (badge, face) = (Root("Badge"), Root("Face"));
        face.SetActive(true);
        badge.SetActive(true);
        Assert.Contains("Badge", Seen());
        Assert.False(KeptInSight.IsUnder(Sign("Badge").Area!.Value));
        Assert.DoesNotContain(
            World.All<FloatingSign>(), sign => sign != Sign("Badge") && sign.Area?.Overlaps(Sign("Badge").Area!.Value) == true);

        face.Position = badge.Position;
        Assert.DoesNotContain("Badge", Seen());
        face.SetActive(false);
        Assert.DoesNotContain("Badge", Seen());
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(2.8f, false)]
    public void ASignStepsAsideForTheFaceBesideItsOwnAndHidesThoseOfTheRowBehind(float metres, bool stepsAside)
    {
        var (sign, face) = (Sign("At2"), Root("Neighbour"));
        host.Step(2);
        var free = sign.Area!.Value;
        face.Position = Camera.Main!.ScreenPointToRay(free.Center).At(metres);
        face.SetActive(true);
        host.Step(2);
        Assert.Equal(stepsAside, free != sign.Area);
    }

    [Fact]
    public void AnArrowIsSparedWhereTheLikeIsInView()
    {
        Arrow();
        var ahead = Root("Ahead");
        ahead.SetActive(true);
        Assert.Empty(World.Local<MarkerPainter>().Arrange());

        ahead.Position += Vector3.UnitZ * 9;
        Arrow();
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

    [Fact]
    public void AnArrowKeepsAboveWhoeverSitsAtTheEdgeAndStaysThereUntilItsWayTurns()
    {
        var (view, target) = (Camera.Main!.View, Root("BehindTheLeftWall"));
        var inTheWay = Arrow();
        float edge = view.Spread * Screens.Size.X / Screens.Size.Y;
        var guest = new SceneObject("Guest") { Position = new(-2 * edge, -1.5f, 2) };
        var body = guest.Add<SkinnedMesh>();
        body.Body = Content.File<ModelFile>("people/amara");
        host.Step();

        var above = Arrow();
        float crown = view.ToScreen(guest.Position with { Y = body.PosedBounds.Max.Y }, Screens.Size).Y;
        Assert.True(inTheWay.Max.Y > crown && above.Max.Y < crown, $"{inTheWay} and {above} about {crown}");
        Assert.Equal(inTheWay.Min.X, above.Min.X);

        guest.SetActive(false);
        Assert.Equal(above, Arrow());
        target.Position -= Vector3.UnitY * 5;
        Assert.True(Arrow().Min.Y > inTheWay.Min.Y);
    }

    [Fact]
    public void AnArrowAtTheLowerEdgeStaysWhereItPointsWhoeverSitsThere()
    {
        Root("BehindTheLeftWall").Position = new(-0.3f, -9, 2);
        var free = Arrow();
        var guest = new SceneObject("Guest") { Position = new(-0.1f, -2, 2) };
        guest.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
        host.Step();
        Assert.Equal(free, Arrow());
    }

    static SceneObject Root(string name) => Scenes.Active!.Roots.Single(root => root.Name == name);

    static FloatingSign Sign(string name) => World.All<FloatingSign>().Single(sign => sign.Object.Name == name);

    static Rect Arrow() => Assert.Single(World.Local<MarkerPainter>().Arrange()).Head;

    static string SignAt(int metres, string height) => $$"""
        "At{{metres}}": { "position": [0, {{height}}, {{metres}}],
          "WorldPanel": { "style": "size=20" }, "Group": {}, "FloatingSign": { "yieldsToNearer": true } }
        """;

    string Seen()
    {
        host.Run(0.5f);
        var seen = World.All<FloatingSign>().FindAll(sign => sign.Object.Require<Group>().Alpha > 0);
        return string.Join(' ', seen.Select(sign => sign.Object.Name).Order());
    }

    string SmallWith(SceneObject moved, float metres)
    {
        moved.Position = moved.Position with { Z = metres };
        host.Run(0.1f);
        var small = World.All<FloatingSign>().FindAll(sign => sign.IsOneOfMany);
        return string.Join(' ', small.Select(sign => sign.Object.Name).Order());
    }
}
