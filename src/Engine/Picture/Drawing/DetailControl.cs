namespace Engine.Picture;

/// <summary>
/// Keeps a picture within the triangles that its quality allows: in a crowded view, and only there, the lighter
/// meshes take over at shorter distances. Where few are in view, they do so further off, or whoever walks up to the
/// player would change before her eyes.
/// </summary>
public sealed class DetailControl
{
    const float Step = 0.92f;
    const int MostCuts = 26, MostGains = 14;

    /// <summary>The detail up to which it gets finer for that.</summary>
    const float Fine = 1.7f;

    /// <summary>A cut is taken back only with this much room to spare, or meshes would flicker at the limit.</summary>
    const float Comfortable = 0.9f;

    /// <summary>The shares of the triangles up to which it gets finer, and beyond which no longer.</summary>
    const float Sparse = 0.5f, Moderate = 0.7f;

    QualityRecipe? recipe;
    int cuts;

    /// <summary>Fills a list with what a camera sees, and returns the detail that this was done with.</summary>
    public float Fill(DrawList list, Camera camera, float aspect, QualityRecipe quality)
    {
        var isChoiceNew = recipe != quality;
        if (isChoiceNew) (recipe, cuts) = (quality, 0);
        else if (list.Triangles < quality.MostTriangles * (cuts > 0 ? Comfortable : Sparse))
            cuts = Math.Max(cuts - 1, -MostGains);
        else if (cuts < 0 && list.Triangles > quality.MostTriangles * Moderate) cuts++;

        list.TakesCloseUps = quality.CloseUps;
        list.IsMainView = camera == World.Local<Stage>().MainCamera;
        list.Softens = quality.CloseUps && !isChoiceNew;
        for (var view = camera.View; ; cuts++)
        {
            var detail = quality.Detail * MathF.Pow(Step, cuts);
            if (cuts < 0) detail = MathF.Min(detail, MathF.Max(quality.Detail, Fine));
            list.Begin(view, view.ViewProjection(aspect), detail);
            World.Local<Stage>().Collect(camera, list);
            if (list.Triangles <= quality.MostTriangles || cuts == MostCuts) return detail;
        }
    }
}
