namespace Sunmerra.Progress;

/// <summary>The web servers that are asked what time it is. Any server that dates its answers will do.</summary>
public sealed class TimeServers : Asset
{
    /// <summary>The shared clock asks them all; the first is also the one for a blank address.</summary>
    [Authored] public List<string> Addresses { get; init; } = [];

    /// <summary>How long an answer is waited for.</summary>
    [Authored(Min = 1)] public int TimeoutSeconds { get; init; } = 5;

    public static TimeServers Current => Content.Asset<TimeServers>(nameof(TimeServers));

    public override void Check(Problems problems) =>
        problems.Require(Addresses.Count > 0, nameof(Addresses), "must not be empty");
}
