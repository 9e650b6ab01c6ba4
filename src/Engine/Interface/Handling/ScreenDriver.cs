using Engine.Hosting;

namespace Engine.Interface;

/// <summary>
/// Works the screens as a player does, through the pointer and the keys, for tests and scripted play. A path is one
/// or more names, each somewhere below the one before: <c>"Popup/Yes"</c>. Elements that are shown are found first.
/// </summary>
public sealed class ScreenDriver(HeadlessHost host)
{
    List<Element> glimpsed = [];
    int glimpsedFrame = -1;
    bool isGlancing;

    static InterfaceSystem System => World.Local<InterfaceSystem>();

    /// <summary>The texts that can be seen, in drawing order.</summary>
    public IEnumerable<string> Texts => All<Label>().Select(label => label.Text).Where(text => text.Length > 0);

    /// <summary>
    /// Answers a question that only reads the screens, from one look at them for the whole frame. That is many times
    /// quicker for whoever asks dozens of things in every frame.
    /// </summary>
    public T AtAGlance<T>(Func<T> question)
    {
        isGlancing = true;
        using (new Scope().Add(() => isGlancing = false))
            return question();
    }

    /// <summary>Every shown element of a kind, in drawing order.</summary>
    public IEnumerable<T> All<T>() where T : Element => Seen().OfType<T>().Where(element => element.IsShown);

    /// <summary>Every active element at a path, also those that are scrolled away.</summary>
    public IEnumerable<T> FindAll<T>(string path) where T : Element => Matches(path).OfType<T>();

    /// <summary>The element at a path; throws if no active one is there.</summary>
    public T Find<T>(string path) where T : Element =>
        FindAll<T>(path).FirstOrDefault()
            ?? throw new InvalidOperationException($"No {typeof(T).Name} '{path}' is on screen");

    /// <summary>Whether there is anything of it to see.</summary>
    public bool IsShown(string path) => Matches(path).Any(element => element.IsShown);

    /// <summary>Whether a press on it would work now.</summary>
    public bool CanPress(string path) => Matches(path).Any(CanPress);

    /// <inheritdoc cref="CanPress(string)"/>
    public bool CanPress(Element element) => element is not Control { IsUsable: false } && Obstacle(element) is null;

    /// <summary>Its text, or else that of the first label in it which has one.</summary>
    public string Read(string path) =>
        Gather(Find<Element>(path), []).OfType<Label>().Select(label => label.Text)
            .FirstOrDefault(text => text.Length > 0) ?? "";

    /// <summary>
    /// Lays the screens out and keeps them so until the scope ends. For asking many elements where they are: each
    /// would otherwise walk its whole screen in search of changes.
    /// </summary>
    public Scope HoldLayout()
    {
        System.LayOut();
        var held = new Scope();
        foreach (var canvas in System.Canvases.Where(canvas => !canvas.HoldsLayout))
        {
            canvas.HoldsLayout = true;
            held.Add(() => canvas.HoldsLayout = false);
        }
        return held;
    }

    /// <summary>Scrolls to it and clicks its middle; throws if the press could not reach it.</summary>
    public void Press(string path) => Press(Matches(path).FirstOrDefault(CanPress) ?? Find<Element>(path));

    /// <inheritdoc cref="Press(string)"/>
    public void Press(Element element)
    {
        element.Object.GetInParents<ScrollView>()?.Reveal(element);
        if (Obstacle(element) is { } obstacle)
            throw new InvalidOperationException($"'{element.Object.Name}' cannot be pressed: {obstacle}");
        Drag(element.ScreenCenter, element.ScreenCenter);
    }

    /// <summary>Presses at one pixel and lets go at another.</summary>
    public void Drag(Vector2 from, Vector2 to)
    {
        host.Feed.MovePointer(from);
        host.Feed.PointerDown();
        host.Step();
        if (to != from)
        {
            host.Feed.MovePointer(to);
            host.Step();
        }
        host.Feed.PointerUp();
        host.Step();
    }

    /// <summary>Clicks an input field and types into it.</summary>
    public void Type(string path, string text)
    {
        Press(path);
        host.Feed.Type(text);
        host.Step();
    }

    /// <summary>
    /// Where to click for a path. A script goes on after a miss, so that its pictures show what was there.
    /// </summary>
    internal static Vector2 PixelOf(string path)
    {
        var element = Matches(path, Active()).OrderBy(match => Obstacle(match) is not null).FirstOrDefault();
        element?.Object.GetInParents<ScrollView>()?.Reveal(element);
        if ((element is null ? "it is not on screen" : Obstacle(element)) is { } obstacle)
            EngineLog.Error($"'{path}' cannot be pressed: {obstacle}");
        return element?.ScreenCenter ?? Vector2.Zero;
    }

    static string? Obstacle(Element element)
    {
        if (!element.IsShown)
            return "it is hidden";
        if (!new Rect(Vector2.Zero, Screens.Size).Contains(element.ScreenCenter))
            return "it lies outside the window";
        if (Input.IsCaptured && element.Canvas is not WorldPanel)
            return "the mouse is captured";
        System.LayOut();
        var hit = System.TopmostAt(element.ScreenCenter);
        for (var above = hit; above is not null; above = above.Parent)
            if (above == element)
                return null;
        return hit is null ? "nothing takes presses there" : $"'{hit.Object.Name}' lies over it";
    }

    IEnumerable<Element> Matches(string path) => Matches(path, Seen());

    List<Element> Seen()
    {
        if (!isGlancing)
            return Active();
        if (glimpsedFrame != Clock.Frame)
            (glimpsed, glimpsedFrame) = (Active(), Clock.Frame);
        return glimpsed;
    }

    static IEnumerable<Element> Matches(string path, List<Element> elements)
    {
        string[] names = path.Split('/');
        return elements.FindAll(element => IsAt(element.Object, names)).OrderBy(element => !element.IsShown);
    }

    static bool IsAt(SceneObject target, string[] names)
    {
        int next = names.Length - 1;
        if (target.Name != names[next--])
            return false;
        for (var above = target.Parent; above is not null && next >= 0; above = above.Parent)
            if (above.Name == names[next])
                next--;
        return next < 0;
    }

    static List<Element> Active()
    {
        System.LayOut();
        List<Element> found = [];
        foreach (var canvas in System.Canvases)
            Gather(canvas, found);
        return found;
    }

    static List<Element> Gather(Element element, List<Element> found)
    {
        found.Add(element);
        foreach (var child in element.Children)
            Gather(child, found);
        return found;
    }
}
