/*
 * Sends pointer and key input through a ScreenHost and checks which controls report a click. A
 * test builds its screen from JSON text, then calls RecordClicks, which hears nothing that
 * happened before it, and then clicks, drags or taps keys. Clicks arrive as object names in their
 * order, so comparing the list also shows clicks that should not have happened. The pointer, key
 * and screen state is reached through the static Input and Screens, while the host is disposed at
 * the end of each test.
 */
using Engine.Interface;
using Engine.Picture;

namespace Tests.Interface;

public class PointerTests
{
    /// <summary>
    /// Both buttons of TwoButtons cover this point, so a click here has to choose between them.
    /// </summary>
    static readonly Vector2 Middle = new(800, 450);

    /// <summary>
    /// Over is drawn on top of Under. Measured from Middle, Over reaches 50 to each side and Under
    /// 200, so a point 150 to the right is off Over but still on Under.
    /// </summary>
    const string TwoButtons = """
        "Under": { "Button": { "style": "size=400" } },
        "Panel": { "Group": {}, "children": { "Over": { "Button": { "style": "size=100" }, "Group": {} } } }
        """;

    [Fact]
    public void APressBelongsToTheElementItBeganOn()
    {
        using var host = new ScreenHost(TwoButtons);
        var clicks = host.RecordClicks();
        host.Click(Middle);
        Assert.True(Input.Pointer.IsTaken);
        // This drag begins on Over and ends on Under, and neither may count it as a click. The
        // next one begins on empty ground and ends on Over, which is no click either.
        host.Screen.Drag(Middle, Middle + new Vector2(150, 0));
        host.Screen.Drag(new(10, 10), Middle);
        // The last press began on nothing, so the pointer is not taken although it was let go over
        // a button.
        Assert.False(Input.Pointer.IsTaken);
        Assert.Equal(["Over"], clicks);
    }

    /// <summary>
    /// A disabled button, or one in a group that is not interactable, still stops the click, so
    /// Under gets nothing. Only when the group no longer blocks input does the click fall through
    /// to Under.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, "Over")]
    [InlineData(false, true, true, null)]
    [InlineData(true, false, true, null)]
    [InlineData(true, true, false, "Under")]
    public void GroupsDecideWhoIsClicked(bool isEnabled, bool interactable, bool blocks, string? clicked)
    {
        using var host = new ScreenHost(TwoButtons);
        var clicks = host.RecordClicks();
        var (over, panel) = (host.Screen.Find<Button>("Over"), host["Panel"].Object.Require<Group>());
        (over.Interactable, panel.Interactable, panel.BlocksInput) = (isEnabled, interactable, blocks);
        host.Click(Middle);
        // SingleOrDefault gives null for no click and throws for two, so a click that reached both
        // buttons fails here as well.
        Assert.Equal(clicked, clicks.SingleOrDefault());
        Assert.True(Input.Pointer.IsTaken);
    }

    [Theory]
    [InlineData(0.1f, "Over")]
    [InlineData(0.5f, "Over Under")]
    public void ASecondClickIsNotMeantForWhatTheFirstOneBroughtUp(float pause, string expected)
    {
        using var host = new ScreenHost(TwoButtons);
        var clicks = host.RecordClicks();
        var panel = host["Panel"].Object;
        panel.Add<Modal>();
        // The first click hides the panel and uncovers Under at the same place. A second click
        // after 0.1 seconds is swallowed, and one after 0.5 seconds counts for Under.
        host.Screen.Find<Button>("Over").Clicked.Add(() => panel.SetActive(false));
        host.Click(Middle);
        host.Run(pause);
        host.Click(Middle);
        Assert.Equal(expected, string.Join(' ', clicks));
    }

    /// <summary>
    /// The hole surrounds Over, which ends 50 from the middle, and its soft edge lets clicks
    /// through up to somewhere between 63 and 65. At (60, 60) each distance alone would pass, but
    /// the rounded corner leaves the point outside.
    /// </summary>
    [Theory]
    [InlineData(63, 0, "Under")]
    [InlineData(65, 0, null)]
    [InlineData(60, 60, null)]
    public void ASpotlightLetsExactlyItsRoundedHoleAndItsSoftEdgeThrough(float right, float down, string? clicked)
    {
        // The added text starts with a comma because it continues the same JSON object of
        // children.
        using var host = new ScreenHost(TwoButtons + """, "Light": { "Spotlight": { "target": "Over" } } """);
        var clicks = host.RecordClicks();
        host.Click(Middle + new Vector2(right, down));
        Assert.Equal(clicked, clicks.SingleOrDefault());

        List<Element> hits = [];
        Screens.Cast(Middle, hits);
        Assert.Equal(["Over", "Under"], hits.Select(hit => hit.Object.Name));
    }

    [Fact]
    public void ASpotlightsHoleFollowsARowThatScrollsAndAMaskTakesItsPlace()
    {
        var rows = string.Join(',', Enumerable.Range(0, 20).Select(i => $$""" "Row{{i}}": { "Button": {} } """));
        using var host = new ScreenHost($$"""
            "List": { "ScrollView": { "style": "size=300" }, "children": { {{rows}} } },
            "Light": { "Spotlight": { "target": "Row3" } }
            """);
        var (clicks, before) = (host.RecordClicks(), host["Row3"].ScreenCenter);

        // Row3 moves away from the place stored in before. A click at the old place now meets the
        // covered part, and one at the new place goes through the hole that followed the row.
        host.Screen.Find<ScrollView>("List").Offset = 120;
        host.Run(0.1f);
        host.Click(before);
        host.Click(host["Row3"].ScreenCenter);
        Assert.Equal(["Row3"], clicks);

        // The left half of the mask is 1 and lets clicks through, the right half is 0 and stops
        // them. Row4 lies outside the old hole, so its click proves that the mask replaces the
        // hole and is not added to it.
        host.Screen.Find<Spotlight>("Light").Mask = Texture.Painted(2, 1, place => new Vector4(place.X < 0.5f ? 1 : 0));
        host.Click(host["Row3"].ScreenCenter + new Vector2(50, 0));
        host.Click(host["Row4"].ScreenCenter - new Vector2(50, 0));
        Assert.Equal(["Row3", "Row4"], clicks);
    }

    [Fact]
    public void DraggingARowScrollsItsListInsteadOfClickingIt()
    {
        var rows = string.Join(',', Enumerable.Range(0, 20).Select(i => $$""" "Row{{i}}": { "Button": {} } """));
        using var host = new ScreenHost(
            $$""" "List": { "ScrollView": { "style": "size=300" }, "children": { {{rows}} } } """);
        var (clicks, list) = (host.RecordClicks(), host.Screen.Find<ScrollView>("List"));
        var row = host["Row1"].ScreenCenter;
        // Moving the pointer up by 50 raises the offset by the same 50, and the row under the
        // press reports no click.
        host.Screen.Drag(row, row - new Vector2(0, 50));
        Assert.Equal(50, list.Offset, 0.01f);
        host.Click(host["Row8"].ScreenCenter);
        Assert.Empty(clicks);

        host.Feed.MovePointer(Middle);
        host.Feed.Scroll(-100);
        host.Run(1);
        Assert.Equal(0, list.ScrollPosition);
        host.Screen.Press("Row0");
        Assert.Equal(["Row0"], clicks);
    }

    [Fact]
    public void TheTopModalFreesThePointerAndAloneHearsEscape()
    {
        using var host = new ScreenHost("""
            "High": { "Canvas": { "order": 2 }, "Modal": { "escaped": [".:SetActive(false)"] } },
            "Low": { "Canvas": { "order": 1 }, "Modal": { "escaped": [".:SetActive(false)"] } }
            """);
        var unclaimed = 0;
        Screens.Escaped.Add(() => unclaimed++);
        // Capture is wanted from here on, but an open modal keeps the pointer free. The first
        // Escape closes High alone, so Low still holds capture back; the second closes Low and
        // capture comes into force.
        Input.WantsCapture = true;
        host.Tap(Key.Escape);
        Assert.Equal((false, true, false), (host.Screen.IsShown("High"), host.Screen.IsShown("Low"), Input.IsCaptured));
        host.Tap(Key.Escape);
        Assert.Equal((0, true, Controls.None), (unclaimed, Input.IsCaptured, InputLocks.Locked));
        // With no modal left, the key reaches Screens.Escaped for the first time.
        host.Tap(Key.Escape);
        Assert.Equal(1, unclaimed);
    }

    /// <summary>
    /// An inactive No leaves Yes as the one button, which Enter presses. With No active there is a
    /// choice, so Enter presses neither.
    /// </summary>
    [Theory]
    [InlineData(Key.Enter, false, 1)]
    [InlineData(Key.Enter, true, 0)]
    [InlineData(Key.Space, false, 0)]
    public void TheFirstKeyPressesOnlyIfItIsEnterAndThereIsNoChoice(Key key, bool hasChoice, int expected)
    {
        using var host = new ScreenHost($$"""
            "Popup": { "Canvas": { "order": 1 }, "Modal": {}, "children": {
              "Yes": { "Button": {} }, "No": { "active": {{(hasChoice ? "true" : "false")}}, "Button": {} } } }
            """);
        var clicks = host.RecordClicks();
        host.Tap(key);
        Assert.Equal(expected, clicks.Count);
    }

    [Fact]
    public void ACapturedMouseReachesPanelsInTheWorldButNoScreen()
    {
        // Left's centre lies 100 units left of the panel's centre, and moving the panel 0.2 to the
        // right brings it to the middle of the view. OnScreen covers that point too and would take
        // the click if the mouse were not captured.
        using var host = new ScreenHost("""
            "OnScreen": { "Button": { "style": "size=400" } },
            "Eyes": { "Camera": {} },
            "Terminal": { "position": [0.2, 0, 2], "WorldPanel": { "style": "size=400,200 flow=row" }, "children": {
              "Left": { "Button": { "style": "size=200" } }, "Right": { "Button": { "style": "size=200" } } } }
            """);
        var clicks = host.RecordClicks();
        Input.WantsCapture = true;
        host.Step();
        host.Click();
        Assert.Equal(["Left"], clicks);
        Assert.InRange(Vector2.Distance(Middle, host["Left"].ScreenCenter), 0, 0.5f);
    }

    [Fact]
    public void TheDriverSaysWhyAPressCannotLand()
    {
        using var host = new ScreenHost(TwoButtons);
        // Over covers the middle of Under, so the driver throws and names what is in the way
        // instead of clicking the wrong button.
        var refusal = Assert.Throws<InvalidOperationException>(() => host.Screen.Press("Under"));
        Assert.Contains("'Over' lies over it", refusal.Message);
    }
}
