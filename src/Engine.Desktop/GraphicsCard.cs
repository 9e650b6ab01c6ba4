/*
 * Fills GraphicsFacts with the driver's answers to OpenGL queries, which need an open window;
 * GameWindow calls it before drawing a world it has not described.
 */
using Engine.Desktop.Picture;
using Engine.Picture;

namespace Engine.Desktop;

/// <summary>Asks the driver about itself.</summary>
static class GraphicsCard
{
    const int Renderer = 0x1F01, Version = 0x1F02, ShadingVersion = 0x8B8C;
    const int MajorVersion = 0x821B, MinorVersion = 0x821C, MaxTextureSize = 0x0D33;

    public static void Describe(GraphicsFacts facts)
    {
        (facts.Api, facts.DeviceName, facts.ApiDetails) = ("OpenGL", Gl.Text(Renderer), Gl.Text(Version));
        facts.LargestTexture = Gl.Number(MaxTextureSize);
        facts.HasComputeShaders = new Version(Gl.Number(MajorVersion), Gl.Number(MinorVersion)) >= new Version(4, 3);
        // "4.60 extra" becomes "460" and so level 460; no text gives 0.
        var shading = Gl.Text(ShadingVersion)?.Split(' ')[0].Replace(".", "");
        facts.ShaderLevel = int.TryParse(shading, out var level) ? level : 0;
    }
}
