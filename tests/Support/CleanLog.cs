using Sunmerra.Core;

namespace Tests;

/// <summary>For long plays, in which not even a warning may be logged.</summary>
static class CleanLog
{
    /// <summary>Warnings that rightly say that a report is not made.</summary>
    static readonly string[] Intended =
    [
        // The player has withdrawn consent in the settings.
        "Firebase Consent Status is 'Denied'.",

        // The reports have no name for a coffee.
        $"rv_watched: unmapped rewarded placement '{Consts.RewardedNames.CoffeeRewardedPlacement}'.",
    ];

    /// <summary>Plays, and reports a failure together with the warnings and errors that may explain it.</summary>
    public static void InsistingOnACleanLog(this TestHost host, Action play)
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
            .Where(entry => !Intended.Any(entry.Message.Contains));
        faults.AddRange(complaints.DistinctBy(entry => entry.Message).Take(10).Select(entry => $"{entry}"));

        // Errors that stay in the log would fail the test once more as the game ends, and hide this report.
        host.Logged.Clear();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
