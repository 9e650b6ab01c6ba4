using Engine.Interface;
using Tervani;
using Tervani.Tester;

namespace Tests.Tester;

/// <summary>Works the tester overlay of a world through the pointer and the keys.</summary>
public sealed class Overlay(TestHost host) : IDisposable
{
    public TestHost Host { get; } = host;

    public ScreenDriver Screen { get; } = new(host);

    public TesterGUIService Service => Tervani.Core.GetService<TesterGUIService>()!;

    public TesterGUILauncherService Launcher => Tervani.Core.GetService<TesterGUILauncherService>()!;

    public string Status => Screen.Read("statusBar");

    /// <summary>The console's rows that exist, from the top.</summary>
    public List<Label> Rows =>
        [.. Screen.All<Label>().Where(row => row.Parent is VirtualList).OrderBy(row => row.Position.Y)];

    /// <summary>The overlay's services with no game and no other module around them.</summary>
    /// <param name="settings">Laid over the overlay's section of the configuration.</param>
    /// <param name="data">The folder of an earlier run.</param>
    /// <param name="extras">Panels and services of the test's own.</param>
    public static Overlay Alone(string settings = "", TemporaryFolder? data = null, params Type[] extras)
    {
        var host = new TestHost(
            options => options with { DataFolder = data?.Path ?? options.DataFolder },
            ("services/Core/config/zz.json", $$"""{ "TesterGUIConfigNode": { {{settings}} } }"""));
        ReflectionUtility.Ignore(type => type.Namespace is not ("Tervani" or "Tervani.Tester")
            && (type.IsAssignableTo(typeof(ITesterGUIFoldout))
                || type is { IsClass: true, Namespace: not "Tervani.FilteredLogger" }
                && type.IsAssignableTo(typeof(ICoreServiceBase))));
        ReflectionUtility.Discover(extras);
        Tervani.Core.Initialize();
        host.Step(3);
        return new Overlay(host);
    }

    /// <summary>Presses the overlay's key, as soon as that is listened to.</summary>
    public Overlay Open()
    {
        Host.RunUntil(() => Launcher.IsWatching);
        Host.Tap(Key.F1);
        Host.RunUntil(() => Service.IsVisible, seconds: 1);
        Host.Step();
        return this;
    }

    /// <summary>Opens foldouts, each of which lies in the one before.</summary>
    public Overlay Expand(params string[] titles)
    {
        for (var depth = 1; depth <= titles.Length; depth++)
        {
            var foldout = Screen.Find<FoldoutElement>(string.Join('/', titles[..depth]));
            if (!foldout.IsOpen) Screen.Press(foldout.Header.ChildAt(0));
        }
        return this;
    }

    public void Press(string path)
    {
        Screen.Press(path);
        Host.Step();
    }

    /// <summary>Presses at the first point and drags through the others, all in shares of the window.</summary>
    public void Swipe(params Vector2[] points)
    {
        Host.Feed.MovePointer(points[0] * Screens.Size);
        Host.Feed.PointerDown();
        foreach (var point in points)
        {
            Host.Feed.MovePointer(point * Screens.Size);
            Host.Step(3);
        }
        Host.Feed.PointerUp();
        Host.Step(3);
    }

    public void Dispose() => Host.Dispose();
}
