using System.Text.Json;
using Platform.Device;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>
/// Plays the phone's web view for one kind of house ad. A page is no HTML here but a few lines of JSON, in which the
/// texts of the display content are replaced just the same.
/// </summary>
public abstract class WebViewPlugin() : StandIn("webView")
{
    static readonly JsonSerializerOptions Strict = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    NativeProxy? listener;

    public void SetAdEventListener(NativeProxy adEventListener) => listener = adEventListener;

    /// <summary>Sends an event as a page's script would.</summary>
    public void Tell(string adId, string eventId, string data = "") =>
        listener?.Invoke("OnAdEventReceived", adId, eventId, data);

    /// <summary>The file that a page names, if it is one of those that the app has downloaded.</summary>
    /// <exception cref="InvalidDataException">It is any other.</exception>
    protected static string LocalFile(string address)
    {
        var path = Path.GetFullPath(
            Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsFile ? uri.LocalPath : ".");
        var downloads = Path.GetFullPath(Tervani.Application.PersistentDataPath) + Path.DirectorySeparatorChar;
        return path.StartsWith(downloads, StringComparison.Ordinal)
            ? path
            : throw new InvalidDataException($"A page may not show {address}.");
    }

    /// <summary>Reads a page a moment later, has it opened, and tells whether that worked.</summary>
    /// <param name="adId">By which the events name the ad.</param>
    /// <param name="pagePath">The downloaded page.</param>
    /// <param name="displayContent">Texts of the page and their replacements, as a JSON object.</param>
    /// <param name="open">Answers null if the ad is no longer wanted, and nothing is told then.</param>
    protected void Load<TPage>(string adId, string? pagePath, string displayContent, Func<TPage, bool?> open)
    {
        Answer("show", Open, () => Tell(adId, "shown", "false"), () => Tell(adId, "shown", "undefined"));

        void Open()
        {
            bool? isOpen = false;
            try { isOpen = open(Read<TPage>(pagePath, displayContent)); }
            catch (Exception failure)
                when (failure is JsonException or IOException or InvalidDataException or ArgumentException)
            {
                Log.Warning($"The page {pagePath} cannot be shown: {failure.Message}");
            }
            if (isOpen is { } outcome) Tell(adId, "shown", outcome ? "true" : "false");
        }
    }

    static TPage Read<TPage>(string? pagePath, string displayContent)
    {
        var text = File.ReadAllText(pagePath!);
        foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, string>>(displayContent)!)
            text = text.Replace(key, JsonEncodedText.Encode(value).Value);
        return JsonSerializer.Deserialize<TPage>(text, Strict) ?? throw new InvalidDataException("It is empty.");
    }
}
