using System.Runtime.CompilerServices;
using Engine.Hosting;
using Platform.Vendors;
using Sunmerra.App;

namespace Tests;

/// <summary>
/// A world for one test: the real content, an empty data folder, a fixed seed and date. An error in the log fails the
/// test when the host is disposed, unless <see cref="ExpectError"/> has claimed it.
/// </summary>
public class TestHost : HeadlessHost
{
    /// <summary>The game's classes, and the tests' own, so that a test's content can name its probes.</summary>
    public static readonly TypeRegistry Types = new([.. WholeGame.Assemblies, typeof(TestHost).Assembly]);

    public static readonly ContentLibrary RealContent = new(ContentLibrary.FindFolder());

    readonly TemporaryFolder folder;

    /// <param name="files">Content files of the test's own; they replace real ones of the same name.</param>
    public TestHost(params (string Name, string Text)[] files) : this(null, files) { }

    /// <param name="adjust">Changes the options: another seed, or the data folder of an earlier host.</param>
    /// <param name="files">Content files of the test's own; they replace real ones of the same name.</param>
    public TestHost(Func<WorldOptions, WorldOptions>? adjust, params (string Name, string Text)[] files)
        : this(new TemporaryFolder(), adjust ?? (options => options), files) { }

    TestHost(TemporaryFolder folder, Func<WorldOptions, WorldOptions> adjust, (string, string)[] files)
        : base(adjust(Options(folder, files)))
    {
        this.folder = folder;
        World.Logged += Logged.Add;
        ConsentPreset.Answer = PresetAnswer.Accept;
    }

    /// <summary>Everything logged so far.</summary>
    public List<LogEntry> Logged { get; } = [];

    /// <summary>Asked before each frame how long it takes, to play as a slow or uneven machine does.</summary>
    public Func<float> NextFrameSeconds { get; set; } = () => FrameSeconds;

    /// <summary>Options for the real content with some files laid over it.</summary>
    public static WorldOptions Options(TemporaryFolder folder, params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(folder.PathOf($"content/{name}"))!);
            File.WriteAllText(folder.PathOf($"content/{name}"), text);
        }
        var content = files.Length == 0 ? RealContent : new ContentLibrary(folder.PathOf("content"), RealContent);
        return WholeGame.Options(content, Directory.CreateDirectory(folder.PathOf("data")).FullName) with
        {
            Types = Types,
            StartsAt = new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc),
        };
    }

    /// <summary>Steps until a condition holds, and fails the test if it doesn't in time.</summary>
    public void RunUntil(Func<bool> condition, float seconds = 10,
        [CallerArgumentExpression(nameof(condition))] string text = "")
    {
        if (TryRunUntil(condition, seconds)) return;
        var latest = Logged.TakeLast(8).Union(Logged.Where(entry => entry.Severity == Severity.Error).Take(3));
        Assert.Fail($"Not true after {seconds} s: {text}\n{string.Join('\n', latest)}");
    }

    /// <summary>Steps until a task has ended, and passes its failure on.</summary>
    public void Await(Task task, float seconds = 10)
    {
        RunUntil(() => task.IsCompleted, seconds);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Steps until a task has ended, and returns its answer.</summary>
    public T AwaitAnswer<T>(Task<T> task)
    {
        Await(task);
        return task.Result;
    }

    /// <summary>Insists that an error with this text was logged, and forgives it.</summary>
    public void ExpectError(string text) => Assert.True(
        Logged.RemoveAll(entry => entry.Severity == Severity.Error && entry.Message.Contains(text)) > 0,
        $"No error containing '{text}' was logged.");

    /// <summary>The bytes that this thread allocates during some frames.</summary>
    public long AllocatedDuring(int frames)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        Step(frames);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    public override void Dispose()
    {
        base.Dispose();
        folder.Dispose();
        var errors = Logged.Where(entry => entry.Severity == Severity.Error).Distinct().Take(10).ToList();
        Logged.Clear();
        if (errors.Count > 0) Assert.Fail(string.Join('\n', errors));
    }

    protected override void StepOnce() => World.Step(NextFrameSeconds());
}
