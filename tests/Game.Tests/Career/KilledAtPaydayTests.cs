using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tests.Career;

/// <summary>
/// Kills the real game between the writes of a claim, a spin, a purchase, a video's reward or a flight's pay. KILLS in
/// the environment names the seeds, as in KILLS=1-100: they go through the changes of a <see cref="Payday"/> in turn.
/// </summary>
public class KilledAtPaydayTests(ITestOutputHelper output)
{
    const string OrderVariable = "KILLED_PAYDAY";

    /// <summary>Where a change replaces fewer files than the kill waits for, it comes this much later.</summary>
    const int FramesOfGrace = 5;

    static readonly ConcurrentDictionary<int, List<Entry>> Rehearsals = [];

    /// <summary>The usual one hits the spin. Where that pays a pack, two files are concerned.</summary>
    public static TheoryData<int> Seeds => SeedRange.From("KILLS", usual: 4);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AKillLeavesADeedWholeOrUndone(int seed)
    {
        var day = 1 + (seed - 1) / 50;
        var entries = Rehearsals.GetOrAdd(day, Rehearse);
        var (round, index) = Math.DivRem((seed - 1) % 50, entries.Count - 1);
        var (before, change) = (entries[index], entries[index + 1]);
        using var data = new TemporaryFolder();

        PlayUntilKilled($"{data.Path}|{day}|{change.Frame}|{1 + round % 3}");

        var possible = entries.Skip(index).TakeWhile(entry => entry.Frame <= change.Frame + FramesOfGrace)
            .Select(entry => entry.Books).ToList();
        var found = Restart(data);
        output.WriteLine($"before: {before.Books}\nafter:  {change.Books}\nfound:  {found}");
        Assert.Contains(found, possible);
        Assert.Equal(found, Restart(data));
    }

    /// <summary>The program that gets killed; the test above starts it.</summary>
    [Fact(Explicit = true)]
    public void PlayUntilTheKill()
    {
        var order = Environment.GetEnvironmentVariable(OrderVariable)!.Split('|');
        var (folder, day, frame, writes) = (order[0], int.Parse(order[1]), int.Parse(order[2]), int.Parse(order[3]));
        using var self = Process.GetCurrentProcess();

        // Files are replaced by renaming. The watcher has a thread of its own, so the game dies wherever it is.
        using var watcher = new FileSystemWatcher(folder, "save*");
        watcher.Renamed += (_, _) =>
        {
            if (--writes == 0) self.Kill();
        };
        Payday.Play(folder, day, () =>
        {
            if (Clock.Frame == frame - 1) Jobs.FinishAll();
            watcher.EnableRaisingEvents = Clock.Frame >= frame - 1;
            if (Clock.Frame >= frame + FramesOfGrace) self.Kill();
        });
    }

    static List<Entry> Rehearse(int day)
    {
        using var data = new TemporaryFolder();
        List<Entry> entries = [];
        Payday.Play(data.Path, day, () =>
        {
            if (Payday.Books is var books && books != entries.LastOrDefault()?.Books)
                entries.Add(new(Clock.Frame, books));
        });
        return entries;
    }

    static void PlayUntilKilled(string order)
    {
        using var game = OwnProcess.Start(nameof(PlayUntilTheKill), OrderVariable, order);
        var said = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        Assert.True(game.ExitCode is not (0 or 1), $"It was not killed: {said}");
    }

    static string Restart(TemporaryFolder data)
    {
        using var game = GameHost.WithSaves(data);
        game.InsistingOnACleanLog(() => game.Run(1));
        return Payday.Books;
    }

    /// <summary>The books as they stand from the end of a frame on.</summary>
    sealed record Entry(int Frame, string Books);
}
