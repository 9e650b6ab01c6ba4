/*
 * Gathers records in memory and appends them in batches to a file of JSON lines. Write queues a
 * record on the world's Journal, and Step hands the queue to a job once the first record has
 * waited long enough. Read and Dispose go through Flush, which forces out what is still queued.
 * The job does both the serialising and the file access, and one batch must end before the next
 * begins.
 */
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Platform.Device;

/// <summary>
/// Everything that a vendor or the publisher would have been sent, one JSON line each, in a file beside the saves.
/// </summary>
public sealed class Journal : WorldSystem, IDisposable
{
    public const string FileName = "journal.jsonl";

    /// <summary>Before the file would grow beyond this, its older half goes.</summary>
    public const int MostBytes = 2_000_000;

    const float WriteDelay = 0.5f;

    static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    readonly string path = OwnFiles.PathOf(FileName);
    List<Unwritten> unwritten = [];
    Task writing = Task.CompletedTask;
    float dueAt;

    public override Phase Phase => Phase.Storage;

    /// <summary>Adds a line; see <see cref="JournalEntry"/>. It reaches the file a moment later.</summary>
    public static void Write(
        string to, string kind, string name, IEnumerable<KeyValuePair<string, object?>>? data = null)
    {
        var journal = World.Local<Journal>();
        // Only the first record of a batch sets the time, so later ones cannot put the write off.
        if (journal.unwritten.Count == 0) journal.dueAt = Clock.RealTime + WriteDelay;
        // The array copies the pairs, not what their values refer to: those become JSON later, in
        // the job, so an object passed here must not change afterwards.
        journal.unwritten.Add(new Unwritten(Clock.UtcNow, to, kind, name, data?.ToArray()));
    }

    /// <summary>Waits until all is written, and reads the file: every line, or those for one receiver.</summary>
    public static List<JournalEntry> Read(string? to = null)
    {
        var journal = World.Local<Journal>();
        journal.Flush();
        string[] lines = File.Exists(journal.path) ? File.ReadAllLines(journal.path) : [];
        var entries = lines.Select(line => JsonSerializer.Deserialize<JournalEntry>(line, Format)!);
        return [.. entries.Where(entry => to is null || entry.To == to)];
    }

    public override void Step()
    {
        if (unwritten.Count > 0 && dueAt <= Clock.RealTime && writing.IsCompleted) BeginWriting();
    }

    public void Dispose() => Flush();

    void Flush()
    {
        // Lets a running append end first, since BeginWriting does not check for one; the second
        // wait covers the batch started in between.
        Jobs.FinishAll();
        if (unwritten.Count > 0) BeginWriting();
        Jobs.FinishAll();
    }

    void BeginWriting()
    {
        (var batch, unwritten) = (unwritten, []);
        writing = Jobs.Run(() => Append(Encoding.UTF8.GetBytes(string.Concat(batch.Select(ToLine)))));
        writing.Forget();
    }

    void Append(byte[] lines)
    {
        var size = File.Exists(path) ? new FileInfo(path).Length : 0;
        if (size + lines.Length <= MostBytes)
        {
            File.AppendAllBytes(path, lines);
            return;
        }
        byte[] all = size == 0 ? lines : [.. File.ReadAllBytes(path), .. lines];
        // With 1,999,900 bytes on file and 300 new ones, the last 1,000,000 stay, less everything
        // up to their first line break, as the cut may fall inside a line.
        var newer = all.AsSpan(^(MostBytes / 2));
        SafeFile.Write(path, newer[(newer.IndexOf((byte)'\n') + 1)..]);
    }

    static string ToLine(Unwritten line)
    {
        // Empty data becomes null, which Format leaves out; of pairs with the same key, the last
        // wins.
        var data = line.Data is [_, ..] ? new JsonObject() : null;
        foreach (var (key, value) in line.Data ?? []) data![key] = JsonSerializer.SerializeToNode(value, Format);
        var second = line.At.AddTicks(-(line.At.Ticks % TimeSpan.TicksPerSecond));
        return JsonSerializer.Serialize(new JournalEntry(second, line.To, line.Kind, line.Name, data), Format) + "\n";
    }

    sealed record Unwritten(DateTime At, string To, string Kind, string Name, KeyValuePair<string, object?>[]? Data);
}
