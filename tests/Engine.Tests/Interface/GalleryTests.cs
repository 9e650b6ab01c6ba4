using Engine.Interface;

namespace Tests.Interface;

public class GalleryTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(3840, 2160)]
    [InlineData(3440, 1440)]
    public void EverythingFitsTheWindowAndHasItsGlyphs(float width, float height)
    {
        using var host = Open(out var screen);
        host.World.ScreenSize = new(width, height);
        var window = new Rect(0, 0, width, height);
        Assert.DoesNotContain(screen.All<Label>(), label => label.Object.GetInParents<ScrollView>() is null
            && !(window.Contains(label.ScreenRect.Min) && window.Contains(label.ScreenRect.Max)));
        Assert.False(World.Local<InterfaceSystem>().Paint().Glyphs.IsFull);
        Assert.DoesNotContain(host.Logged, entry => entry.Severity == Severity.Warning);
    }

    [Fact]
    public void ThePointerWorksEveryKindOfControl()
    {
        using var host = Open(out var screen);
        screen.Type("Entries/Name", "<b>Mia");
        screen.Press("Sales");
        screen.Press("Volume");
        screen.Press("Meal");
        screen.Press("Fish");
        screen.Press("More");

        Assert.Equal(("<b>Mia", true), (screen.Read("Entries/Name"), screen.Find<Label>("Entries/Name").Plain));
        Assert.Equal((false, true), (screen.Find<Toggle>("Service").IsOn, screen.Find<Toggle>("Sales").IsOn));
        Assert.Equal(50, screen.Find<Slider>("Volume").Value);
        Assert.Equal("Fish", screen.Read("Meal"));
        Assert.False(screen.IsShown("Routes"));
    }

    [Fact]
    public void TheKeyboardAloneReachesAndWorksEveryControl()
    {
        using var host = Open(out var screen);
        var usable = screen.All<Control>().Where(control => control.IsUsable).ToList();
        Assert.Equal(usable, usable.Select(_ => Next()));
        Assert.InRange(screen.Find<ScrollView>("Routes").ScrollPosition, 0, 0.1f);

        host.Tap(Key.PageUp);
        host.Run(1);
        Assert.Equal(1, screen.Find<ScrollView>("Routes").ScrollPosition);

        Work("Volume", Key.Right, Key.Right, Key.Left);
        Work("Off", Key.Space);
        Work("Entries/Name");
        host.Feed.Type("Mra");
        host.Step();
        Work("Entries/Name", Key.Left, Key.Backspace);
        Work("Meal", Key.Enter, Key.Down, Key.Down, Key.Enter);

        Assert.Equal(40, screen.Find<Slider>("Volume").Value);
        Assert.True(screen.Find<Switch>("Off").IsOn);
        Assert.Equal("Ma", screen.Read("Entries/Name"));
        Assert.Equal("Pasta", screen.Read("Meal"));
        Assert.Same(screen.Find<DropDown>("Meal"), Screens.Focused);

        Work("Go/Rest", Key.Down, Key.Right);
        Assert.Same(screen.Find<Button>("Plain/Hover"), Screens.Focused);

        Control? Next()
        {
            host.Tap(Key.Tab);
            return Screens.Focused;
        }

        void Work(string path, params Key[] keys)
        {
            for (var tabs = 0; tabs < usable.Count && Screens.Focused != screen.Find<Control>(path); tabs++) Next();
            foreach (var key in keys) host.Tap(key);
        }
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
        Assert.Equal([100f, true], notices);
    }

    static TestHost Open(out ScreenDriver screen)
    {
        var host = new TestHost();
        host.Load("Gallery");
        screen = new ScreenDriver(host);
        return host;
    }
}
