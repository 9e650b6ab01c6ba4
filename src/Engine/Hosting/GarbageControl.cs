namespace Engine.Hosting;

/// <summary>
/// Collects the garbage when a scene has come in behind a loading screen, and sets aside so much memory that play is not
/// held up by another collection. One that uses it all up is collected as usual. It rules the whole process, so only
/// the program makes one.
/// </summary>
public sealed class GarbageControl : WorldSystem
{
    /// <summary>Several times what a flight allocates, and as much again for pictures and sounds.</summary>
    const long SmallObjectBytes = 64 << 20, LargeObjectBytes = 64 << 20;

    bool isDue;

    public GarbageControl() => Scenes.Loaded += (_, _) => isDue |= Scenes.AreHidden;

    public override Phase Phase => Phase.Storage;

    public override void Step()
    {
        if (!isDue) return;

        isDue = false;
        // Collecting also ends the stretch before, beside which no new one may begin.
        GC.Collect();
        GC.TryStartNoGCRegion(SmallObjectBytes + LargeObjectBytes, LargeObjectBytes);
    }
}
