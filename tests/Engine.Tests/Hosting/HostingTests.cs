/*
 * Runs sessions, settings, file writing and web requests against real temporary folders. The tests
 * that need a running engine build a TestHost or a Session and step it by hand, so a second of
 * play is 60 frames whatever the wall clock says. Two tests use real threads, one to let go of
 * held files and one to read while the settings are written. Disposing a host counts as quitting,
 * which is why several tests look at the files only after the using block.
 */
using System.Text.Json;
using Engine.Hosting;

namespace Tests.Hosting;

public class HostingTests
{
    [Fact]
    public void AScriptActsAtItsSecondsAndEndsTheRun()
    {
        using var folder = new TemporaryFolder();
        var options = TestHost.Options(folder, ("Void.scene.json", "{}"));
        // At 60 frames a second the pictures fall on frames 60 and 120, in order of time and not
        // of lines. W goes down at 0.5 for one second, so it is down at 1 and up again at 2. The
        // blank line and the text after # are skipped.
        var script = new PlayScript(["2 shot end.png # out of order", "", "0.5 hold W 1", "1 shot walking.png"]);
        options = options with { Content = new(folder.PathOf("content")) };
        using var session = new Session(options, "Void") { Script = script };
        var pictures = new List<string>();
        session.TakePicture = file => pictures.Add($"{file} {Clock.Frame} {Input.IsDown(Key.W)}");

        session.StepToTheEnd();
        Assert.Equal(["walking.png 60 True", "end.png 120 False"], pictures);

        Assert.False(session.HasLostPicture);
        // The failure must not leave AskForPicture; it is only remembered in HasLostPicture.
        session.TakePicture = _ => throw new IOException("the disk is full");
        session.AskForPicture("lost.png");
        Assert.True(session.HasLostPicture);
    }

    [Fact]
    public void MeasuresTellTheHeaviestFrameAndCountWhatOneDrawingAllocates()
    {
        using var folder = new TemporaryFolder();
        var options = TestHost.Options(folder, ("Void.scene.json", "{}"));
        var measures = new Measures("Void", isDrawn: true);
        options = options with { Content = new(folder.PathOf("content")) };
        using var session = new Session(options, "Void") { Measures = measures };
        while (Scenes.Active.Name != "Void") session.Step(HeadlessHost.FrameSeconds);

        for (var frame = 0; frame < 100; frame++)
        {
            // Only the first of the 100 frames is heavy. Its 2,000,000 bytes spread over 100
            // frames give a mean of 20,000, while alloc_bytes_per_frame must stay 0 because one
            // outlier may not move it. The upper bound of the mean leaves room for what the steps
            // allocate themselves.
            var (bytes, counts) = frame == 0 ? (2_000_000, new FrameCounts(90, 5000, 7000, 0)) : default;
            measures.Drawn(TimeSpan.Zero, bytes, counts);
            session.Step(HeadlessHost.FrameSeconds);
        }

        var told = JsonElement.Parse(measures.ToJsonLine());
        Assert.Equal((90, 5000, 0), (Told("draw_calls"), Told("triangles"), Told("alloc_bytes_per_frame")));
        Assert.InRange(Told("alloc_bytes_mean"), 19_000, 40_000);

        double Told(string key) => told.GetProperty(key).GetDouble();
    }

    [Theory]
    [InlineData("1 jump")]
    [InlineData("1 tap Banana")]
    [InlineData("1 tap 1")]
    [InlineData("soon tap E")]
    [InlineData("1e39 tap E")]
    [InlineData("1 hold E 1e39")]
    public void ASenselessLineIsRefusedByItsNumber(string line) =>
        Assert.Contains("line 2", Assert.Throws<FormatException>(() => new PlayScript(["0 press", line])).Message);

    [Fact]
    public void SettingsOutliveTheRunAndADamagedFileIsKept()
    {
        using var data = new TemporaryFolder();
        // Nothing saves explicitly here, so disposing the first host has to write the value that
        // the second host, opened on the same folder, reads. A key never set returns the given
        // default, 7.
        using (Open()) Preferences.SetFloat("volume", 0.25f);
        using (Open()) Assert.Equal((0.25f, 7), (Preferences.GetFloat("volume"), Preferences.GetInt("other", 7)));

        // Half a JSON text, as a broken write would leave it. The next start goes on without the
        // settings and keeps the text unchanged under another name.
        File.WriteAllText(data.PathOf("settings.json"), "{ \"volu");
        using (Open()) Assert.False(Preferences.Has("volume"));
        Assert.Equal("{ \"volu", File.ReadAllText(data.PathOf("settings.json.damaged")));

        TestHost Open() => new(options => options with { DataFolder = data.Path });
    }

    [Fact]
    public void SettingsThatCouldNotBeWrittenAreTriedAgainOnQuitting()
    {
        using var data = new TemporaryFolder();
        using (var host = new TestHost(options => options with { DataFolder = data.Path }))
        {
            // A folder under the name of the file that is written first makes the write fail. It
            // is deleted before the host is disposed, so that the second attempt, on quitting, can
            // succeed.
            var obstacle = Directory.CreateDirectory(data.PathOf("settings.json.new"));
            Preferences.SetInt("quality", 2);
            host.Run(1);
            host.ExpectError("settings.json.new");
            obstacle.Delete();
        }
        Assert.Contains("quality", File.ReadAllText(data.PathOf("settings.json")));
    }

    [Fact]
    public void AFileThatIsALinkStaysOneAndWhatItLeadsToIsWritten()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only administrators may make links there.");
        using TemporaryFolder data = new(), shared = new();
        File.WriteAllText(shared.PathOf("career"), "old");
        File.CreateSymbolicLink(shared.PathOf("link"), "career");
        // Two links in a row: save.dat leads to link, and link leads by a relative name to career
        // beside it. Writing has to follow both, and replacing save.dat itself would lose the
        // link.
        File.CreateSymbolicLink(data.PathOf("save.dat"), shared.PathOf("link"));

        SafeFile.Write(data.PathOf("save.dat"), "saved");

        Assert.Equal("saved", File.ReadAllText(shared.PathOf("career")));
        Assert.NotNull(new FileInfo(data.PathOf("save.dat")).LinkTarget);
    }

    /// <summary>A game that is just closing holds its folder, and a virus scanner a new file, for a moment.</summary>
    [Fact]
    public void WhatAnotherProgramHoldsForAMomentIsWaitedFor()
    {
        using var data = new TemporaryFolder();
        // The scope lets go in reverse order of adding: the file after 100 ms, then the sleep,
        // then the folder at about 400 ms. Added the other way round, the folder would be free
        // first and the second wait would go untested.
        var held = new Scope();
        held.Add(FolderClaim.Take(data.Path)!);
        held.Add(() => Thread.Sleep(300)); // The folder is held longer than the file.
        held.Add(File.Create(data.PathOf("save.dat.new")));
        var letsGo = new Thread(() =>
        {
            Thread.Sleep(100);
            held.Dispose();
        });

        letsGo.Start();
        SafeFile.Write(data.PathOf("save.dat"), "saved");
        // Take has to wait until the folder is free; a null from giving up early would throw here.
        FolderClaim.Take(data.Path)!.Dispose();

        letsGo.Join();
        Assert.Equal("saved", File.ReadAllText(data.PathOf("save.dat")));
    }

    /// <summary>
    /// The host name picks a folder under hosts and the query is ignored. The last address climbs
    /// out of that folder with escaped slashes and has to find nothing. The texts end in a space
    /// where the body is empty.
    /// </summary>
    [Theory]
    [InlineData("https://news.example/today.txt?v=2", "OK Sunny")]
    [InlineData("https://news.example/tomorrow.txt", "NotFound ")]
    [InlineData("https://news.example/..%2F..%2Fshaders/sky.frag", "NotFound ")]
    public void AHostWithAFolderIsAnsweredFromItsFilesAlone(string address, string expected)
    {
        using var host = new TestHost(("hosts/news.example/today.txt", "Sunny"));
        var asking = Ask();
        // Even an answer from a local file does not come within the call; the host has to be run
        // until it arrives.
        Assert.False(asking.IsCompleted);
        host.Await(asking);

        async Task Ask()
        {
            using var answer = await Web.Send(new(HttpMethod.Get, address), host.World.Lifetime);
            Assert.Equal(expected, $"{answer.StatusCode} {await answer.Content.ReadAsStringAsync()}");
        }
    }

    /// <summary>What a reader finds at any moment is what a process killed at that moment would leave.</summary>
    [Fact]
    public void AtNoMomentOfAWriteIsTheSettingsFileHalfThere()
    {
        using var host = new TestHost();
        var path = Path.Combine(host.World.DataFolder, "settings.json");
        // The file has to exist before the reader starts, since a missing file counts as a fault
        // too.
        Write(0);
        var (isWriting, faults, looks) = (true, 0, 0);
        var reader = new Thread(() =>
        {
            for (; Volatile.Read(ref isWriting); looks++)
            {
                try { JsonDocument.Parse(File.ReadAllText(path)).Dispose(); }
                catch (Exception failure) when (failure is JsonException or IOException) { faults++; }
            }
        });

        reader.Start();
        // Goes on until there were at least 39 more writes and 40 looks, so a slow reader thread
        // cannot make the test pass without having read.
        for (var round = 1; round < 40 || Volatile.Read(ref looks) < 40; round++) Write(round);
        Volatile.Write(ref isWriting, false);
        reader.Join();
        Assert.Equal(0, faults);

        void Write(int round)
        {
            // The long text keeps a write going long enough for a reader to meet it halfway, and
            // the letter changes with the round so that the content differs from the last one.
            Preferences.SetString("long", new string((char)('a' + round % 26), 200_000));
            Preferences.Save();
            host.Step();
        }
    }
}
