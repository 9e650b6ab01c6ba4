using Tervani;

namespace Sunmerra.Progress;

/// <summary>
/// The files of the player's progress that could not be written when that was last tried. Whoever writes one reports
/// here, so that the player hears of it while there is still something to save, and it is tried again until it works.
/// </summary>
public sealed class UnsavedFiles : WorldSystem, IDisposable
{
    const float SecondsBetweenTries = 5;

    readonly Dictionary<string, (string Reason, Action TryAgain)> failures = [];
    float nextTry;

    public override Phase Phase => Phase.Storage;

    public static UnsavedFiles Current => World.Local<UnsavedFiles>();

    /// <summary>Why, as the end of a sentence. Null while everything is saved.</summary>
    public string? Because => failures.Values.FirstOrDefault().Reason;

    /// <summary>Raised after every write.</summary>
    public Signal Reported { get; } = new();

    /// <summary>Tells how writing a file has ended: with a failure, or well.</summary>
    public void Report(string path, Exception? failure, Action tryAgain)
    {
        if (failure is null) failures.Remove(path);
        else (failures[path], nextTry) = ((Describe(path, failure), tryAgain), Clock.RealTime + SecondsBetweenTries);
        Reported.Raise();
    }

    public override void Step()
    {
        if (failures.Count == 0 || Clock.RealTime < nextTry) return;
        nextTry = Clock.RealTime + SecondsBetweenTries;
        foreach (var (_, tryAgain) in failures.Values.ToList()) tryAgain();
    }

    /// <summary>By now the last save on quitting has been tried.</summary>
    public void Dispose()
    {
        if (Because is { } why) World.Current.GiveUp($"Your progress could not be saved: {why}.");
    }

    static string Describe(string path, Exception failure) =>
        FileUtility.IsDiskFull(failure) ? "the disk is full"
        : SafeFile.IsOutOfReach(failure) ? $"{path} can't be written"
        : failure.Message;
}
