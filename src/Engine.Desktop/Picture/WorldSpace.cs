using Engine.Picture;
using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>
/// Lets the library's own drawing happen in metres, as the main camera sees them, over the finished picture.
/// </summary>
public sealed class WorldSpace
{
    Matrix4x4 projection, view;

    internal WorldRenderer? Renderer { get; set; }

    /// <summary>From now on vertices are places in the world, and both sides of a triangle are drawn.</summary>
    /// <param name="hiddenByScene">Whether what stands before them hides them.</param>
    public static void Begin(bool hiddenByScene)
    {
        var space = World.Local<WorldSpace>();
        Rlgl.DrawRenderBatchActive();
        (space.projection, space.view) = (Rlgl.GetMatrixProjection(), Rlgl.GetMatrixModelview());
        if (Camera.Main is not { } camera) return;

        if (hiddenByScene)
        {
            space.Renderer?.HandDepthToWindow();
            Rlgl.EnableDepthTest();
            Rlgl.DisableDepthMask();
        }
        var aspect = (float)Raylib.GetRenderWidth() / Raylib.GetRenderHeight();
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(camera.View.Projection(aspect)));
        Rlgl.SetMatrixModelView(Matrix4x4.Transpose(camera.View.View));
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Back to pixels.</summary>
    public static void End()
    {
        var space = World.Local<WorldSpace>();
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetMatrixProjection(space.projection);
        Rlgl.SetMatrixModelView(space.view);
        Card.End();
    }
}
