/*
 * Checks how cameras, markers and mirrors turn places in the world into places in the picture. The
 * Views scene is loaded anew for each test, with Eye at the origin looking along z and the other
 * objects looked up by name through Root. Its second camera stays inactive until the blending test
 * switches it on.
 */
using Engine.Interface;
using Engine.Picture;

namespace Tests.Picture;

public sealed class CameraTests : IDisposable
{
    readonly TestHost host = new(("Views.scene.json", """
        {
          "Eye": { "Camera": {} },
          "Other": { "active": false, "position": [10, 0, 0], "Camera": { "priority": 1, "blendSeconds": 1 } },
          "Target": { "Marker": {} },
          "Glass": { "position": [0, 0, 4], "rotation": [0, 180, 0], "Primitive": {}, "Mirror": {} }
        }
        """));

    public CameraTests() => host.Load("Views");

    public void Dispose() => host.Dispose();

    static SceneObject Root(string name) => Scenes.Active!.Roots.Single(root => root.Name == name);

    /// <summary>
    /// At 90 degrees and aspect 1 the offset is x / z, and the picture place is (1 + offset) / 2.
    /// The nearer box gives 0.5 / 2 = 0.25, so 0.625. The other is cut at the near clip: 0.5 / 0.05
    /// = 10, so 5.5.
    /// </summary>
    [Theory]
    [InlineData(2, 0.5f, 0.625f)]
    [InlineData(-2, 0.5f, 5.5f)]
    public void ABoxCoversOnlyItsOwnSideOfThePictureAlsoWhenItReachesBehindTheEye(float nearZ, float left, float right)
    {
        var view = new Viewpoint(Vector3.Zero, Quaternion.Identity, FieldOfView: 90, NearClip: 0.05f, FarClip: 10);

        var (low, high) = view.Cover(new Bounds(new(0, -1, nearZ), new(0.5f, 1, 4)), aspect: 1);

        Assert.Equal(left, low.X, 0.001f);
        Assert.Equal(right, high.X, 0.001f);
    }

    [Fact]
    public void RayScreenPointAndProjectionAgree()
    {
        var camera = Camera.Main!;
        camera.Object.LocalEuler = new Vector3(20, 130, 0);
        // The pixel lies left of and above the middle, which the signs of the ray are checked
        // against below.
        var (pixel, ray) = (new Vector2(100, 50), camera.ScreenPointToRay(new Vector2(100, 50)));
        var place = ray.Origin + ray.Direction * 7;

        var seen = camera.ToScreen(place);
        var clip = Vector4.Transform(place, camera.View.ViewProjection(Camera.ScreenAspect));
        // Clip space runs from -1 to 1 with y up, pixels from the top left with y down, hence the
        // minus sign for y.
        var drawn = new Vector2(1 + clip.X / clip.W, 1 - clip.Y / clip.W) / 2 * World.Current.ScreenSize;

        Assert.True(Vector2.Distance(pixel, new(seen.X, seen.Y)) < 0.1f && Vector2.Distance(pixel, drawn) < 0.1f);
        Assert.True(
            Vector3.Dot(ray.Direction, camera.Object.Right) < 0 && Vector3.Dot(ray.Direction, camera.Object.Up) > 0);
        // The eye is at the origin, so the negated place lies behind it and must have a negative
        // depth.
        Assert.True(camera.ToScreen(-place).Z < 0);
    }

    [Fact]
    public void ANewMainCameraGlidesOverAndSaysHowFarItIs()
    {
        // Other has the higher priority and blends for one second. Halfway through, the view must
        // be near the middle of its way from x = 0 to x = 10.
        Root("Other").SetActive(true);
        var camera = Camera.Main!;

        host.RunUntil(() => camera.BlendElapsed >= 0.5f, seconds: 1);
        Assert.True(camera.IsBlending);
        Assert.InRange(camera.View.Position.X, 4.5f, 5.5f);

        host.RunUntil(() => !camera.IsBlending, seconds: 1);
        Assert.Equal(10, camera.View.Position.X);
    }

    /// <summary>
    /// Angles are 0 to the right, -90 up and 180 to the left. A target straight behind, or in the
    /// eye itself, gives no direction and falls back to 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 5, false, 90)]
    [InlineData(20, 0, 5, true, 0)]
    [InlineData(0, 20, 5, true, -90)]
    [InlineData(1, 0, -5, true, 0)]
    [InlineData(-1, 0, -5, true, 180)]
    [InlineData(0, 0, -5, true, 0)]
    [InlineData(0, 0, 0, true, 0)]
    public void AMarkerOutOfViewPointsTheWayToTurn(float x, float y, float z, bool isAtEdge, float angle)
    {
        Root("Target").Position = new Vector3(x, y, z);

        var place = Root("Target").Require<Marker>().Place(new Vector2(1600, 900))!.Value;

        Assert.Equal(isAtEdge, place.IsAtEdge);
        // Takes the difference around the circle, so that 180 and -180 count as the same.
        Assert.Equal(0, float.Ieee754Remainder(place.Angle - angle, 360), 0.1f);
        Assert.InRange(place.Point.X, 5, 1595);
        Assert.InRange(place.Point.Y, 50, 850);
    }

    [Fact]
    public void AMirrorShowsWhatStandsBeforeItAndNothingBehind()
    {
        // The glass stands at z = 4 and is turned to face the eye. Boxes at 3 and -20 are before
        // it, and one at 4.5 is behind it.
        var frustum = new Frustum(Root("Glass").Require<Mirror>().ViewProjection(Camera.Main!.View, 1));
        bool Shows(float z) => frustum.Sees(new Bounds(new(-0.1f, -0.1f, z), new(0.1f, 0.1f, z + 0.2f)));

        Assert.True(Shows(3) && Shows(-20));
        Assert.False(Shows(4.5f));
    }
}
