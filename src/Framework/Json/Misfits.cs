namespace Tervani;

/// <summary>
/// Logs the entries of a tree that do not fit where they are to go. A patch from outside can hold hundreds of
/// thousands, so of those only the first are told, and then their number.
/// </summary>
sealed class Misfits
{
    const int MostTold = 100;

    /// <summary>An exception is slow, and a patch that is made of them must not hold up the game.</summary>
    const int MostFailures = 2000;

    int openPatches, count, failures;

    /// <summary>Whether so many entries have failed that the rest of the patch is not worth trying.</summary>
    public static bool AreTooMany => World.Local<Misfits>().failures >= MostFailures;

    /// <summary>Takes all that is reported until the result is disposed for the faults of one patch.</summary>
    public static IDisposable OfOnePatch()
    {
        var misfits = World.Local<Misfits>();
        misfits.openPatches++;
        return new Scope().Add(misfits.Close);
    }

    public static void Error(string format, params object?[] arguments)
    {
        if (IsTold()) Log.ErrorFormat(format, arguments);
    }

    public static void Warning(string message)
    {
        if (IsTold()) Log.Warning(message);
    }

    public static void Failure(string key, Exception failure)
    {
        World.Local<Misfits>().failures++;
        Error("Could not update `{0}`: {1}", key, failure.Message);
    }

    static bool IsTold()
    {
        var misfits = World.CurrentOrNone is null ? null : World.Local<Misfits>();
        return misfits is not { openPatches: > 0 } || ++misfits.count <= MostTold;
    }

    void Close()
    {
        if (--openPatches > 0) return;
        if (count > MostTold) Log.ErrorFormat("{0} more entries of the patch did not fit.", count - MostTold);
        if (AreTooMany) Log.ErrorFormat("The patch was broken off after {0} entries had failed.", MostFailures);
        (count, failures) = (0, 0);
    }
}
