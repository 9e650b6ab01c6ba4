namespace Sunmerra.Passengers;

/// <summary>How single actions return to the seated idles, where the usual timing does not suit them.</summary>
[Authored]
public sealed class AnimatorTransitionBake : Asset
{
    /// <summary>The only layout that is read.</summary>
    public const int CurrentSchemaVersion = 5;

    /// <summary>The layout of the rows.</summary>
    public int SchemaVersion { get; set; }

    /// <summary>Of two rows for the same state of the same table, the later one holds.</summary>
    public List<Entry> Entries { get; set; } = [];

    /// <summary>The ways out of one action.</summary>
    [Authored]
    public sealed class Entry
    {
        /// <summary>The action's state.</summary>
        public string FromStateName { get; set; } = "";

        /// <summary>The state table that has it.</summary>
        public string ControllerName { get; set; } = "";

        /// <summary>To the first idle, and to any beyond the third.</summary>
        public IdleTiming Idle0 { get; set; }

        /// <summary>To the second.</summary>
        public IdleTiming Idle1 { get; set; }

        /// <summary>To the third.</summary>
        public IdleTiming Idle2 { get; set; }
    }
}

/// <summary>When and how an action blends into an idle.</summary>
/// <param name="ExitTime">The share of the action after which the blend may begin.</param>
/// <param name="Duration">Of the blend.</param>
/// <param name="Offset">How far in the idle begins.</param>
/// <param name="HasFixedDuration">Whether duration and offset are seconds rather than shares of the states.</param>
[Authored]
public record struct IdleTiming(float ExitTime, float Duration, float Offset, bool HasFixedDuration);
