namespace Tests;

/// <summary>For long plays, in which not even a warning may be logged.</summary>
static class CleanLog
{
    /// <summary>Plays, and reports a failure together with the warnings and errors that may explain it.</summary>
    public static void InsistingOnACleanLog(this TestHost host, Action play) => host.InsistingOnACleanLog([], play);

    /// <summary>The same, where warnings that contain one of some texts are meant.</summary>
    public static void InsistingOnACleanLog(this TestHost host, string[] intended, Action play)
    {
        List<string> faults = [];
        try
        {
            play();
        }
        catch (Exception failure)
        {
            faults.Add($"{failure}");
        }

        var complaints = host.Logged.Where(entry => entry.Severity >= Severity.Warning)
            .Where(entry => !intended.Any(entry.Message.Contains));
        faults.AddRange(complaints.DistinctBy(entry => entry.Message).Take(10).Select(entry => $"{entry}"));

        // Errors that stay in the log would fail the test once more as the game ends, and hide this report.
        host.Logged.Clear();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
