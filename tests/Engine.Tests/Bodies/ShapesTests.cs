/*
 * Compares casts, overlaps and trigger events with results worked out by hand. Place puts a shape
 * on an object of its own; the queries write into the shared lists, and since one test casts 2000
 * times into the same list, each cast must replace what the last one left. Only the trigger test
 * steps the host: elsewhere a query must see a change at once.
 */
using Engine.Bodies;

namespace Tests.Bodies;

public sealed class ShapesTests : IDisposable
{
    static readonly Ray Ahead = new(Vector3.Zero, Vector3.UnitZ);

    readonly TestHost host = new();
    readonly List<ShapeHit> hits = [];
    readonly List<Shape> found = [];

    public void Dispose() => host.Dispose();

    static T Place<T>(float x, float y, float z, Action<T>? setUp = null) where T : Shape, new() =>
        new SceneObject(typeof(T).Name) { Position = new(x, y, z) }.Add(setUp);

    [Fact]
    public void ARayMeetsEveryKindNearestFirst()
    {
        var capsule = Place<CapsuleShape>(0, 0.5f, 8);
        var box = Place<BoxShape>(0, 0, 2);
        var sphere = Place<SphereShape>(0.3f, 0, 5);
        // Two near misses: the ray passes this sphere, of radius 0.5, at 0.51, and the next box
        // begins at 10.1, beyond the reach of 10.
        Place<SphereShape>(0.51f, 0, 6);
        Place<BoxShape>(0, 0, 10.6f);

        Shapes.CastRay(Ahead, 10, hits, Layer.All);

        Assert.Equal<Shape>([box, sphere, capsule], hits.Select(hit => hit.Shape));
        // The sphere is 0.3 off the ray, which leaves a depth of 0.4 out of its radius of 0.5,
        // hence 5 - 0.4 = 4.6.
        Assert.Equal([1.5, 4.6, 7.75], hits.Select(hit => Math.Round(hit.Distance, 2)));
        Assert.True(Vector3.Distance(hits[0].Normal, -Vector3.UnitZ) < 0.01f);
        Assert.True(Vector3.Distance(hits[1].Normal, new(-0.6f, 0, -0.8f)) < 0.01f);
    }

    [Fact]
    public void RaysAgreeWithArithmeticOnTurnedBoxes()
    {
        var box = Place<BoxShape>(3, 1, -14, shape => shape.Size = new(0.1f, 2, 4));
        for (var round = 0; round < 2000; round++)
        {
            box.Object.LocalEuler = Scatter() * 180;
            // A point on the face at half the thickness of 0.1; the factor 0.49 keeps it just
            // inside the edges. The ray starts 2 away from it and aims back, so 2 is the distance
            // to find.
            var onFace = box.Object.ToWorld((Scatter() * box.Size * 0.49f) with { X = 0.05f });
            var outward = box.Object.Rotation.Turn((Scatter() with { X = 0.3f }).Normalized());

            Shapes.CastRay(new(onFace + outward * 2, -outward), 3, hits, Layer.All);

            Assert.Equal(2, Assert.Single(hits).Distance, 0.02f);
        }

        static Vector3 Scatter() => new(Chance.Range(-1f, 1f), Chance.Range(-1f, 1f), Chance.Range(-1f, 1f));
    }

    [Fact]
    public void ThickCastsMeetWhatARayMissesAndReportAStartInside()
    {
        Place<BoxShape>(0.7f, 0, 3);
        Shapes.CastRay(Ahead, 5, hits, Layer.All);
        Assert.Empty(hits);

        Shapes.CastSphere(Ahead, 0.25f, 5, hits, Layer.All);
        // The box's near edge is at x 0.2 and z 2.5. A ball of 0.25 touches it 0.15 earlier, as
        // 0.25² - 0.2² = 0.15².
        Assert.Equal(2.35f, hits[0].Distance, 0.005f);
        Assert.True(Vector3.Distance(hits[0].Point, new(0.2f, 0, 2.5f)) < 0.005f);

        Shapes.CastBox(Ahead, new(0.3f), Quaternion.Identity, 5, hits, Layer.All);
        Assert.Equal(2.2f, hits[0].Distance, 0.005f);
        Assert.True(Vector3.Distance(hits[0].Normal, -Vector3.UnitZ) < 0.01f);

        Shapes.CastSphere(new(new(0.7f, 0, 3), Vector3.UnitZ), 0.25f, 5, hits, Layer.All);
        Assert.Equal(0, Assert.Single(hits).Distance);
    }

    [Fact]
    public void QueriesFollowPoseSwitchLayerAndTrigger()
    {
        var carrier = new SceneObject("Carrier");
        var box = Place<BoxShape>(0, 0, 2);
        box.Object.SetParent(carrier);
        Assert.True(IsAt(new(0, 0, 2)));

        (carrier.LocalEuler, carrier.LocalScale) = (new(0, 90, 0), new(2));
        Assert.False(IsAt(new(0, 0, 2)));
        // The turn carries the box from z 2 to x 2 and the scale doubles that to 4. It is now 2
        // wide and reaches from 3 to 5.
        Assert.True(IsAt(new(4.9f, 0, 0)));

        box.Enabled = false;
        Assert.False(IsAt(new(4, 0, 0)));
        // Moved while the box is off, which must find its new place when it is switched on.
        carrier.LocalPosition = new(0, 9, 0);
        box.Enabled = true;
        Assert.True(IsAt(new(4, 9, 0)));
        Assert.False(IsAt(new(4, 9, 0), Layer.Interactable));

        box.IsTrigger = true;
        Assert.False(IsAt(new(4, 9, 0)));

        bool IsAt(Vector3 place, Layer layers = Layer.Default)
        {
            Shapes.OverlapSphere(place, 0.02f, found, layers);
            return found.Contains(box);
        }
    }

    [Fact]
    public void ATriggerHearsComingStayingAndVanishing()
    {
        var trigger = Place<BoxShape>(0, 0, 0, shape => shape.IsTrigger = true);
        var visitor = Place<SphereShape>(3, 0, 0);
        var heard = new List<string>();
        trigger.Entered += _ => heard.Add("enter");
        trigger.Stayed += _ => heard.Add("stay");
        trigger.Exited += _ => heard.Add("exit");

        host.Step();
        // At 0.9 the two overlap, their halves being 0.5 each. The first step brings the entry,
        // the second the stay.
        visitor.Object.Position = new(0.9f, 0, 0);
        host.Step(2);
        visitor.Object.SetActive(false);
        host.Step(2);

        Assert.Equal(["enter", "stay", "exit"], heard);
    }
}
