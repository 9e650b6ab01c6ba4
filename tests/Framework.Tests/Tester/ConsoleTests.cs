/*
 * Drives the console of the tester overlay as a user would: lines go in through Log, controls are
 * pressed by their path, and the rows on screen are read back. Overlay.Press steps the host once,
 * so rows can be compared straight after it, whereas lines logged directly need a step first. The
 * tests cover trimming, layout, filtering, colouring, recording and clearing, and the last one
 * also measures the cost of a frame.
 */
using System.Diagnostics;
using Engine.Interface;
using Tervani.Tester;

namespace Tests.Tester;

public class ConsoleTests
{
    [Fact]
    public void Message3101LeavesTheLatest3001AndOneRefreshShowsTheirEnd()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console");
        overlay.Press("Line numbers");
        var (store, view) = (overlay.Service.Console.AllMessages, overlay.Screen.Find<ConsoleView>("TesterConsole"));
        // Taken before the logging, so that all the lines together may add just one refresh. The
        // loop goes by sequence number, because messages from the start-up already count.
        var refreshes = view.RefreshCount;
        while (store.List.LastOrDefault()?.SequenceNumber != 3101) Log.Info("A line");
        overlay.Host.Step(5);

        // Message 3101 triggers a trim to 3001, which leaves 101 as the oldest (3101 - 3001 + 1).
        // The row read after pressing More confirms it.
        Assert.Equal((3001, refreshes + 1), (store.Count, view.RefreshCount));
        // Only the rows near the visible part exist, not one for each of the 3001 messages.
        Assert.InRange(overlay.Rows.Count, 20, 40);
        Assert.Equal("<color=tester-blue>3101</color> A line", overlay.Rows[^1].Text);
        overlay.Press("More");
        Assert.Equal("<color=tester-blue>101</color> A line", overlay.Rows[0].Text);
    }

    [Fact]
    public void RowsOfManyLinesGetTheirRoomInTheFrameTheyAppear()
    {
        using var overlay = Overlay.Alone().Open();
        // The word count is 1 + (i % 7) * 20, from 1 to 121, so short rows and wrapped ones
        // alternate.
        for (var i = 0; i < 200; i++) Log.Warning(string.Join(' ', Enumerable.Repeat("word", 1 + i % 7 * 20)));
        // A single step, so heights and positions must be right in the very frame the rows appear.
        overlay.Host.Step();

        var rows = overlay.Rows.ConvertAll(row => row.ScreenRect);
        Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.Equal(pair.First.Max.Y, pair.Second.Min.Y, 0.1f));
        // Proves that some rows really wrapped; otherwise the check for gaps would say little.
        Assert.True(rows.Max(row => row.Size.Y) > 2 * rows.Min(row => row.Size.Y));
        Assert.Equal(overlay.Screen.Find<VirtualList>("Lines").ScreenRect.Max.Y, rows[^1].Max.Y, 1f);
        // 314 is 300 characters of text plus the 14 of the suffix. The line of 61 words has 304
        // characters and is the shortest to be cut.
        Assert.Contains(overlay.Rows, row => row.Text.Length == 314 && row.Text.EndsWith(" (log trimmed)"));
        Assert.Equal(UIStyles.WarningColor, overlay.Rows[^1].Color);
    }

    [Fact]
    public void WithoutAutoScrollTheViewStaysWhereItIs()
    {
        using var overlay = Overlay.Alone().Open();
        overlay.Press("Bar/Clear");
        // Turns following off, so the view stays at the first line although 200 lines come in.
        overlay.Press("AutoScroll");
        for (var i = 0; i < 200; i++) Log.Info($"Line {i}");
        overlay.Host.Step(2);
        Assert.Equal("Line 0", overlay.Rows[0].Text);
    }

    [Fact]
    public void AFilterHidesTheRestBehindARedFrameAndExcludeFlipsIt()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console", "Text match");
        overlay.Press("Bar/Clear");
        foreach (var line in (string[])["an error", "an ERROR", "all is well"]) Log.Info(line);
        var frame = overlay.Screen.Find<Element>("TesterConsole/Frame");
        // The preset cannot be pressed until the filter is enabled.
        Assert.False(overlay.Screen.CanPress("error"));

        AfterPressing("Text match/Enabled", "an error");
        Assert.Equal(new Color(1, 0, 0), frame.Style.Border.Color);
        // One line is shown against three stored.
        Assert.StartsWith("Filtered 1 vs 3 (PatternSelector, ", overlay.Status);
        AfterPressing("Case insensitive", "an error", "an ERROR");
        AfterPressing("Exclude (invert)", "all is well");
        // Exclude is still on. Once the error preset is pressed again, the typed pattern decides,
        // and the two lines without "well" remain.
        overlay.Screen.Type("Custom:/Input", "well");
        AfterPressing("error", "an error", "an ERROR");
        AfterPressing("Text match/Enabled", "an error", "an ERROR", "all is well");
        Assert.Equal(0, frame.Style.Border.Width);

        // Compares the complete list of rows in order after one step, so a row too many fails as
        // well as a missing one.
        void AfterPressing(string toggle, params string[] shown)
        {
            overlay.Press(toggle);
            Assert.Equal(shown, overlay.Rows.Select(row => row.Text));
        }
    }

    [Fact]
    public void PresetsColourLinesAndTheZoomShowsAStretchOfThem()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console", "Custom colors").Expand("Substring zoom");
        overlay.Press("Bar/Clear");
        Log.Info("Advertisements ready: the banner");
        Log.Info("short");

        overlay.Press("Custom colors/Enabled");
        Assert.Equal([new Color(0.6f, 0.4f, 0.8f), UIStyles.DimColor], overlay.Rows.Select(row => row.Color));
        overlay.Press("Custom colors/Advertisements");
        Assert.Equal(new Color(0.6f, 0.7f, 0.4f), overlay.Rows[0].Color);

        overlay.Press("Substring zoom/Enabled");
        var sliders = overlay.Screen.Find<FoldoutElement>("Substring zoom").Query<SliderField>();
        (sliders[0].Value, sliders[1].Value) = (22.7f, 20);
        overlay.Host.Step();
        // The start 22.7 is cut to 22, where "the banner" begins in the first line. The second
        // line has only five characters, so nothing is left between its brackets.
        Assert.Equal(["〖  the banner 〗", "〖   〗"], overlay.Rows.Select(row => row.Text));
        // The end had been set to 20, below the start, and is pushed to 10 above it: 22.7 + 10.
        Assert.Equal(32.7f, sliders[1].Value);
    }

    [Fact]
    public void ARecordingSurvivesQuittingAndCanBeLoadedAgain()
    {
        using var data = new TemporaryFolder();
        // This block has to end before the second overlay starts, because disposing is what closes
        // the log with its final line.
        using (var first = Overlay.Alone(data: data).Open().Expand("Console Log Files"))
        {
            first.Press("Bar/Clear");
            Log.Info("before");
            first.Press("Save current and record");
            Log.Warning("after");
        }

        // Open is not called, since the overlay comes back as it was left, with its foldouts
        // expanded.
        using var second = Overlay.Alone(data: data);
        second.Press(Path.GetFileName(Assert.Single(Directory.GetFiles(data.Path, "Log *.log"))));
        Log.Info("live");
        second.Host.Step();
        // Messages from before the recording come first in the file, and the live line stays out
        // of the loaded view.
        Assert.Equal(
            ["before", "Started writing log", "after", "Log closed normally"], second.Rows.Select(row => row.Text));
        second.Press("Switch to live console");
        Assert.Equal("live", second.Rows[^1].Text);
    }

    [Fact]
    public void ARecordingThatCannotBeWrittenEndsWithOneError()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console Log Files");
        // A folder takes the name the recording would use, so the file cannot be created. The name
        // contains the current second, so the button is clicked directly, without a host step in
        // between.
        var blocked = $"Partial {Clock.UtcNow.ToLocalTime():yy-MM-dd HH-mm-ss}.log";
        Directory.CreateDirectory(Path.Combine(World.Current.DataFolder, blocked));
        overlay.Screen.Find<Button>("Record from now on").Click();

        Assert.Single(overlay.Host.Logged, entry => entry.Severity == Severity.Error);
        overlay.Host.ExpectError("not being recorded");
        Assert.False(overlay.Screen.Find<Button>("Stop and back to live").IsUsable);
    }

    /// <summary>
    /// With 29 messages nothing is removed. With 31, half rounded down is 15, so the newest 16
    /// remain, numbers 16 to 31.
    /// </summary>
    [Theory]
    [InlineData(29, 29)]
    [InlineData(31, 16)]
    public void ClearingHalfNeedsThirtyMessages(int logged, int left)
    {
        using var overlay = Overlay.Alone().Open().Expand("Console");
        overlay.Press("Bar/Clear");
        for (var i = 1; i <= logged; i++) Log.Info($"{i}");
        overlay.Press("Clear half of messages");
        overlay.Press("Copy to clipboard");
        // Entries are separated by a line end and a further newline; empty pieces are dropped.
        Assert.Equal(
            Enumerable.Range(logged - left + 1, left).Select(number => $"{number}"),
            Clipboard.Text.Split(Environment.NewLine + "\n", StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void AFullConsoleIsStillWhileNothingIsLogged()
    {
        using var overlay = Overlay.Alone().Open().Expand("Console");
        for (var i = 0; i < 3000; i++) Log.Info($"[TaskRunner] TaskStart Greet passengers, number {i}");
        // Lets the console settle, so that the work of showing the 3000 lines is not counted as
        // allocation.
        overlay.Host.Run(1);
        Assert.Equal(0, overlay.Host.AllocatedDuring(60));

        Print("calm", () => { });
        // These 600 further messages carry the store past its trimming point, so trims are part of
        // the measured time.
        Print("a message in every frame", () => Log.Info($"[TaskRunner] TaskComplete in frame {Clock.Frame}"));

        void Print(string name, Action deed)
        {
            // The query is lazy: the frames run when Order reads it, once. Element 300 of the 600
            // sorted times is about the median, which a few slow frames hardly move. The result is
            // printed, not asserted.
            var times = Enumerable.Range(0, 600).Select(_ =>
            {
                var start = Stopwatch.GetTimestamp();
                deed();
                overlay.Host.Step();
                World.Local<InterfaceSystem>().Paint();
                return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            });
            Console.WriteLine($"Overlay with 3000 lines, {name}: {times.Order().ElementAt(300):0.00} ms a frame");
        }
    }
}
