using System.Globalization;
using static Sunmerra.Core.Consts.RemoteConfigKeys;

namespace Sunmerra.Core;

/// <summary>When interstitials come, as the remote values have it.</summary>
public sealed record InterstitialRules
{
    public bool Enabled { get; init; }

    /// <summary>By the clock, and not after tasks.</summary>
    public bool WithTimeLoop { get; init; }

    /// <summary>The least seconds from one ad to the next interstitial, and the period of the time loop.</summary>
    public int DelayBetweenAds { get; init; } = 120;

    /// <summary>Seconds of play before the first one of an install.</summary>
    public int InitialDelay { get; init; } = 120;

    /// <summary>The names of the task assets that one may follow.</summary>
    public IReadOnlyList<string> AfterTasks { get; init; } = [];

    /// <summary>The lowest index of a level that has any.</summary>
    public int FirstFlightIndex { get; init; } = 1;

    /// <param name="valueOf">The remote value of a key; null if there is none.</param>
    public static InterstitialRules Read(Func<string, string?> valueOf)
    {
        var usual = new InterstitialRules();
        return new InterstitialRules
        {
            Enabled = valueOf(InterstitialEnabled) == "true",
            WithTimeLoop = valueOf(InterstitialWithTimeloop) == "true",
            DelayBetweenAds = Number(valueOf(InterstitialDelayBetweenAds)) ?? usual.DelayBetweenAds,
            InitialDelay = Number(valueOf(InterstitialInitialDelay)) ?? usual.InitialDelay,
            AfterTasks = valueOf(InterstitialAfterTasks)
                ?.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) ?? [],
            FirstFlightIndex =
                valueOf(InterstitialFirstFlightIndex) is { } first ? Number(first) ?? 0 : usual.FirstFlightIndex,
        };
    }

    static int? Number(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
}
