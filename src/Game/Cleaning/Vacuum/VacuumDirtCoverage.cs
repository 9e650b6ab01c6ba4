namespace Sunmerra.Cleaning;

/// <summary>How much of the floor's dirt is gone, over all surfaces together.</summary>
public static class VacuumDirtCoverage
{
    /// <summary>The share from which the floor counts as clean.</summary>
    public static float RequiredCoverage01
    {
        get => State.Required;
        set => State.Required = value;
    }

    public static bool HasBaseline => State.BaselineDirty > 0;

    /// <summary>Whether there is anything to measure.</summary>
    public static bool IsReady => VacuumDirtSurface.Active.Count > 0;

    /// <summary>The share of the baseline that is gone.</summary>
    public static float Cleaned01 =>
        HasBaseline && IsReady ? Math.Clamp(1 - (float)CurrentDirty / State.BaselineDirty, 0, 1) : 0;

    public static int CleanedPercent => (int)(Cleaned01 * 100);

    /// <summary>The share that is paid for: all of it, once the floor counts as clean.</summary>
    public static float PayoutCoverage01 => IsCleanedTo(RequiredCoverage01) ? 1 : Cleaned01;

    static Measure State => World.Local<Measure>();

    static long CurrentDirty
    {
        get
        {
            var (surfaces, sum) = (VacuumDirtSurface.Active, 0L);
            for (int index = 0; index < surfaces.Count; index++) sum += surfaces[index].Counter.Remaining;
            return sum;
        }
    }

    /// <summary>Takes the present dirt as all that there is, unless that has been done.</summary>
    public static void CaptureBaseline()
    {
        if (!HasBaseline) State.BaselineDirty = CurrentDirty;
    }

    public static void ResetBaseline() => State.BaselineDirty = 0;

    public static bool IsCleanedTo(float share) => HasBaseline && share <= Cleaned01;

    sealed class Measure
    {
        public long BaselineDirty { get; set; }

        public float Required { get; set; } = 0.9f;
    }
}
