using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>
/// The depth of the scene as the sun sees it. Things have a map that is kept, and mended where one has moved; people,
/// who never keep still, are drawn onto a copy of it.
/// </summary>
sealed class ShadowPass(Card card) : IDisposable
{
    /// <summary>One of things alone, and one with people in it.</summary>
    public const int Maps = 2;

    const int SizeStep = 256;

    static readonly Matrix4x4 OffTheMap = Matrix4x4.CreateScale(0) * Matrix4x4.CreateTranslation(2, 2, 0);

    readonly DrawList all = new(Purpose.Shadow), stale = new(Purpose.Shadow) { TakesBodies = false };
    readonly Target things = new(Layers.Shadow), withPeople = new(Layers.Shadow);
    readonly Crowd crowd = new(card);
    Matrix4x4 matrix;
    Vector2 bias;
    bool hasPeople;

    public void Draw(in Shot shot)
    {
        if (!shot.Lighting.CastsShadows)
        {
            MakeRoom(shot.Quality);
            return;
        }

        (matrix, var metres) = shot.Lighting.SunView();
        var texel = MathF.Max(metres.X, metres.Y) / shot.Quality.ShadowTexels;
        bias = new Vector2(0.004f + texel * 1.5f, (0.004f + texel) / metres.Z);

        all.TakesBodies = shot.Quality.BodyShadows;
        all.Begin(shot.View, matrix);
        World.Local<Stage>().Collect(shot.Camera, all);
        if (things.Resize(Texels(metres.X / texel), Texels(metres.Y / texel))) all.Strips.Forget();

        Rlgl.EnableDepthTest();
        while (all.Strips.TryTakeStale(out var first, out var end)) DrawThings(shot, first, end);
        if (card.HasPostponed) all.Strips.Forget();
        DrawPeople();
    }

    /// <summary>
    /// Makes one of the <see cref="Maps"/> that lack: a film in sunlight may follow, and some drivers take a tenth of
    /// a second for each.
    /// </summary>
    public void MakeRoom(QualityRecipe quality)
    {
        var side = Texels(quality.ShadowTexels);
        if (things.Resize(side, side)) all.Strips.Forget();
        else if (quality.BodyShadows) withPeople.Resize(side, side);
    }

    /// <summary>Lets a program read the map, unless all that it draws lies beyond it.</summary>
    public void HandTo(ShaderProgram program, bool isBeyond)
    {
        var map = hasPeople ? withPeople : things;
        program.Set("sunMatrix", isBeyond ? OffTheMap : matrix);
        program.Set("shadowBias", bias);
        program.Set("shadowShare", map.Share);
        program.SetTexture("shadowMap", 3, map.Depth);
    }

    public void Warm()
    {
        withPeople.Begin(things.Width, things.Height);
        Rlgl.EnableDepthTest();
        card.WarmFlat();
        crowd.Warm();
    }

    public void Dispose()
    {
        things.Dispose();
        withPeople.Dispose();
        crowd.Dispose();
    }

    /// <summary>Never a power of two: some drivers would compile every shader once more for such a map.</summary>
    static int Texels(float wanted) => (int)MathF.Ceiling(wanted / SizeStep - 0.01f) * SizeStep + ShadowStrips.Count;

    void DrawThings(in Shot shot, int firstStrip, int endStrip)
    {
        var stripWidth = things.Width / ShadowStrips.Count;
        var area = new Pixels(firstStrip * stripWidth, 0, (endStrip - firstStrip) * stripWidth, things.Height);
        stale.Begin(shot.View, matrix * area.Crop(things.Size));
        World.Local<Stage>().Collect(shot.Camera, stale);

        things.Begin(area);
        card.DrawFlat(stale, stale.Batches, matrix);
        Rlgl.DisableScissorTest();
    }

    void DrawPeople()
    {
        hasPeople = crowd.Gather(all);
        if (!hasPeople) return;

        withPeople.BeginAsCopyOf(things);
        crowd.Draw(all, matrix);
    }
}
