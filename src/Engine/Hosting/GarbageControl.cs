namespace Engine.Hosting;

/// <summary>
/// Collects the garbage when a loading screen goes, and sets aside so much memory that the scene beyond it is not
/// held up by another collection. One that uses it all up is collected as usual. It rules the whole process, so only
/// the program makes one.
/// </summary>
public sealed class GarbageControl : WorldSystem
{
    /// <summary>Several times what a flight allocates, and as much again for pictures and sounds.</summary>
    const long SmallObjectBytes = 64 << 20, LargeObjectBytes = 64 << 20;

    bool wasHidden;

    public override Phase Phase => Phase.Storage;

    public override void Step()
    {
        var isUncovered = wasHidden && !Scenes.AreHidden;
        wasHidden = Scenes.AreHidden;
        if (!isUncovered) return;

        // Collecting also ends the stretch before, beside which no new one may begin.
        GC.Collect();
        GC.TryStartNoGCRegion(SmallObjectBytes + LargeObjectBytes, LargeObjectBytes);
    }
}
