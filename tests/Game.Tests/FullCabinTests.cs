using Engine.Picture;

namespace Tests;

public class FullCabinTests
{
    /// <summary>Sky, four blurs, grading, and the one call for the shadows of all people.</summary>
    const int FixedCalls = 7;

    [Fact]
    public void ThirtySixPeopleAndTheirCabinTakeNoMoreThan126DrawCalls()
    {
        using var host = new TestHost();
        host.Load("FullCabin");
        host.Run(1);
        var camera = Camera.Main!;

        var picture = Batches(Purpose.Picture, camera.View.ViewProjection(16 / 9f));
        var shadows = Batches(Purpose.Shadow, Lighting.Current!.SunView().Matrix);

        Assert.Equal(36, shadows.Count(batch => batch.Style.Body is not null));
        Assert.InRange(picture.Length + shadows.Count(batch => batch.Style.Body is null) + FixedCalls, 36, 126);

        Batch[] Batches(Purpose purpose, Matrix4x4 viewProjection)
        {
            var list = new DrawList(purpose);
            list.Begin(camera.View, viewProjection);
            World.Local<Stage>().Collect(camera, list);
            return list.Batches.ToArray();
        }
    }
}
