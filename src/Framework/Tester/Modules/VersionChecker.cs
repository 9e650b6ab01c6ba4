using System.Net;
using System.Text;

namespace Tervani.Tester;

/// <summary>Reports the installed modules to the publisher's installer service and reads its verdicts.</summary>
public static class VersionChecker
{
    const string APIRoute = "/api/v2/modules/version-report";

    /// <summary>The verdicts, or null if the answer was of no use.</summary>
    /// <exception cref="HttpRequestException">There was no answer.</exception>
    public static async Task<List<CoreModuleDataWithStatus>?> CheckModules(
        IEnumerable<CoreModuleData> modules, CancellationToken owner)
    {
        Log.Info("Checking modules...");
        string server = TesterGUIConfigNode.Current.generalConfiguration.installerServerUrl;
        if (!Uri.TryCreate(server + APIRoute, UriKind.Absolute, out var address))
            throw new HttpRequestException($"'{server}' is no web address.");
        using var request = new HttpRequestMessage(HttpMethod.Post, address)
        {
            Content = new StringContent(Report(modules), Encoding.UTF8, "application/json"),
        };
        using var answer = await Web.Send(request, owner);
        if (answer.StatusCode == HttpStatusCode.OK)
            return Read(answer.ReadText());
        Log.Error($"Installer api returned a response with status : {answer.StatusCode}");
        Log.Error(answer.ReadText());
        return null;
    }

    /// <summary>The body of the request, in the layout that the service is used to.</summary>
    public static string Report(IEnumerable<CoreModuleData> modules)
    {
        string entries = string.Join(",\n", modules.Select(module =>
            $"{{\n{Line("moduleId", module.id)},\n{Line("version", module.version)},\n"
            + $"{Line("stream", module.Stream)}\n}}"));
        return $"{{\"entries\": [\n{entries}{(entries.Length > 0 ? "\n" : "")}]}}";

        static string Line(string key, string? value) => $"\t\"{key}\": {Json.Enquote(Json.Escape(value))}";
    }

    static List<CoreModuleDataWithStatus>? Read(string body)
    {
        try
        {
            return Json.DeserializeFromString<VersionResponseDto>(body)?.entries;
        }
        catch (Exception failure)
        {
            Log.Error($"[ModuleVersionChecker] Exception while deserializing response :{failure.Message}");
            return null;
        }
    }
}
