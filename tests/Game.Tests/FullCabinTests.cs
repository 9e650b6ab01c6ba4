/*
 * Measures what a full cabin costs to draw: draw calls, triangles and how far detail is cut. The
 * constructor loads the scene and runs it briefly, so every test starts with people in place.
 * Tests move the main camera and call Fill, which has the shared DetailControl fill the shared
 * picture list, and then read that list or the returned factor.
 */
using Engine.Interface;
using Engine.Picture;

namespace Tests;

public sealed class FullCabinTests : IDisposable
{
    /// <summary>Sky, four blurs, grading, and the one call for the shadows of all people.</summary>
    const int FixedCalls = 7;

    const float Aspect = 16 / 9f;

    readonly TestHost host = new();
    readonly DetailControl details = new();
    readonly DrawList picture = new(Purpose.Picture);

    public FullCabinTests()
    {
        host.Load("FullCabin");
        host.Run(1);
    }

    static Camera Eye => Camera.Main!;

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Returns the factor of detail: below 1 it is cut, above 1 there is more than usual. The
    /// control lives on between calls, so earlier fills can influence the result.
    /// </summary>
    float Fill(Quality quality) => details.Fill(picture, Eye, Aspect, QualityRecipe.Of(quality));

    [Fact]
    public void FiftyTwoPeopleAndTheirCabinTakeNoMoreThan200DrawCalls()
    {
        Fill(Quality.Medium);
        var shadows = new DrawList(Purpose.Shadow);
        shadows.Begin(Eye.View, Lighting.Current!.SunView().Matrix);
        World.Local<Stage>().Collect(Eye, shadows);

        var bodies = shadows.Batches.ToArray().Count(batch => batch.Style.Body is not null);
        Assert.Equal(52, bodies);
        // FixedCalls already holds one call for the shadows of all people, so their single batches
        // are taken out: 90 in the picture and 70 shadows with 52 bodies make 90 + 70 - 52 + 7 =
        // 115.
        Assert.InRange(picture.Batches.Length + shadows.Batches.Length - bodies + FixedCalls, 52, 200);
    }

    [Theory]
    [InlineData(Quality.Lowest, 110_000)]
    [InlineData(Quality.Low, 150_000)]
    [InlineData(Quality.Medium, 155_000)]
    public void DuringTheServiceNobodyCloseLacksAnythingAndNoViewHasMoreTrianglesThanAllowed(Quality quality, int most)
    {
        // Twelve places from z = 1 to -10 with four turns each make 48 views.
        for (var z = 1f; z > -11; z--)
            foreach (var turn in new[] { 0, 40, 140, 180 })
            {
                (Eye.Object.Position, Eye.Object.LocalEuler) = (new Vector3(0, Floor.Eyes, z), new Vector3(10, turn, 0));
                Fill(quality);
                Assert.True(picture.Triangles <= most, $"{picture.Triangles} from z = {z}, turned by {turn}");
                foreach (var batch in picture.Batches)
                    if (batch.Style.Body is { } body && IsClose(body))
                        Assert.DoesNotContain(batch.Style.Part, body.Body!.Find("far")!.Mesh!.Parts);
            }

        static bool IsClose(SkinnedMesh body)
        {
            // Only a head in front of the camera and inside the screen counts.
            var seen = Eye.View.ToScreen(body.PlaceOfHead, Screens.Size);
            return Vector3.Distance(Eye.View.Position, body.PlaceOfHead) < 2
                && seen.Z > 0 && new Rect(Vector2.Zero, Screens.Size).Contains(new(seen.X, seen.Y));
        }
    }

    [Fact]
    public void DetailIsCutOnlyWhileTheViewIsCrowdedGrowsWhereItIsEmptyAndDoesNotFlicker()
    {
        var cut = Assert.Single(Enumerable.Range(0, 10).Select(_ => Fill(Quality.Medium)).Distinct());
        Assert.InRange(cut, 0.5f, 0.99f);

        // A glance aside changes nobody.
        Eye.Object.LocalEuler = new Vector3(0, 35, 0);
        Assert.Equal(cut, Assert.Single(Enumerable.Range(0, 20).Select(_ => Fill(Quality.Medium)).Distinct()));

        Eye.Object.LocalEuler = new Vector3(0, 180, 0);
        // Twenty fills let the factor settle before ten must agree.
        for (var frame = 0; frame < 20; frame++) Fill(Quality.Medium);
        Assert.InRange(Assert.Single(Enumerable.Range(0, 10).Select(_ => Fill(Quality.Medium)).Distinct()), 1.01f, 2);
    }
}
