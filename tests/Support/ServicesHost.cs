using Engine.Interface;
using Platform.Device;
using Platform.Vendors;
using Tervani;
using Tervani.Consent;

namespace Tests;

/// <summary>The framework with its stand-ins and no game. Arrange what the test needs, then call Start.</summary>
public sealed class ServicesHost : TestHost
{
    /// <param name="settings">Sections that are laid over the configuration.</param>
    /// <param name="data">The folder of an earlier run.</param>
    /// <param name="files">Content files of the test's own.</param>
    public ServicesHost(string settings = "", TemporaryFolder? data = null, params (string, string)[] files) : base(
        options => options with { DataFolder = data?.Path ?? options.DataFolder },
        [("services/Core/config/zz.json", $"{{ {settings} }}"), .. files]) => Screen = new ScreenDriver(this);

    public ScreenDriver Screen { get; }

    public IConsentService Consents => Get<IConsentService>();

    public static T Get<T>() where T : class => Tervani.Core.GetService<T>()!;

    /// <summary>The names of what the journal holds for a receiver, of one kind.</summary>
    public static List<string> Sent(string to, string kind = "event") =>
        [.. Journal.Read(to).Where(line => line.Kind == kind).Select(line => line.Name)];

    /// <summary>Starts the services, and gives the stand-ins time to answer or to show their question.</summary>
    /// <param name="extras">Classes of the test's own that the framework shall find.</param>
    public ServicesHost Start(PresetAnswer consent = PresetAnswer.Accept, params Type[] extras)
    {
        ConsentPreset.Answer = consent;
        ReflectionUtility.Discover(extras);
        Tervani.Core.Initialize();
        Run(2);
        return this;
    }

    /// <summary>Presses buttons, each when it has appeared, and waits for what follows.</summary>
    public void Choose(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            RunUntil(() => Screen.IsShown(button));
            Run(0.3f);
            Legibility.AssertHolds(Screen);
            Screen.Press(button);
        }
        Run(1);
    }

    public void ForgiveErrors() => Logged.RemoveAll(entry => entry is { Severity: Severity.Error, StackTrace: null });
}
