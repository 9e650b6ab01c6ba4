namespace Engine.Picture;

/// <summary>
/// Keeps a picture within the triangles that its quality allows: in a crowded view, and only there, the lighter
/// meshes take over at shorter distances.
/// </summary>
public sealed class DetailControl
{
    const float Step = 0.92f;
    const int MostCuts = 26;

    /// <summary>A cut is taken back only with this much room to spare, or meshes would flicker at the limit.</summary>
    const float Comfortable = 0.9f;

    QualityRecipe? recipe;
    int cuts;

    /// <summary>Fills a list with what a camera sees, and returns the detail that this was done with.</summary>
    public float Fill(DrawList list, Camera camera, float aspect, QualityRecipe quality)
    {
        var isChoiceNew = recipe != quality;
        if (isChoiceNew) (recipe, cuts) = (quality, 0);
        else if (cuts > 0 && list.Triangles < quality.MostTriangles * Comfortable) cuts--;

        list.TakesCloseUps = quality.CloseUps;
        list.IsMainView = camera == World.Local<Stage>().MainCamera;
        list.Softens = quality.CloseUps && !isChoiceNew;
        for (var view = camera.View; ; cuts++)
        {
            var detail = quality.Detail * MathF.Pow(Step, cuts);
            list.Begin(view, view.ViewProjection(aspect), detail);
            World.Local<Stage>().Collect(camera, list);
            if (list.Triangles <= quality.MostTriangles || cuts == MostCuts) return detail;
        }
    }
}
