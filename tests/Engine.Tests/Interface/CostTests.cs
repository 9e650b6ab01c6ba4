/*
 * Guards what the interface costs at rest and while scrolling, by counting layouts, allocated
 * bytes, draw runs and bound rows. The tests warm up or scroll a real screen for a number of
 * frames and then read the counters, so a change that only makes things slower still fails here.
 */
using Engine.Interface;

namespace Tests.Interface;

public class CostTests
{
    [Fact]
    public void AScreenAtRestCostsNoLayoutNoMemoryAndOneDrawCall()
    {
        var cells = Enumerable.Range(0, 100).Select(i => $$"""
            "Cell{{i}}": { "Button": { "text": "No. {{i}}" },
                "children": { "Star": { "Image": { "style": "corner", "sprite": "coin" } } } }
            """);
        using var host = new ScreenHost($$"""
            "Grid": { "Element": { "style": "flow=grid columns=10 gap=8" },
                "children": { {{string.Join(',', cells)}} } }
            """);
        var (system, canvas) = (World.Local<InterfaceSystem>(), host.Screen.Find<Canvas>("Screen"));
        host.Feed.MovePointer(host["Cell5"].ScreenCenter);
        // The first frames build layouts, glyphs and buffers. They have to be over before the
        // counters are read, or their cost would be charged to the rest.
        Frames(30);

        // Allocation is counted for this thread alone, so stepping and painting must happen on it
        // to be seen.
        var (layouts, allocated) = (canvas.LayoutCount, GC.GetAllocatedBytesForCurrentThread());
        Frames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - allocated);
        Assert.Equal(layouts, canvas.LayoutCount);
        Assert.Equal(1, system.Paint().Runs.Length);

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
            {
                host.Step();
                system.Paint();
            }
        }
    }

    /// <summary>
    /// Only the opaque, square box over the whole screen counts. Slight transparency, a gradient
    /// fading to alpha 0, rounded corners and an inset of 2 each leave some pixel through which the
    /// box below shows.
    /// </summary>
    [Theory]
    [InlineData("anchor=fill fill=white", true)]
    [InlineData("anchor=fill fill=white opacity=0.99", false)]
    [InlineData("anchor=fill fill=FFFFFF>FFFFFF00", false)]
    [InlineData("anchor=fill fill=white radius=8", false)]
    [InlineData("anchor=fill fill=white inset=2", false)]
    public void OnlyABoxThatHidesEveryPixelSparesWhatLiesUnderIt(string style, bool isBackdrop)
    {
        using var host = new ScreenHost($$"""
            "Under": { "Element": { "style": "size=50 fill=black" } }, "Box": { "Element": { "style": "{{style}}" } }
            """);
        host.Step();

        Assert.Equal(isBackdrop ? 6 : null, World.Local<InterfaceSystem>().Paint().Backdrop);
    }

    [Theory]
    [InlineData(300)]
    [InlineData(3000)]
    public void AVirtualListKeepsOnlyTheRowsInView(int count)
    {
        using var host = new ScreenHost(""" "List": { "VirtualList": { "style": "size=400 gap=0", "row": "Line" } } """,
            ("Line.template.json", """{ "Label": {} }"""));
        var (list, bound) = (host.Screen.Find<VirtualList>("List"), 0);
        // Rows are 20, 40 and 60 high in turn, 40 on average. Scrolling 40 a frame thus brings in
        // about one row a frame: 100 over the loop, plus the ten or so that fill the 400 of the
        // list at first. The count must not change that.
        list.Show(count, index => 20 + index % 3 * 20, (index, row) =>
        {
            row.Name = row.Require<Label>().Text = $"Row{index}";
            bound++;
        });
        for (var frame = 0; frame < 100; frame++)
        {
            list.Offset += 40;
            host.Step();
        }
        Assert.InRange(bound, 100, 115);

        // Position 0 is the end of the list, so the last row has to close with the lower edge,
        // though most rows before it were never built and measured.
        list.ScrollPosition = 0;
        host.Step();
        Assert.InRange(list.Object.Children.Count, 10, 15);
        Assert.Equal(list.ScreenRect.Max.Y, host[$"Row{count - 1}"].ScreenRect.Max.Y, 0.1f);
    }
}
