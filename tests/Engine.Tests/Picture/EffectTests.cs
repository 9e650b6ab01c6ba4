/*
 * Checks particles, decals and outlines in one small scene. The constructor loads it anew for each
 * test, since xUnit builds and disposes an instance per test. Components are then fetched from the
 * running world by type, and only the particle test lets time pass.
 */
using Engine.Picture;

namespace Tests.Picture;

public sealed class EffectTests : IDisposable
{
    readonly TestHost host = new(("Effects.scene.json", """
        {
          "Steam": { "Particles": { "playOnEnable": false, "rate": 30, "life": 0.5 },
                     "children": { "Sparks": { "Particles": { "playOnEnable": false, "rate": 0,
                       "burst": 12, "life": 2 } } } },
          "Plane": { "Model": { "file": "places/aircraft" }, "Outline": {},
                     "children": { "Logo": { "position": [3, 3.6, 4], "rotation": [0, -90, 0],
                       "Decal": { "size": [3, 1, 2], "onto": "Plane" } } } }
        }
        """));

    public EffectTests() => host.Load("Effects");

    public void Dispose() => host.Dispose();

    [Fact]
    public void ParticlesPlayStopAndClearWithTheirChildren()
    {
        var (steam, sparks) = (World.All<Particles>()[0], World.All<Particles>()[1]);
        steam.Play();
        host.RunUntil(() => steam.Count == 10, seconds: 1);
        Assert.Equal(12, sparks.Count);

        // Stopping ends emission but lets living particles finish: steam fades within its 0.5
        // second life, while the sparks, living 2 seconds, keep playing until Clear.
        steam.Stop();
        Assert.True(steam.IsPlaying);
        host.RunUntil(() => !steam.IsPlaying, seconds: 0.6f);
        Assert.True(sparks.IsPlaying);

        steam.Clear();
        Assert.False(sparks.IsPlaying);
    }

    [Fact]
    public void ADecalLiesOnTheNearSideOfTheHullAndKeepsItsSize()
    {
        var box = World.First<Decal>()!.Bounds;

        // Extents are half sizes, and the quarter turn about Y lays the width of 3 along Z, giving
        // 1.5.
        Assert.Equal((1.5f, 0.5f), (MathF.Round(box.Extents.Z, 1), MathF.Round(box.Extents.Y, 1)));
        Assert.InRange(box.Min.X, 2.2f, 2.6f);
        Assert.InRange(box.Max.X, 2.6f, 2.8f);
    }

    [Fact]
    public void AnOutlineIsOnStageOnlyWhileItIsActiveAndHasAWidth()
    {
        var (outline, shown) = (World.First<Outline>()!, World.Local<Stage>().Outlines);
        outline.Width = 5;
        outline.Width = 4;
        Assert.Single(shown);

        outline.Object.SetActive(false);
        // A width set while inactive must not enlist the outline; activation does that later.
        outline.Width = 5;
        Assert.Empty(shown);

        outline.Object.SetActive(true);
        Assert.Single(shown);
        outline.Width = 0;
        Assert.Empty(shown);
    }
}
