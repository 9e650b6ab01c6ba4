using System.IO.Compression;

namespace Tervani;

/// <summary>
/// The configuration that ships with the game. It is authored as one file for each module in the folder Core/config,
/// merged in the order of their names; a single file or a compressed one serves as well.
/// </summary>
static class EmbeddedConfig
{
    static readonly string Name = Path.ChangeExtension(ConfigTools.RelativeConfigPath, null);

    static readonly Memo<ContentLibrary, JoinedFiles> Joined = new(_ => JoinFiles());

    /// <summary>Empty if there is none.</summary>
    public static string ReadPlain()
    {
        var text = Resources.LoadText(Name) ?? ReadFolder();
        if (text.Length == 0) Log.Warning("Could not load local Config");
        return text;
    }

    /// <inheritdoc cref="ReadPlain"/>
    public static string ReadCompressed() =>
        Decompress(Resources.LoadBytes(Path.ChangeExtension(ConfigTools.RelativeCompressedConfigPath, null)));

    static string ReadFolder()
    {
        var (text, faults) = Joined[World.Current.Options.Content];
        foreach (var fault in faults) Log.Error(fault);
        return text;
    }

    static JoinedFiles JoinFiles()
    {
        var (whole, faults) = (new PropertyTree(), new List<string>());
        foreach (var file in Resources.NamesIn(Name))
        {
            try { whole.Update(Json.GetPropertyTreeFromJson(Resources.LoadText(file))); }
            catch (Exception failure) when (failure is InvalidJsonFormatException or ArgumentException)
            {
                faults.Add($"{Resources.Folder}/{file}.json: {failure.Message}");
            }
        }
        return new JoinedFiles(whole.Count == 0 ? "" : Json.GetJsonFromPropertyTree(whole), faults);
    }

    static string Decompress(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 })
        {
            Log.Warning(bytes is null ? "Local config not found" : "Local config is empty");
            return "";
        }
        using var reader = new StreamReader(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
        var text = reader.ReadToEnd();
        Log.Info("Loaded local config from compressed file.");
        return text;
    }

    sealed record JoinedFiles(string Text, IReadOnlyList<string> Faults);
}
