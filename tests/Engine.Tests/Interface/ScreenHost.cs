using Engine.Interface;

namespace Tests.Interface;

/// <summary>A world with one canvas, in a window where a unit is a pixel.</summary>
sealed class ScreenHost : TestHost
{
    public ScreenHost(string children, params (string Name, string Text)[] files) : base(
        [("Probe.scene.json", $$"""{ "Screen": { "Canvas": {}, "children": { {{children}} } } }"""), .. files])
    {
        World.ScreenSize = Canvas.ReferenceSize;
        Load("Probe");
        Screen = new ScreenDriver(this);
    }

    public ScreenDriver Screen { get; }

    public Element this[string path] => Screen.Find<Element>(path);

    /// <summary>The names of the controls that were clicked from now on.</summary>
    public List<string> RecordClicks()
    {
        List<string> clicks = [];
        Screens.Clicked += control => clicks.Add(control.Object.Name);
        return clicks;
    }
}
