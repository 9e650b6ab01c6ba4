/*
 * Builds a foldout that toggles the service's tester mode and starts a download of the
 * configuration diff. FillContent wires the buttons and labels, and adds nothing if the service is
 * absent. The download label is written by the callback of its request, while the apply label
 * follows the service's ConfigDiffApplied event.
 */
using Engine.Interface;
using Tervani.Tester;

namespace Tervani.Remote;

/// <summary>Switches the tester mode, downloads the publisher's diff on demand, and shows how that went.</summary>
public sealed class RemoteConfigTesterGui : ITesterGUIFoldout
{
    const string DownloadStatus = "Download status: ", ApplyStatus = "Apply status: ";

    public string Name => "Web Configurator";

    static string Now => $"{Clock.UtcNow.ToLocalTime():T}";

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<WebConfiguratorService>() is not { } service) return;

        var mode = factory.AddLabel(Mode());
        factory.AddButton("Toggle Tester Mode", () =>
        {
            service.TesterMode = !service.TesterMode;
            mode.Text = Mode();
        });
        var download = factory.GetLabel(Status(DownloadStatus, null));
        factory.AddButton("Download remote config", () => Download(service, download));
        factory.Add(download);
        var apply = factory.AddLabel(Status(ApplyStatus, null));
        service.ConfigDiffApplied += OnApplied;
        // Without this the service would go on holding the label and writing to it after the
        // foldout is gone.
        factory.Destroyed += () => service.ConfigDiffApplied -= OnApplied;

        string Mode() => $"Tester Mode Status: {(service.TesterMode ? "On" : "Off")}";

        void OnApplied() => apply.Text = Status(ApplyStatus, true);
    }

    static void Download(WebConfiguratorService service, Label status)
    {
        status.Text = $"{DownloadStatus}: Downloading... (Started {Now})";
        // The answer may come after the foldout has closed, hence the check on the label.
        service.DownloadConfigDiff((isSuccess, _) => status.IfAlive()?.Text = Status(DownloadStatus, isSuccess));
    }

    static string Status(string title, bool? result) =>
        $"{title}: {result switch { null => "Unknown", true => "Success", false => "Failure" }} ({Now})";
}
