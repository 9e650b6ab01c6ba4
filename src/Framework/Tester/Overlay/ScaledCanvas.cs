using Engine.Interface;

namespace Tervani.Tester;

/// <summary>
/// Shows a body at a scale of its own, in a place of the screen around it. That screen keeps its size, so no scale can
/// push the slider that undoes it out of the window.
/// </summary>
public sealed class ScaledCanvas : Canvas
{
    const float LowGraph = 0.7f;

    /// <summary>The element of the surrounding screen that the body covers.</summary>
    [Authored] Element place = null!;

    [Child] Element body = null!;

    public float Scale { get; set; } = 1;

    public override float Density => ScreenDensity * Scale;

    protected override void Step()
    {
        var area = place.ScreenRect;
        var (start, end) = (area.Min / Screens.Size, area.Max / Screens.Size);

        // A frame-rate graph along the bottom would hide the very lines of the console that are newest.
        if (World.First<FpsGraphDisplayer>() is { AnchorMin.Y: > LowGraph } graph)
            end.Y = Math.Min(end.Y, graph.AnchorMin.Y);
        (body.AnchorMin, body.AnchorMax) = (start, end);
    }
}
