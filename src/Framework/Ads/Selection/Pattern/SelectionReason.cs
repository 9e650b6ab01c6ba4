namespace Tervani.Ads;

/// <summary>Why a selection ended where it did.</summary>
public enum SelectionReason
{
    CrossPromoNotSelected,

    /// <summary>The choice was not ready, and no paid ad has been shown yet in this run.</summary>
    PreFill,

    /// <summary>The choice was not ready, although paid ads have come before.</summary>
    NoFill,

    EcpmFill,
    PatternFill,
    PayerPatternFill,
    FallbackFill,
    OfflineFill,
    MisconfigurationFill,
}

public static class CrossPromoSelectionReasonExtensions
{
    public static string GetTrackingString(this SelectionReason reason) =>
        Stem(reason) is { } stem ? $"{stem}-fill" : "unknown";

    public static string GetFirebaseEventName(this SelectionReason reason) =>
        Stem(reason) is { } stem ? $"cp_{stem}_fill" : "cp_unknown";

    /// <summary>Whether a house ad shown for this reason was nobody's first choice.</summary>
    public static bool IsFallbackFill(this SelectionReason reason) => reason is SelectionReason.PreFill
        or SelectionReason.NoFill or SelectionReason.FallbackFill or SelectionReason.OfflineFill
        or SelectionReason.MisconfigurationFill;

    static string? Stem(SelectionReason reason) => reason switch
    {
        SelectionReason.PreFill => "pre",
        SelectionReason.NoFill => "no",
        SelectionReason.EcpmFill => "ecpm",
        SelectionReason.PatternFill => "pattern",
        SelectionReason.PayerPatternFill => "payer-pattern",
        SelectionReason.FallbackFill => "fallback",
        SelectionReason.OfflineFill => "offline",
        SelectionReason.MisconfigurationFill => "misconfiguration",
        _ => null,
    };
}
