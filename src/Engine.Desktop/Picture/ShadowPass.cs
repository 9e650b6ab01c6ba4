using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>The depth of the scene as the sun sees it. Drawn anew only when something in it has moved.</summary>
sealed class ShadowPass(Card card) : IDisposable
{
    const int SizeStep = 256;

    readonly DrawList list = new(Purpose.Shadow);
    readonly Target map = new(hasColor: false, hasDepth: true);
    readonly Crowd crowd = new(card);
    int? drawnFingerprint;
    Matrix4x4 matrix;
    Vector2 bias;

    /// <summary>Whether the scene has a sun, and so a map.</summary>
    public bool HasSun { get; private set; }

    public void Draw(in Shot shot)
    {
        HasSun = shot.Lighting.Ambience.Sun != Vector3.Zero;
        if (!HasSun) return;

        (matrix, var metres) = shot.Lighting.SunView();
        var texel = MathF.Max(metres.X, metres.Y) / shot.Quality.ShadowTexels;
        bias = new Vector2(0.004f + texel * 1.5f, (0.004f + texel) / metres.Z);

        list.TakesBodies = shot.Quality.BodyShadows;
        list.Begin(shot.View, matrix);
        World.Local<Stage>().Collect(shot.Camera, list);
        var fingerprint = HashCode.Combine(list.Fingerprint, texel);
        if (fingerprint == drawnFingerprint) return;

        map.Begin(Texels(metres.X / texel), Texels(metres.Y / texel));
        Rlgl.EnableDepthTest();
        Rlgl.DisableBackfaceCulling();
        var things = crowd.Draw(list, matrix);
        card.DrawFlat(list, things, matrix);
        drawnFingerprint = card.HasPostponed ? null : fingerprint;
    }

    /// <summary>Lets a program read the map.</summary>
    public void HandTo(ShaderProgram program)
    {
        program.Set("sunMatrix", matrix);
        program.Set("shadowBias", bias);
        program.SetTexture("shadowMap", 3, map.Depth);
    }

    public void Dispose()
    {
        map.Dispose();
        crowd.Dispose();
    }

    static int Texels(float wanted) => (int)MathF.Ceiling(wanted / SizeStep - 0.01f) * SizeStep;
}
