namespace Engine.Picture;

/// <summary>
/// Keeps a picture within the triangles that its quality allows: in a crowded view, and only there, the lighter meshes
/// take over at shorter distances. Elsewhere nobody who walks up to the player changes before her eyes.
/// </summary>
public sealed class DetailControl
{
    /// <summary>The detail of a picture that has room for it, and the share of it that a cut leaves.</summary>
    const float Finest = 1.7f, Step = 0.92f;

    const int MostCuts = 40;

    /// <summary>
    /// The share of the allowed triangles below which a cut is taken back: so low that people keep their meshes while the
    /// player only looks round.
    /// </summary>
    const float Comfortable = 0.6f;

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
            var detail = Finest * MathF.Pow(Step, cuts);
            list.Begin(view, view.ViewProjection(aspect), detail);
            World.Local<Stage>().Collect(camera, list);
            if (list.Triangles <= quality.MostTriangles || cuts == MostCuts) return detail;
        }
    }
}
