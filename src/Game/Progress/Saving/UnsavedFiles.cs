using Tervani;

namespace Sunmerra.Progress;

/// <summary>
/// The files of the player's progress that could not be written when that was last tried. Whoever writes one reports
/// here, so that the player hears of it while there is still something to save.
/// </summary>
public sealed class UnsavedFiles : IDisposable
{
    readonly Dictionary<string, string> reasons = [];

    public static UnsavedFiles Current => World.Local<UnsavedFiles>();

    /// <summary>Why, as the end of a sentence. Null while everything is saved.</summary>
    public string? Because => reasons.Values.FirstOrDefault();

    /// <summary>Raised after every write.</summary>
    public Signal Reported { get; } = new();

    /// <summary>Tells how writing a file has ended: with a failure, or well.</summary>
    public void Report(string path, Exception? failure)
    {
        if (failure is null) reasons.Remove(path);
        else reasons[path] = Describe(path, failure);
        Reported.Raise();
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
