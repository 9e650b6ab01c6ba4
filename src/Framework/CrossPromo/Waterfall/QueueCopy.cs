using System.Text.Json;

namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The last good answer for a queue, kept on disk as it came.</summary>
sealed class QueueCopy(string queueName)
{
    readonly string fileName = $"cross-promo-{FileUtility.SafeName(queueName)}-cached-response.json";

    public string? Read() => FileUtility.ReadTextFile(fileName, TargetDirectory.PersistentDataPath);

    /// <summary>Replaces the copy, but not by a text that breaks off: the framework's reader accepts those.</summary>
    public void Keep(string answer)
    {
        try { JsonDocument.Parse(answer).Dispose(); }
        catch (JsonException) { return; }
        FileUtility.WriteTextFileAsync(fileName, answer, TargetDirectory.PersistentDataPath);
    }
}
