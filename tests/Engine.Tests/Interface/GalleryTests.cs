/*
 * Drives the gallery pages, which show the controls in their forms and states, as a player would
 * with pointer and keyboard. Open loads a page into a new host and hands out a ScreenDriver that
 * presses, types and reads by path. One group of tests judges looks, such as fitting, overlap,
 * legibility and glyphs; the other works the controls and then compares their values.
 */
using Engine.Interface;

namespace Tests.Interface;

public class GalleryTests
{
    [Theory]
    [InlineData("Gallery", 1280, 720)]
    [InlineData("Gallery", 3840, 2160)]
    [InlineData("Gallery", 3440, 1440)]
    [InlineData("GalleryStates", 1280, 720)]
    [InlineData("GalleryStates", 3840, 2160)]
    [InlineData("GalleryForms", 1280, 720)]
    public void EveryTextFitsTheWindowLiesOnNoOtherAndCanBeRead(string page, float width, float height)
    {
        using var host = Open(out var screen, page);
        host.World.ScreenSize = new(width, height);
        host.Step();
        var window = new Rect(0, 0, width, height);
        // Labels in a scroll view may lie outside the window and are left out.
        var labels = screen.All<Label>().Where(label => label.Object.GetInParents<ScrollView>() is null).ToList();

        Assert.All(labels, label =>
        {
            Assert.True(window.Contains(label.ScreenRect.Min) && window.Contains(label.ScreenRect.Max));
            // A label inside another one may overlap it; unrelated ones may not.
            Assert.DoesNotContain(labels, other => other.ScreenRect.Overlaps(label.ScreenRect)
                && !other.Object.IsInside(label.Object) && !label.Object.IsInside(other.Object));
        });
        // Larger windows need larger glyphs, so a full atlas would show up at 3840 by 2160.
        Assert.False(World.Local<InterfaceSystem>().Paint().Glyphs.IsFull);
        Assert.DoesNotContain(host.Logged, entry => entry.Severity == Severity.Warning);
        Legibility.AssertHolds(screen);
    }

    [Fact]
    public void PrewarmedLettersAreInTheAtlasBeforeTheyAreShown()
    {
        using var host = Open(out var screen, "GalleryStates");
        var (label, atlas) = (screen.All<Label>().First(), World.Local<InterfaceSystem>().Paint().Glyphs);
        label.Text = "";
        World.Local<InterfaceSystem>().Paint();
        // Order matters: the empty text is painted and the pending rows are taken, so that the
        // next count comes from Prewarm alone.
        atlas.TakeChangedRows();

        label.Prewarm("QZ&#");
        Assert.NotEqual(0, atlas.TakeChangedRows().Count);
        // The same four letters in another order, so painting them must not touch the atlas.
        label.Text = "#Z&Q";
        World.Local<InterfaceSystem>().Paint();

        Assert.Equal(0, atlas.TakeChangedRows().Count);
    }

    [Fact]
    public void EveryControlLooksDifferentAtRestHoveredPressedAndDisabled()
    {
        using var host = Open(out var screen, "GalleryStates");
        host.Step();
        string[] states = ["Rest", "Hover", "Pressed", "Disabled"];
        // Looks are compared only among controls with the same parent, since different kinds may
        // well look alike.
        Assert.All(screen.All<Control>().GroupBy(control => control.Parent), row =>
            Assert.Distinct(row.Where(control => states.Contains(control.Object.Name)).Select(LookOf)));

        static object LookOf(Control control) =>
            (control.Fill.Shaded(control.Style.Shade), control.Style.Border);
    }

    [Fact]
    public void ThePointerWorksEveryKindOfControl()
    {
        using var host = Open(out var screen);
        // The tag is typed on purpose: what a player enters must be shown as it is and not be read
        // as markup.
        screen.Type("Entries/Name", "<b>Mia");
        // A press lands in the middle of the slider and so sets 50. Meal opens the list from which
        // Fish is then chosen.
        screen.Press("Volume");
        screen.Press("Meal");
        screen.Press("Fish");
        screen.Press("More");

        Assert.Equal(("<b>Mia", true), (screen.Read("Entries/Name"), screen.Find<Label>("Entries/Name").Plain));
        Assert.Equal(50, screen.Find<Slider>("Volume").Value);
        Assert.Equal("Fish", screen.Read("Meal"));
        Assert.False(screen.IsShown("Routes"));
    }

    [Fact]
    public void TheKeyboardAloneReachesAndWorksEveryControl()
    {
        using var host = Open(out var screen);
        var usable = screen.All<Control>().Where(control => control.IsUsable).ToList();
        // One Tab for each usable control, and the focus has to visit them in the order in which
        // the screen lists them.
        Assert.Equal(usable, usable.Select(_ => Next()));
        // Reaching the last controls scrolled the view to its end, which is 0; the start is 1.
        Assert.InRange(screen.Find<ScrollView>("Routes").ScrollPosition, 0, 0.1f);

        host.Tap(Key.PageUp);
        host.Run(1);
        Assert.Equal(1, screen.Find<ScrollView>("Routes").ScrollPosition);

        // Two steps up and one down, so one step remains.
        Work("Volume", Key.Right, Key.Right, Key.Left);
        Work("Off", Key.Space);
        Work("Entries/Name");
        host.Feed.Type("Mra");
        host.Step();
        // The field still has the focus. Left puts the cursor before the a of Mra, and Backspace
        // removes the r.
        Work("Entries/Name", Key.Left, Key.Backspace);
        // Enter opens the list, two steps down reach Pasta and Enter chooses it. The focus has to
        // return to the drop-down afterwards.
        Work("Meal", Key.Enter, Key.Down, Key.Down, Key.Enter);

        Assert.Equal(40, screen.Find<Slider>("Volume").Value);
        Assert.True(screen.Find<Switch>("Off").IsOn);
        Assert.Equal("Ma", screen.Read("Entries/Name"));
        Assert.Equal("Pasta", screen.Read("Meal"));
        Assert.Same(screen.Find<DropDown>("Meal"), Screens.Focused);

        Control? Next()
        {
            host.Tap(Key.Tab);
            return Screens.Focused;
        }

        void Work(string path, params Key[] keys)
        {
            // Presses Tab until the control has the focus, at most once round, so an unreachable
            // control fails an assertion instead of looping for ever.
            for (var tabs = 0; tabs < usable.Count && Screens.Focused != screen.Find<Control>(path); tabs++) Next();
            foreach (var key in keys) host.Tap(key);
        }
    }

    [Fact]
    public void ArrowsMoveTheFocusThroughAGridAndOneTabReleasesTheOther()
    {
        using var host = Open(out var screen, "Gallery");
        foreach (var key in (Key[])[Key.Tab, Key.Down, Key.Right])
            host.Tap(key);
        Assert.Same(screen.Find<Button>("Plain/Hover"), Screens.Focused);

        // The two toggles share a group, so switching one on switches the other off.
        screen.Press("Sales");
        Assert.Equal((false, true), (screen.Find<Toggle>("Service").IsOn, screen.Find<Toggle>("Sales").IsOn));
    }

    [Fact]
    public void NoticesComeOnlyOnARealChange()
    {
        using var host = Open(out var screen);
        var (slider, toggle) = (screen.Find<Slider>("Volume"), screen.Find<Switch>("On"));
        List<object> notices = [];
        slider.Changed += value => notices.Add(value);
        toggle.Changed += value => notices.Add(value);
        (slider.Value, toggle.IsOn) = (35.2f, true);
        slider.SetWithoutNotice(10);
        toggle.SetWithoutNotice(false);
        (slider.Value, toggle.IsOn) = (500, true);
        // The first pair brings no notice, and the silent setters bring none either but do change
        // the values to 10 and false. So 500, limited to 100, and true are real changes again.
        Assert.Equal([100f, true], notices);
    }

    /// <summary>
    /// The caller owns the host and has to dispose it; the driver works only as long as the host
    /// lives.
    /// </summary>
    static TestHost Open(out ScreenDriver screen, string page = "GalleryForms")
    {
        var host = new TestHost();
        host.Load(page);
        screen = new ScreenDriver(host);
        return host;
    }
}
