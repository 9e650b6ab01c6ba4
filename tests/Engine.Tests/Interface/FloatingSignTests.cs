/*
 * Checks how signs and markers in the world find their place on the screen around faces, people,
 * the display and one another. The constructor loads one small scene whose objects are mostly
 * inactive; a test switches on what it needs, steps the host and reads the sign's area or the pins
 * MarkerPainter arranges. The camera stands at the origin and looks along positive Z, so an
 * object's X and Y over its depth tell where it appears. Tests that move things must step before
 * they read places that depend on them.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;

namespace Tests.Interface;

public sealed class FloatingSignTests : IDisposable
{
    /// <summary>
    /// Sign and BehindTheLeftWall are the main ones active from the start. The latter lies far to
    /// the left at a depth of only 0.1, so it is out of view and yields the arrow at the edge.
    /// </summary>
    readonly TestHost host = new(("Signs.scene.json", """
        {
          "Eyes": { "Camera": {} },
          "BehindTheLeftWall": { "position": [-9, 0, 0.1], "Marker": {} },
          "Ahead": { "position": [0, 0, 11], "active": false, "Marker": { "hasBubble": true } },
          "Sign": { "position": [0, 0.2, 2], "WorldPanel": { "style": "size=20 pivot=0.5,1" }, "Group": {}, "FloatingSign": {} },
          "Face": { "position": [0, 0, 2], "active": false, "KeptInSight": {} },
          "Neighbour": { "position": [0, 0, 1.5], "active": false, "KeptInSight": { "radius": 0.1 } },
          "Patient": { "position": [0, -1.5, 3], "active": false,
            "Animator": { "table": "GateAgent" }, "Figure": { "body": "people/gita" }, "Marker": {},
            "children": { "head/Face": { "position": [0, 0.11, 0], "KeptInSight": {} } } },
          "Display": { "Canvas": {}, "children": {
            "List": { "active": false, "Element": { "style": "size=300 anchor=center" }, "SignCover": {} } } }
        }
        """));

    public FloatingSignTests() => host.Load("Signs");

    public void Dispose() => host.Dispose();

    static FloatingSign Sign => World.First<FloatingSign>()!;

    /// <summary>
    /// The face is at depth 2 and the other head has a radius of 0.1. At depth 1.5 straight ahead
    /// it covers the face, 0.3 aside it misses it, and at 2.5 it is behind it.
    /// </summary>
    [Theory]
    [InlineData(0, 1.5f, true)]
    [InlineData(0.3f, 1.5f, false)]
    [InlineData(0, 2.5f, false)]
    public void AHeadHidesTheFaceBehindItAndMovesNoSign(float aside, float ahead, bool isHidden)
    {
        var (free, neighbour) = (Seen(), Root("Neighbour"));
        Root("Face").SetActive(true);
        neighbour.Position = new Vector3(aside, 0, ahead);
        neighbour.SetActive(true);
        Assert.Equal(free!.Value, Seen());
        Assert.Equal(isHidden, Root("Face").Require<KeptInSight>().IsHidden);
    }

    [Fact]
    public void ASignComesOutFromUnderTheDisplayUnlessThatIsFarFromItsFace()
    {
        var (sign, list) = (Sign.Object, Root("Display").Find("List")!);
        list.SetActive(true);
        // The list covers the middle of the screen, where the sign is, and the way out is too
        // long: the sign gives up its area instead of wandering off.
        Assert.Null(Seen());

        var edge = list.Require<Element>().ScreenRect.Min;
        // Moves the sign to 5 pixels below the list's upper edge at depth 2, from where a short
        // shift upwards is enough.
        sign.Position = Camera.Main!.ScreenPointToRay(new(640, edge.Y + 5)).At(2);
        Assert.True(Seen()!.Value.Max.Y < edge.Y);
    }

    [Fact]
    public void AMarkerBehindSomebodyVanishesAndLeavesTheArrowToAnotherUnlessItIsUrgent()
    {
        var (patient, neighbour) = (Root("Patient"), Root("Neighbour"));
        patient.SetActive(true);
        host.Step();
        Assert.Same(patient, OnlyPin().Marker.Object);

        // Depth 1.5 is half of the patient's 3, so half the height lies on the line from the eye
        // to a point 0.2 below OverHead. The neighbour's head is thereby right in front of the
        // patient's.
        neighbour.Position = new(0, (patient.Require<Figure>().OverHead.Y - 0.2f) / 2, 1.5f);
        neighbour.SetActive(true);
        host.Step();
        Assert.NotSame(patient, OnlyPin().Marker.Object);
        patient.Require<Marker>().IsUrgent = true;
        Assert.Same(patient, OnlyPin().Marker.Object);
    }

    [Fact]
    public void ACupIsMarkedOverItselfOnlyForWhoeverLooksDownAtItPastItsOwnersHead()
    {
        var (eyes, owner) = (Camera.Main!.Object, Root("Patient"));
        owner.SetActive(true);
        owner.Position = new(-4, -1.5f, 3);
        // The cup has no body of its own to stand over; Whose ties it to the patient, who now sits
        // out to the left.
        var cup = new SceneObject("Cup").Add<Marker>();
        cup.Whose = owner.Require<Figure>();

        Assert.True(PlaceBefore(pitch: 5).IsAtEdge);
        Assert.Equal(Screens.Size / 2, PlaceBefore(pitch: 40).Point, (one, other) => Vector2.Distance(one, other) < 1);

        MarkerPlace PlaceBefore(float pitch)
        {
            // The turn has to come first, because the cup is put one unit along the new Forward
            // and so always appears in the middle of the screen. At 5 degrees the marker is at the
            // edge all the same; at 40 it is on the cup.
            eyes.LocalEuler = new(pitch, 0, 0);
            cup.Object.Position = eyes.Position + eyes.Forward;
            host.Step();
            return cup.Place(Screens.Size)!.Value;
        }
    }

    [Fact]
    public void AnArrowIsSparedWhereTheLikeIsInView()
    {
        // Called for its assertion that exactly one pin is there.
        Arrow();
        var ahead = Root("Ahead");
        ahead.SetActive(true);
        Assert.Empty(World.Local<MarkerPainter>().Arrange());

        // From depth 11 to 20: still straight ahead, but too far to stand in for the arrow.
        ahead.Position += Vector3.UnitZ * 9;
        Arrow();
    }

    [Fact]
    public void AnArrowAtTheEdgeStandsBesideASign()
    {
        var arrow = Arrow();

        var view = Camera.Main!.View;
        // Turns pixels from the middle into a place at depth 1: divided by half the screen height,
        // times Spread, which is half the height of the view there. Y changes sign below, since it
        // grows downwards on the screen and upwards in the world.
        var fromMiddle = (arrow.Center - Screens.Size / 2) * view.Spread / (Screens.Size.Y / 2);
        Sign.Object.Position = new Vector3(fromMiddle.X, -fromMiddle.Y, 1);
        host.Run(0.1f);

        // Makes sure that the sign really took the arrow's former place; otherwise the next line
        // would prove nothing.
        Assert.True(Sign.Area!.Value.Overlaps(arrow), "The sign is not where the arrow was.");
        Assert.False(Sign.Area!.Value.Overlaps(Arrow()));
    }

    [Fact]
    public void AnArrowKeepsAboveWhoeverSitsAtTheEdgeAndStaysThereUntilItsWayTurns()
    {
        var (view, target) = (Camera.Main!.View, Root("BehindTheLeftWall"));
        var inTheWay = Arrow();
        // Half the width of the view at depth 1. The guest at depth 2 and X of -2 * edge is
        // therefore exactly on the left edge.
        float edge = view.Spread * Screens.Size.X / Screens.Size.Y;
        var guest = new SceneObject("Guest") { Position = new(-2 * edge, -1.5f, 2) };
        var body = guest.Add<SkinnedMesh>();
        body.Body = Content.File<ModelFile>("people/amara");
        host.Step();

        var above = Arrow();
        float crown = view.ToScreen(guest.Position with { Y = body.PosedBounds.Max.Y }, Screens.Size).Y;
        // Y grows downwards, so the former arrow reached below the crown and the new one ends
        // above it.
        Assert.True(inTheWay.Max.Y > crown && above.Max.Y < crown, $"{inTheWay} and {above} about {crown}");
        Assert.Equal(inTheWay.Min.X, above.Min.X);

        guest.SetActive(false);
        // The arrow does not drop back as soon as the guest is gone, which would make it jump;
        // only a change of the direction it points in frees it.
        Assert.Equal(above, Arrow());
        target.Position -= Vector3.UnitY * 5;
        Assert.True(Arrow().Min.Y > inTheWay.Min.Y);
    }

    [Fact]
    public void AnArrowAtTheLowerEdgeStaysWhereItPointsWhoeverSitsThere()
    {
        // Far below the view, so the arrow is at the lower edge, where it must not dodge the
        // guest.
        Root("BehindTheLeftWall").Position = new(-0.3f, -9, 2);
        var free = Arrow();
        var guest = new SceneObject("Guest") { Position = new(-0.1f, -2, 2) };
        guest.Add<SkinnedMesh>().Body = Content.File<ModelFile>("people/amara");
        host.Step();
        Assert.Equal(free, Arrow());
    }

    static SceneObject Root(string name) => Scenes.Active!.Roots.Single(root => root.Name == name);

    static MarkerPin OnlyPin() => Assert.Single(World.Local<MarkerPainter>().Arrange());

    static Rect Arrow() => OnlyPin().Head;

    /// <summary>
    /// Steps three times so that the sign has settled after a change; null means that it is not
    /// shown.
    /// </summary>
    Rect? Seen()
    {
        host.Step(3);
        return Sign.Area;
    }
}
