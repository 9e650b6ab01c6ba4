/*
 * Checks the posed people of the game, on their real bodies and clips, against the places they
 * have to fit: floor, seat, tray, neighbour, cup and belt. Most tests make a host, Spawn figures
 * at the origin, freeze a moment with Stop and compare joints from PlaceOf with bounds in metres,
 * where x points right, y up and z ahead. Where the surface matters, they go through the mesh
 * instead: TrianglesAside picks triangles, Share reads bone weights, Posed moves a vertex with its
 * bones and Hides looks for cover along a line. The rest let time run, to check walking, blends
 * and the cost of a crowd.
 */
using System.Diagnostics;
using Engine.Figures;
using Engine.Picture;

namespace Tests.Figures;

public class FigureTests(ITestOutputHelper output)
{
    /// <summary>The tallest and the smallest, the widest and the slimmest, and some between.</summary>
    static readonly string[] Bodies =
        ["kofi", "bjorn", "greta", "mei", "otto", "rosa", "fatou", "sven", "lena", "amara", "theo", "zoe"];

    /// <summary>
    /// The animator is added and already plays its state before the figure joins it. Content comes
    /// from the running host, so a test makes that first.
    /// </summary>
    static Figure Spawn(string body, string state, Vector3 at = default)
    {
        var person = new SceneObject(body) { Position = at };
        person.Add<Animator>(made => made.Table = Content.Asset<StateTable>("Passenger")).Play(state);
        return person.Add<Figure>(made => made.Body = Content.File<ModelFile>($"people/{body}"));
    }

    /// <summary>
    /// Plays the state from a share of its clip, 0.5 being the middle, and poses at once, so no
    /// frame has to run before joints are read.
    /// </summary>
    static void Stop(Figure figure, string state, float time)
    {
        figure.Object.Require<Animator>().Play(state, time: time);
        figure.TakePose();
    }

    [Theory]
    [InlineData(0, 1.1f)]
    [InlineData(0, 1.4f)]
    [InlineData(0, 0.7f)]
    [InlineData(0.45f, 0)]
    [InlineData(-0.6f, 0)]
    public void AFootThatBearsWeightStaysWhereItIs(float aside, float ahead)
    {
        using var host = new TestHost();
        var velocity = new Vector3(aside, 0, ahead);
        var walkers = Bodies.Select(body => Spawn(body, "Walk")).ToList();
        // The way of ten seconds in ten seconds gives the velocity, and the move outlasts the four
        // seconds that are run.
        foreach (var walker in walkers) walker.Object.TweenMove(velocity * 10, 10);
        host.Run(1);

        var slid = new float[walkers.Count];
        for (var frame = 0; frame < 180; frame++)
        {
            var before = walkers.Select(walker => (walker.PlaceOf(Bone.FootL), walker.PlaceOf(Bone.FootR))).ToList();
            host.Step();
            // In each frame the ankle that moved less counts as the one that bears the weight.
            // Adding up the smaller way leaves out the swinging foot without having to know which
            // one it is.
            foreach (var (i, (left, right)) in before.Index())
                slid[i] += Math.Min((walkers[i].PlaceOf(Bone.FootL) - left).Flat().Length(),
                    (walkers[i].PlaceOf(Bone.FootR) - right).Flat().Length());
        }

        // The ankle rolls over heel and toe, so it is never quite still. A figure that slides has a share of 1.
        var share = slid.Max() / (velocity.Length() * 3);
        output.WriteLine($"the stiller ankle covers {share:P0} of the way");
        // At 1.1 m a second the way in 180 frames is 3.3 m, so even the worst walker's stiller
        // ankle may add up to 0.495 m at most.
        Assert.InRange(share, 0, 0.15f);
    }

    [Fact]
    public void WhoStepsBackInARowStaysBowedTowardsTheAisle()
    {
        using var host = new TestHost(("Cabin.scene.json", """
            { "Row": { "position": [0, 0, 0], "WalkArea": { "size": [3, 0.02], "sideways": true } } }
            """));
        host.Load("Cabin");
        var figure = Spawn("sven", "Walk", new Vector3(-0.9f, 0, 0));
        // How far the head is ahead of the body towards +x, the side of the aisle. It stays
        // positive when the body moves back towards -x.
        float Bow() => figure.PlaceOf(Bone.Head).X - figure.Object.Position.X;

        figure.Object.TweenMove(new Vector3(-0.5f, 0, 0), 0.7f);
        host.Run(1);
        var bow = Bow();
        Assert.InRange(bow, 0.15f, 0.4f);

        figure.Object.TweenMove(new Vector3(-0.65f, 0, 0), 0.5f);
        // The condition is asked again as the figure moves, so the bow is compared all along the
        // way back and not just at its end.
        host.RunUntil(() =>
        {
            Assert.Equal(bow, Bow(), 0.08f);
            return figure.Object.Position.X <= -0.65f;
        }, seconds: 1);
    }

    [Theory]
    [InlineData(Bone.HandR, 0.02f)]
    [InlineData(Bone.HandR, 0.045f)]
    [InlineData(Bone.HandL, 0.033f)]
    public void FingersLieOnWhatTheyHoldAndOpenWhenItIsGone(Bone hand, float radius)
    {
        using var host = new TestHost();
        // Left and right bones alternate, so the hand's distance from HandL, 0 or 1, picks the
        // tips of the same side.
        var middleJoint = Bone.TipsL + (hand - Bone.HandL);
        foreach (var figure in Bodies.Select(body => Spawn(body, "Idle")))
        {
            var socket = figure.Socket(hand);
            // Moves the axis out with the radius, so that the near wall is always 0.022 m times
            // the figure's size behind the socket. For size 1 and a radius of 0.045 the axis is at
            // 0.023 and the wall at -0.022.
            var cup = new SceneObject("Cup", socket) { LocalPosition = new(0, -0.05f, radius - 0.022f * figure.Size) };
            // Distance from the finger joint to the cup's wall, measured across its axis in the
            // space of the hand. It poses anew each time, so it shows what the grasp does at that
            // moment.
            float Gap()
            {
                Stop(figure, "Idle", 0);
                return (socket.ToLocal(figure.PlaceOf(middleJoint)) - cup.LocalPosition).Flat().Length() - radius;
            }

            var open = Gap();
            figure.Grasp(hand, cup, radius);
            host.Run(0.2f);
            // A joint lies inside the finger, so it has to stay a little off the wall: nearer than
            // 5 mm the finger would sink in, farther than 18 mm it would float.
            Assert.InRange(Gap(), 0.005f, 0.018f);
            // Rules out an open hand that happens to be at the right distance.
            Assert.NotEqual(open, Gap(), 0.001f);

            // Hiding the cup is enough to open the hand. No call takes the grasp back.
            cup.SetActive(false);
            Assert.Equal(open, Gap(), 0.001f);
        }
    }

    [Theory]
    [InlineData(-0.08f)]
    [InlineData(0)]
    [InlineData(0.1f)]
    [InlineData(0.24f)]
    public void SkirtsHideTheCushionAndTheBeltEndsInTheSeatHoweverHighOneSits(float raised)
    {
        using var host = new TestHost();
        foreach (var figure in new[] { "mei", "greta", "amara", "rosa" }.Select(body => Spawn(body, "Read")))
        {
            figure.WearsBelt = true;
            Stop(figure, "Read", 0.5f);
            // Taken before the figure is raised, as the measure for afterwards: the seat stays
            // where it is, so the end of the belt may not move by more than a millimetre.
            var anchor = BeltAnchor();
            figure.Raised = raised;
            Stop(figure, "Read", 0.5f);
            Assert.InRange(Vector3.Distance(anchor, BeltAnchor()), 0, 0.001f);

            foreach (var level in new[] { "close", "near", "middle" })
                for (var x = -0.08f; x < 0.1f; x += 0.04f)
                {
                    // One of five points across the front edge of the cushion, from x = -0.08 to
                    // 0.08. Seen from above and ahead, the body has to cover each of them at all
                    // three levels of detail.
                    var edge = new Vector3(x, 0.452f, 0.258f);
                    Assert.True(Hides(figure.Body.Find(level)!.Mesh!, figure.Skin.Bones, edge, new(0, 1, 1)),
                        $"{figure.Object.Name}, {level}: {edge}");
                }

            Vector3 BeltAnchor() => figure.Skin.Bones[(int)Bone.BeltAnchor].Translation;
        }
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.24f)]
    public void AChildWhoGetsUpKneelsOnTheSeatAndNotInTheTray(float raised)
    {
        using var host = new TestHost();
        foreach (var figure in new[] { "theo", "zoe" }.Select(body => Spawn(body, "Order")))
        {
            figure.Raised = raised;
            Stop(figure, "Order", 0.5f);
            foreach (var joint in new[] { Bone.ShinL, Bone.ShinR, Bone.FootL, Bone.FootR })
            {
                // Knees and ankles have to rest at the height of the seat, and the next line keeps
                // them between its back and the tray.
                Assert.InRange(figure.PlaceOf(joint).Y, 0.46f, 0.56f);
                Assert.InRange(figure.PlaceOf(joint).Z, -0.24f, 0.3f);
            }
        }
    }

    [Fact]
    public void NoTopComesThroughTheBelt()
    {
        using var host = new TestHost();
        foreach (var figure in new[] { "kofi", "lena", "samira" }.Select(body => Spawn(body, "Order")))
        {
            figure.WearsBelt = true;
            Stop(figure, "Order", 0.5f);
            var (mesh, bones) = (figure.Body.Find("close")!.Mesh!, figure.Skin.Bones);
            // Takes only triangles that hang wholly on the belt's bone. The exact comparison with
            // 1 works because Share adds whole bytes before it divides.
            foreach (var corners in TrianglesAside(mesh, at => Share(at, Bone.Belt) == 1))
            {
                var (a, b, c) = (Posed(corners[0], bones), Posed(corners[1], bones), Posed(corners[2], bones));
                // The corners run so that this order of the product points out of the body. The
                // other order would look for cloth beneath the belt.
                var away = Vector3.Normalize(Vector3.Cross(c - a, b - a));
                if (MathF.Abs(away.Y) > 0.5f) continue;     // its edge, which lies on the cloth
                // Starts a millimetre above the triangle, so that the belt doesn't hide itself.
                var place = (a + b + c) / 3 + away * 0.001f;
                // Only cover within 3 cm is cloth that has come through. An arm held farther out
                // in front of the belt is allowed.
                Assert.False(Hides(mesh, bones, place, away, within: 0.03f), $"{figure.Object.Name}: {place}");
            }
        }
    }

    /// <summary>What cuts the short sleeves across must not reach the waist beside them.</summary>
    [Fact]
    public void NoTopIsCrumpledAtTheWaist()
    {
        using var host = new TestHost();
        foreach (var body in Cast.OfGame.People.Keys)
        {
            var mesh = Content.File<ModelFile>($"people/{body}").Find("close")!.Mesh!;
            // The waist is where spine and chest both pull noticeably. Vertices are taken as
            // stored, without a pose, so no figure is spawned.
            var waist = TrianglesAside(mesh, at => Share(at, Bone.Spine) > 0.3f && Share(at, Bone.Chest) > 0.3f);
            var folded = waist.Count(corners =>
            {
                var (a, b, c) = (corners[0], corners[1], corners[2]);
                var away = Vector3.Cross(c.Position - a.Position, b.Position - a.Position);
                // A triangle is folded over when it faces against the normals of its own corners.
                // Only the sign counts, so nothing is normalised.
                return Vector3.Dot(away, a.Normal + b.Normal + c.Normal) < 0;
            });
            // One or two such triangles are let pass.
            Assert.True(folded < 3, $"{body}: {folded} triangles");
        }
    }

    [Theory]
    [InlineData("Idle0_Transition")]
    [InlineData("Idle1_Transition")]
    [InlineData("Idle2_Transition")]
    public void SeatedLegsKeepTheirShapeAndStayBetweenTheArmrests(string state)
    {
        using var host = new TestHost();
        // Leaves out the four whose skirts are checked above, since cloth that spans both legs
        // can't keep to these bounds.
        foreach (var figure in Bodies.Except(["amara", "greta", "mei", "rosa"]).Select(body => Spawn(body, state)))
        {
            Stop(figure, state, 0.5f);
            foreach (var vertex in figure.Body.Find("close")!.Mesh!.Parts.SelectMany(part => part.Vertices))
            {
                // Positive x is the body's right, and each right bone follows its left one, so
                // adding 1 moves from KneeL to KneeR.
                var side = vertex.Position.X > 0 ? 1 : 0;
                var ofKnee = Share(vertex, Bone.KneeL + side);
                // Skips what follows the leg by less than half, such as hips and top.
                if (ofKnee + Share(vertex, Bone.ThighL + side) + Share(vertex, Bone.ShinL + side) < 0.5f) continue;
                var place = Posed(vertex, figure.Skin.Bones);
                // The shin starts at the knee, so its place is the centre the knee's skin has to
                // stay around.
                var fromKnee = Vector3.Distance(place, figure.PlaceOf(Bone.ShinL + side));
                Assert.True(ofKnee < 0.1f || fromKnee < 0.1f, $"{figure.Object.Name}: {fromKnee} m from the knee");
                // The armrests matter only from 0.4 m up and as far ahead as 0.3 m. A vertex at
                // (0.25, 0.5, 0.1) fails, while one at (0.25, 0.5, 0.35) is past them and passes.
                var isInSeat = place is { Y: < 0.4f } or { Z: > 0.3f } || MathF.Abs(place.X) < 0.228f;
                Assert.True(isInSeat, $"{figure.Object.Name}: {place}");
            }
        }
    }

    /// <summary>The chosen triangles on both sides, without buttons and buckles.</summary>
    static IEnumerable<Vertex[]> TrianglesAside(Mesh mesh, Func<Vertex, bool> isChosen) =>
        mesh.Parts.SelectMany(part => part.Indices.Select(at => part.Vertices[at])).Chunk(3)
            .Where(corners => corners.All(at => MathF.Abs(at.Position.X) > 0.06f && isChosen(at)));

    /// <summary>How far a vertex follows a bone.</summary>
    static float Share(Vertex vertex, Bone bone)
    {
        // Up to four bones are packed as bytes into one number and their weights, in 255ths, into
        // another at the same shifts. A bone that fills two slots with 128 and 127 adds up to 255,
        // a share of exactly 1.
        var share = 0;
        for (var shift = 0; shift < 32; shift += 8)
            if ((byte)(vertex.Bones >> shift) == (int)bone) share += (byte)(vertex.Weights >> shift);
        return share / 255f;
    }

    /// <summary>Whether a posed body is between a place and an eye in a direction, within so many metres.</summary>
    static bool Hides(Mesh mesh, Matrix4x4[] bones, Vector3 place, Vector3 direction, float within = float.MaxValue)
    {
        // Puts the place at the origin with the direction along -Z, so the question becomes
        // whether a triangle crosses that axis. The direction must not run along x, which is taken
        // as up.
        var toEye = Matrix4x4.CreateLookAt(place, place + direction, Vector3.UnitX);
        foreach (var part in mesh.Parts)
        {
            // Each vertex is posed once per part, since neighbouring triangles share their
            // corners.
            var seen = Array.ConvertAll(part.Vertices, vertex => Vector3.Transform(Posed(vertex, bones), toEye));
            for (var i = 0; i < part.Indices.Length; i += 3)
            {
                var (a, b, c) = (seen[part.Indices[i]], seen[part.Indices[i + 1]], seen[part.Indices[i + 2]]);
                // Each value tells on which side of an edge the axis passes. All three have the
                // same sign only if it goes through the triangle, whichever way that faces.
                var (ab, bc, ca) = (Side(a, b), Side(b, c), Side(c, a));
                // Weighs each corner's depth by the value of the edge opposite to it. With (1, 0,
                // -2), (-1, 1, -2) and (-1, -1, -2) the sides are 1, 2 and 1, and the depth is 8 /
                // 4 = 2 m ahead.
                var ahead = -(a.Z * bc + b.Z * ca + c.Z * ab) / (ab + bc + ca);
                // An axis that just touches an edge gives a zero and counts as a miss. So does a
                // triangle seen edge-on, whose depth isn't a number.
                if (ab * bc > 0 && bc * ca > 0 && ahead > 0 && ahead < within) return true;
            }
        }
        return false;

        static float Side(Vector3 from, Vector3 to) => from.X * to.Y - from.Y * to.X;
    }

    /// <summary>
    /// Moves the vertex by each of its four bones and adds the results by weight. The weights have
    /// to add up to 255, or the vertex is drawn towards the origin.
    /// </summary>
    static Vector3 Posed(Vertex vertex, Matrix4x4[] bones)
    {
        var place = Vector3.Zero;
        for (var shift = 0; shift < 32; shift += 8)
            place += Vector3.Transform(vertex.Position, bones[(byte)(vertex.Bones >> shift)])
                * ((byte)(vertex.Weights >> shift) / 255f);
        return place;
    }

    [Fact]
    public void OnEveryBodySeatedHandsStayOutOfTheTray()
    {
        using var host = new TestHost();
        var tray = new Table(0.712f, 0.19f);
        string[] standing =
            ["Idle", "WalkNormal", "Ticket", "Walk", "WalkSuitcase", "StowSuitcase", "SitDown", "StandUp"];
        // Takes every state of the first layer that isn't listed as standing. A new seated state
        // is therefore checked by itself, while a new standing one has to be added to the list.
        var states = Content.Asset<StateTable>("Passenger").Layers[0].States.Keys.Except(standing).ToList();
        // Collects instead of stopping at the first fault, so that one run names each body and
        // state once.
        var faults = new HashSet<string>();
        foreach (var figure in Bodies.Select(body => Spawn(body, "Order")))
        {
            figure.Table = tray;
            foreach (var (state, moment) in states.SelectMany(state => Enumerable.Range(0, 25).Select(i => (state, i))))
            {
                Stop(figure, state, moment / 25f);
                // Relies on the order of the bones, in which the joints of both hands lie between
                // HandL and ThumbR.
                for (var joint = Bone.HandL; joint <= Bone.ThumbR; joint++)
                {
                    var at = figure.PlaceOf(joint);
                    // A joint is in the tray if it is within its width, beyond its near edge and
                    // less than 1 cm above its top, here 0.722 m.
                    if (MathF.Abs(at.X) < 0.19f && at.Z > tray.Edge && at.Y < tray.Height + 0.01f)
                        faults.Add($"{figure.Object.Name} in {state}");
                }
            }
        }

        Assert.True(faults.Count == 0, string.Join(", ", faults));
    }

    [Theory]
    [InlineData("Reach", false)]
    [InlineData("ReachOver", true)]
    [InlineData("ReachHigh", true)]
    [InlineData("ReachAcross", true)]
    public void OnEveryBodyAHandHeldOutTouchesNeitherTheSeatsAheadNorANeighbour(string state, bool hasNeighbour)
    {
        // The neighbour's seat starts at 0.48 - 0.215 = 0.265 m from the middle, which leaves a
        // gap of 5 cm beside one's own.
        const float Headrest = 1.22f, SeatAhead = 0.37f, HalfSeat = 0.215f, NextSeat = 0.48f;
        using var host = new TestHost();
        foreach (var figure in Bodies.Select(body => Spawn(body, "Order")))
        {
            for (var moment = 0; moment < 10; moment++)
            {
                // The reach plays on the second layer over "Order", so Stop, which plays on the
                // first, won't do here.
                figure.Object.Require<Animator>().Play(state, layer: 1, time: moment / 10f);
                figure.TakePose();
                for (var joint = Bone.ForeArmL; joint <= Bone.TipsR; joint++)
                {
                    var at = figure.PlaceOf(joint);
                    var isAtNeighbour = hasNeighbour && MathF.Abs(at.X) > NextSeat - HalfSeat;
                    var isBehindSeat = isAtNeighbour || MathF.Abs(at.X) < HalfSeat;
                    var isInSeat = isBehindSeat && at.Y < Headrest && at.Z > SeatAhead;
                    // Beside the neighbour a hand has to stay between z = 0.1 and the seat ahead
                    // at 0.37, unless it is above the headrest. At (0.3, 1, 0.2) it passes, at
                    // (0.3, 1, 0.4) it is in the seat.
                    Assert.False(isInSeat || (isAtNeighbour && at.Z < 0.1f), $"{figure.Object.Name}: {joint} {at}");
                }
            }
        }
    }

    [Theory]
    [InlineData("ScratchCard")]
    [InlineData("TakeSleepKit")]
    [InlineData("LostItemReceived")]
    public void OnEveryBodyAHandThatTakesSomethingStaysOutOfTheNeighboursChest(string state)
    {
        const float Neighbour = 0.3f, Chest = 0.15f;
        using var host = new TestHost();
        foreach (var figure in Bodies.Select(body => Spawn(body, state)))
            for (var moment = 0; moment < 25; moment++)
            {
                Stop(figure, state, moment / 25f);
                // Steps by two to stay with the right hand, as left and right alternate.
                for (var joint = Bone.HandR; joint <= Bone.ThumbR; joint += 2)
                {
                    var at = figure.PlaceOf(joint);
                    // A joint may go past the neighbour's side only if it is in front of the
                    // chest.
                    Assert.True(at.X < Neighbour || at.Z > Chest, $"{figure.Object.Name}: {joint} {at}");
                }
            }
    }

    [Fact]
    public void EveryBodyFindsTheCupOnTheTrayItsMouthAndTheFloor()
    {
        using var host = new TestHost();
        foreach (var figure in Bodies.Select(body => Spawn(body, "Order")))
        {
            Stop(figure, "FoodGrab", 1.3f / 2.5f);
            Assert.InRange(Vector3.Distance(figure.Socket(Bone.HandR).Position, new(0.115f, 0.742f, 0.255f)), 0, 0.06f);
            // On the ball of the foot, the ankle is that high.
            if (figure.Size > 0.8f) Assert.Equal(0.123f * figure.Size, figure.PlaceOf(Bone.FootL).Y, 0.005f);

            var hand = figure.Socket(Bone.HandR);
            // The rim is 7 cm above the grip, and FromLips below has to get the same height to
            // measure at the same point.
            figure.Grasp(Bone.HandR, new SceneObject("Cup", hand), radius: 0.03f, rim: 0.07f);
            Stop(figure, "Drink", 1.5f / 11);
            Assert.InRange(FromLips(figure, 0.07f), 0, 0.035f);
        }
    }

    [Fact]
    public void WaterWouldRunOutOfABottleAtEverybodysLipsAndThenItStandsOnTheTray()
    {
        const float Tray = 0.712f, BelowGrip = 0.052f, AboveGrip = 0.145f;
        using var host = new TestHost();
        foreach (var figure in Bodies.Select(body => Spawn(body, "Order")))
        {
            figure.Object.Require<Animator>().SetBool("HasBottle", true);
            var hand = figure.Socket(Bone.HandR);
            // Hangs the bottle so that its origin, the bottom, is below the grip. Its height can
            // then be compared with the tray directly.
            var bottle = new SceneObject("Bottle", hand) { LocalPosition = new(0, -BelowGrip, 0) };
            figure.Grasp(Bone.HandR, bottle, radius: 0.03f, rim: AboveGrip);
            Stop(figure, "Drink", 1.7f / 12);
            Assert.InRange(FromLips(figure, AboveGrip), 0, 0.02f);
            // The hand's up axis runs along the bottle. Below -0.15 it points more than 8 degrees
            // under the horizontal, so the mouth is lower than the bottom.
            Assert.True(hand.Up.Y < -0.15f, $"{figure.Object.Name} holds it like that: {hand.Up}");

            figure.Table = new Table(Tray, Edge: 0.19f);
            Stop(figure, "Drink", 9f / 12);
            Assert.Equal(Tray, bottle.Position.Y, 0.01f);
        }
    }

    /// <summary>Metres from the rim of what is held to the lips.</summary>
    static float FromLips(Figure figure, float aboveGrip) => Vector3.Distance(
        figure.Socket(Bone.HandR).ToWorld(new(0, aboveGrip, 0)),
        figure.Socket(Bone.Head).ToWorld(new(0, 0.055f, 0.12f)));

    [Fact]
    public void AMirroredStateIsTheMirrorImage()
    {
        using var host = new TestHost();
        var (left, right) = (Spawn("lena", "Order"), Spawn("lena", "Order"));
        Stop(left, "PaymentLeft", 0.6f);
        Stop(right, "PaymentRight", 0.6f);

        var hand = left.PlaceOf(Bone.HandR);
        // Makes sure that the arm is really held out, as two hands at rest would mirror each other
        // too.
        Assert.True(hand.X > 0.1f, "somebody left of the aisle reaches to the right");
        Assert.InRange(Vector3.Distance(hand with { X = -hand.X }, right.PlaceOf(Bone.HandL)), 0, 0.001f);
    }

    [Fact]
    public void ABlendThatIsInterruptedGoesOnWithoutAJump()
    {
        using var host = new TestHost();
        var figure = Spawn("lena", "Idle0_Transition");
        var animator = figure.Object.Require<Animator>();
        animator.CrossFade("PhoneIdle", 0.6f);
        // Stops halfway through the first blend, so the second one has to start from a mixture and
        // not from a state of the table.
        host.Run(0.3f);
        var hand = figure.PlaceOf(Bone.HandR);
        animator.CrossFade("Scared", 0.6f);
        host.Step();
        Assert.InRange(Vector3.Distance(hand, figure.PlaceOf(Bone.HandR)), 0, 0.01f);
    }

    [Fact]
    public void TheHeadTurnsToAPointByItsWeightAndThingsOnItSurviveAChangeOfBody()
    {
        using var host = new TestHost();
        var figure = Spawn("kofi", "Idle0_Transition");
        var hat = new SceneObject("Hat", figure.Socket(Bone.Head));
        figure.LookPoint = new Vector3(2, 1.3f, 2);
        // Runs only when the comparison below goes through it: each weight is set, posed and read
        // in turn, and the yaw is rounded to 5 degrees. The point lies at 45 degrees, of which the
        // head takes 35 at full weight.
        var yaws = new[] { 0, 0.5f, 1 }.Select(weight =>
        {
            figure.LookWeight = weight;
            figure.TakePose();
            return MathF.Round(hat.Forward.Yaw() / 5) * 5;
        });
        Assert.Equal([0, 15, 35], yaws);

        var tall = hat.Position.Y;
        figure.Body = Content.File<ModelFile>("people/zoe");
        // The hat has to come down with the head of the smaller body, which shows that the socket
        // has outlived the change.
        Assert.True(hat.Position.Y < tall - 0.2f);
    }

    /// <summary>One that looks into the eye isn't drawn, and the eyeball shows below the lid of a smile.</summary>
    [Fact]
    public void AllTrianglesOfALidLookAwayFromTheEye()
    {
        using var host = new TestHost();
        foreach (var body in Cast.OfGame.People.Keys)
        {
            var model = Content.File<ModelFile>($"people/{body}");
            var bone = Array.IndexOf(model.Skin!.Names, "lowerLidL");
            var eye = model.Skin.RestPlaces[bone];
            // Picks triangles whose corners hang on the lid alone. Looking at the first slot is
            // enough, because a weight of 255 leaves nothing for the others.
            var lid = model.Find("close")!.Mesh!.Parts.SelectMany(part => part.Indices.Select(at => part.Vertices[at]))
                .Chunk(3).Where(corners => corners.All(at => (byte)at.Bones == bone && (byte)at.Weights == 255));
            // Without this, a lid that isn't found would pass the check below.
            Assert.NotEmpty(lid);
            Assert.DoesNotContain(lid, corners =>
            {
                var (a, b, c) = (corners[0].Position - eye, corners[1].Position - eye, corners[2].Position - eye);
                // The sum of the corners points from the eye to the triangle, and this order of
                // the product points to its back. A positive result means that the front faces the
                // eye, and the tiny bound lets rounding pass.
                return Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c) > 1e-9f;
            });
        }
    }

    [Fact]
    public void WhoeverHasAMannerLooksWithATiltedHeadAndAnotherWayEachTime()
    {
        using var host = new TestHost();
        var figure = Spawn("kofi", "Idle0_Transition");
        figure.LookPoint = new Vector3(0, 1.3f, 3);
        // Looks away and back again, because a manner chooses a new tilt for each new look. The
        // height of the head's right axis gives the angle: 0.1 is about 5.7 degrees.
        float Tilt()
        {
            figure.LookWeight = 0;
            figure.TakePose();
            figure.LookWeight = 1;
            figure.TakePose();
            return MathF.Asin(figure.Socket(Bone.Head).Right.Y) / Maths.DegreesToRadians;
        }

        var level = Tilt();
        // Without a manner two looks are alike, so any spread measured below comes from the
        // manner.
        Assert.Equal(level, Tilt(), 0.1f);
        figure.Manner = "merry";
        // The list keeps these twenty looks. Without it, Min and Max would each look twenty times
        // anew.
        var tilts = Enumerable.Range(0, 20).Select(_ => Tilt() - level).ToList();
        Assert.InRange(tilts.Min(), -10, -2);
        Assert.InRange(tilts.Max(), 2, 10);
    }

    [Fact]
    public void SixtyPeopleAllocateNothingAndFarOrHiddenOnesArePosedLessOften()
    {
        using var host = new TestHost();
        var camera = new SceneObject("Camera") { Position = new Vector3(0, 1.5f, -3) }.Add<Camera>().Object;
        string[] states = ["Drink", "Walk", "Order", "EatingFromPlate", "Idle1_Transition"];
        // 12 and 5 share no factor, so the 60 people are all the different pairs of body and
        // state.
        for (var i = 0; i < 60; i++)
            Spawn(Bodies[i % 12], states[i % 5], new Vector3(i % 6 * 0.3f - 0.75f, 0, i / 60f)).Manner = "merry";
        // Gives everything that is allocated only once time to happen before allocations are
        // counted.
        host.Run(30);
        var system = World.Local<FigureSystem>();

        Assert.Equal(60, system.Posed);
        Assert.Equal(0, host.AllocatedDuring(600));

        // The best frame of many: the others share their core with other tests, or run code that is not yet optimised.
        var milliseconds = Enumerable.Range(0, 1500).Min(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            host.Step();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        });
        output.WriteLine($"{milliseconds:F3} ms a frame");

        camera.Position = new Vector3(0, 1.5f, -12);
        host.Step(2);
        // From 12 m away a third of the people is posed in a frame, and once the camera has turned
        // its back, a fifteenth.
        Assert.Equal(20, system.Posed);
        camera.Rotation = Rotations.Yaw(180);
        host.Step(2);
        Assert.Equal(4, system.Posed);
    }
}
