/*
 * Reads facts about the device, graphics, runtime and app and adds each as a label or a copiable
 * value. The values are put into text while FillContent runs, so they are a snapshot that does not
 * follow later changes. The rarer graphics facts go into a group of their own, after which the
 * lines return to the outer factory.
 */
using System.Runtime.InteropServices;
using Engine.Picture;
using Tervani.Native;

namespace Tervani.Tester;

/// <summary>Facts about the app, the device and its graphics, to be copied into a bug report.</summary>
public sealed class BasicAppInfoFoldout : ITesterGUIFoldout
{
    public string Name => "Basic App Info";

    public void FillContent(IElementFactory factory)
    {
        var (device, graphics) = (Phone.Facts, GraphicsFacts.Current);
        factory.AddLabel($"RegionInfo.CurrentRegion :{device.Country}");
        factory.AddLabel($"SystemLanguage :{device.Language}");
        factory.AddLabel($"Platform: {RuntimeInformation.RuntimeIdentifier}");
        // An empty installer leaves out its whole line, whereas an empty country or language still
        // shows its caption.
        if (device.Installer.Length > 0)
            factory.AddLabel($"Installer: {device.Installer}");
        factory.AddLabel($"Company name: {device.CompanyName}");
        factory.AddCopiableValue("Product Name", device.ProductName);
        factory.AddCopiableValue("Engine Version", typeof(World).Assembly.GetName().Version?.ToString(3));
        factory.AddCopiableValue("Operating System", RuntimeInformation.OSDescription);
        factory.AddCopiableValue("Graphics Device Name", graphics.DeviceName);
        factory.AddCopiableValue("Graphics API", graphics.Api);
        factory.AddCopiableValue("Graphics API Details", graphics.ApiDetails);

        var more = factory.AddSubFactory("More Graphics Info");
        // A size below 1 MB is taken as not reported, so 0 reads "Unknown" and 1 reads "1 MB".
        more.AddCopiableValue(
            "Graphics Memory Size", graphics.MemoryMegabytes < 1 ? "Unknown" : $"{graphics.MemoryMegabytes} MB");
        more.AddCopiableValue("Graphics Shader Level", $"{graphics.ShaderLevel}");
        more.AddCopiableValue("Supports Compute Shaders", $"{graphics.HasComputeShaders}");
        more.AddCopiableValue("Max Texture Size", $"{graphics.LargestTexture} px");

        factory.AddCopiableValue("Version:", device.AppVersion);
        factory.AddCopiableValue("Persistent Data Path", World.Current.DataFolder);
        factory.AddValueLabel("Console log path", "none: the log goes to the standard error stream");
    }
}
