/*
 * Checks layout from short style texts: anchors, flows, text, conversion of points and the
 * complaints about faulty screens. Most tests put a bit of JSON into a ScreenHost, whose window
 * measures 1600 by 900, and compare the resulting rectangles. Coordinates start at the top left
 * with Y growing downwards. Reading a size or rectangle already reflects changes made just before,
 * so most tests need no step.
 */
using Engine.Interface;

namespace Tests.Interface;

public class LayoutTests
{
    /// <summary>
    /// Without an anchor the box is centred: (1600 - 100) / 2 = 750. Insets run left, top, right,
    /// bottom, so 10,20,30,40 leaves 1560 by 840. Pivot center puts the middle on the anchor: 400 -
    /// 50 = 350 and 900 - 25 = 875, half of it below the window. In the last case 50% would be 800
    /// but is capped at 700, and centring uses the capped width.
    /// </summary>
    [Theory]
    [InlineData("size=100,50", 750, 425, 100, 50)]
    [InlineData("", 0, 0, 1600, 900)]
    [InlineData("anchor=top-left at=10,20 size=100,50", 10, 20, 100, 50)]
    [InlineData("anchor=bottom-right at=-10,-20 size=100,50", 1490, 830, 100, 50)]
    [InlineData("anchor=0.25,1 pivot=center size=100,50", 350, 875, 100, 50)]
    [InlineData("anchor=fill inset=10,20,30,40", 10, 20, 1560, 840)]
    [InlineData("anchor=fill-bottom h=60 inset=48,10", 48, 830, 1504, 60)]
    [InlineData("w=50% h=10% max-w=700", 450, 405, 700, 90)]
    public void AnchorsPlaceAnElement(string style, float x, float y, float width, float height)
    {
        using var host = new ScreenHost($$""" "Box": { "Element": { "style": "{{style}}" } } """);
        Assert.Equal(new Rect(x, y, width, height), host["Box"].ScreenRect);
    }

    /// <summary>
    /// Both flowing children are 40 by 20. Padding, first child and gap give 5 + 40 + 10 = 55;
    /// justify=end gives 200 - 40 = 160; two columns in 220 with a gap of 20 are 100 wide, so the
    /// second starts at 120.
    /// </summary>
    [Theory]
    [InlineData("flow=row gap=10 pad=5", 55, 5, 40, 20)]
    [InlineData("flow=row size=200,100 align=center justify=end", 160, 40, 40, 20)]
    [InlineData("flow=row size=200,100 align=end justify=between", 160, 80, 40, 20)]
    [InlineData("flow=column gap=10 align=center w=100", 30, 30, 40, 20)]
    [InlineData("flow=grid columns=2 gap=20 w=220", 120, 0, 40, 20)]
    [InlineData("flow=grid columns=1 gap=20", 0, 40, 40, 20)]
    public void FlowsPlaceTheSecondChild(string style, float x, float y, float width, float height)
    {
        // Free stands between the two but has an anchor of its own, so it takes no part in the
        // flow and shifts nothing.
        using var host = new ScreenHost($$"""
            "Flow": { "Element": { "style": "anchor=top-left {{style}}" }, "children": {
              "First": { "Element": { "style": "size=40,20" } },
              "Free": { "Element": { "style": "anchor=top size=9" } },
              "Second": { "Element": { "style": "size=40,20" } } } }
            """);
        Assert.Equal(new Rect(x, y, width, height), host["Second"].ScreenRect);
    }

    [Fact]
    public void InactiveChildrenTakeNoRoomButThoseOfNoScaleDo()
    {
        using var host = new ScreenHost("""
            "Row": { "Element": { "style": "flow=row anchor=top-left" }, "children": {
              "A": { "Element": { "style": "size=10" } }, "B": { "Element": { "style": "size=20" } },
              "C": { "Element": { "style": "size=40" } } } }
            """);
        var (a, b, c) = (host["A"], host["B"], host["C"]);
        a.Object.LocalScale = Vector3.Zero;
        b.Object.SetActive(false);
        // A keeps its 10 despite the scale of zero and C adds 40; the 20 of the inactive B are
        // gone.
        Assert.Equal(50, host["Row"].Width);
        c.Object.SiblingIndex = 0;
        Assert.Equal(0, c.ScreenRect.Min.X);
    }

    [Fact]
    public void TextShrinksThenWrapsAndItsRowGrowsWithIt()
    {
        using var host = new ScreenHost("""
            "Row": { "Element": { "style": "flow=row w=300" }, "children": {
              "Icon": { "Element": { "style": "w=100" } },
              "Name": { "Label": { "style": "grow=1 text=20 leading=1 shrink=on", "text": "Tea" } } } }
            """);
        var name = host.Screen.Find<Label>("Name");
        // The icon takes 100 of the 300, and one line at text size 20 with leading 1 is 20 high.
        Assert.Equal(new Vector2(200, 20), name.Size);
        name.Text = "Bottled glacial waters";
        // The longer text first shrinks on one line, but not below 16. The next one does not fit
        // even at 16 and wraps, and two lines of 16 make the row 32 high.
        Assert.InRange(host["Row"].Height, 16, 19.9f);
        name.Text = "Bottled glacial water from the north";
        Assert.Equal(32, host["Row"].Height, 0.01f);
    }

    /// <summary>
    /// Nested percentages multiply: half of double is the full size. After a break the widest line
    /// counts, abc. An unknown tag or colour name stays visible, and a plain label shows even known
    /// tags.
    /// </summary>
    [Theory]
    [InlineData("<color=sun>ab</color><s><i>c</i></s>", false, "abc")]
    [InlineData("<size=50%><size=200%>abc</size></size>", false, "abc")]
    [InlineData("abc<br>a", false, "abc")]
    [InlineData("<wave>a<color=nothing>", false, "<wave>a<color=nothing>")]
    [InlineData("<b>a</b>", true, "<b>a</b>")]
    public void KnownTagsTakeNoRoomAndOthersStayText(string text, bool isPlain, string shown)
    {
        using var host = new ScreenHost("""  "Tagged": { "Label": {} }, "Shown": { "Label": { "plain": true } } """);
        var (tagged, expected) = (host.Screen.Find<Label>("Tagged"), host.Screen.Find<Label>("Shown"));
        (tagged.Text, tagged.Plain, expected.Text) = (text, isPlain, shown);
        // Compares with a plain label showing the expected letters, so the test needs no glyph
        // widths.
        Assert.Equal(expected.Width, tagged.Width, 0.01f);
    }

    [Fact]
    public void PointsConvertThroughScaleTurnAndWindowSize()
    {
        using var host = new ScreenHost("""
            "Turned": { "scale": 2, "rotation": [0, 0, 90], "Element": { "style": "size=100" }, "children": {
              "Dot": { "Element": { "style": "anchor=right pivot=center size=2" } } } }
            """);
        host.World.ScreenSize = new(3200, 1800);
        var dot = host["Dot"];
        // The dot is 50 right of the centre. Scale 2 and a window twice as large make that 200
        // pixels, and the quarter turn points it downwards: 900 + 200 = 1100.
        Assert.InRange(Vector2.Distance(new(1600, 1100), dot.ScreenCenter), 0, 0.01f);
        // PositionAt has to undo the same scale, turn and window factor for the dot to land on the
        // given pixel.
        dot.Position = dot.PositionAt(new(100, 200));
        Assert.InRange(Vector2.Distance(new(100, 200), dot.ScreenCenter), 0, 0.01f);
    }

    [Fact]
    public void ATextNamesAKeyByWhatIsPrintedOnIt()
    {
        using var host = new ScreenHost(
            """  "Prompt": { "Label": {} }, "Plain": { "Label": { "text": "walk with Z" } } """);
        // The label belongs to whichever key is bound to Forward, so the test holds for other
        // bindings too.
        host.Feed.KeyLabels = new Dictionary<Key, string> { [KeyBindings.Of("Forward")] = "Z" };
        ((Label)host["Prompt"]).Text = "walk with <key=Forward>";
        host.Step();
        Assert.Equal(host["Plain"].Width, host["Prompt"].Width);
    }

    [Fact]
    public void AMissingGlyphIsReportedOnceAndLeftOut()
    {
        using var host = new ScreenHost(
            """  "Odd": { "Label": { "text": "a⟦⟦" } }, "Plain": { "Label": { "text": "a" } } """);
        // Equal widths show that the missing glyph takes no room. It occurs twice in the text but
        // may be logged only once.
        Assert.Equal(host["Plain"].Width, host["Odd"].Width);
        Assert.Single(host.Logged, entry => entry.Message.Contains("U+27E6"));
    }

    /// <summary>
    /// The cases are an unknown class, an unknown key, a missing sprite, two elements on one object
    /// and a misspelt child. Each has to be reported with the file's name and a message that names
    /// the culprit.
    /// </summary>
    [Theory]
    [InlineData("""{ "Element": { "style": "crad" } }""", "no class 'crad'")]
    [InlineData("""{ "Element": { "style": "colour=sun" } }""", "no key 'colour'")]
    [InlineData("""{ "Image": { "sprite": "aeroplane" } }""", "aeroplane")]
    [InlineData("""{ "Label": {}, "Image": {} }""", "one element")]
    [InlineData("""{ "NameForm": {}, "children": { "Nmae": { "InputField": {} } } }""", "no child 'name'")]
    public void AFaultyScreenFailsTheContentCheck(string json, string complaint)
    {
        using var folder = new TemporaryFolder();
        var problems = ContentCheck.Run(TestHost.Options(folder, ("Faulty.template.json", json)));
        Assert.Contains(problems,
            problem => problem.File == "Faulty.template.json" && problem.Message.Contains(complaint));
    }

    /// <summary>
    /// Used by the last case above. The field's name tells which child is required, so renaming it
    /// changes the expected complaint.
    /// </summary>
    public sealed class NameForm : Component
    {
        [Child] InputField name = null!;

        public string Entered => name.Value;
    }
}
