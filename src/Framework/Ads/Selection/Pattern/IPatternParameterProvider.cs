namespace Tervani.Ads;

/// <summary>
/// What the pattern selector of one format goes by. Until it is loaded it has defaults and no players.
/// </summary>
public interface IPatternParameterProvider
{
    Action? ParametersChanged { get; set; }

    /// <summary>Whether the price decides, in place of the default pattern.</summary>
    bool EcpmOn { get; }

    /// <summary>Whether somebody who has bought something gets a pattern of their own.</summary>
    bool PayerPatternOn { get; }

    string PayerPatternString { get; }
    string DefaultPatternString { get; }

    /// <summary>US dollars for a thousand impressions, below which a house ad is worth more.</summary>
    double EcpmThreshold { get; }

    string AdUnit { get; }
    bool DidUserBuySomething { get; }

    /// <summary>Whether a purchase and the position in the payer pattern count in later runs too.</summary>
    bool PersistData { get; }

    bool UseOpenRtbInNoFill { get; }
    float OpenRtbBidFloor { get; }
    IPatternPlayer<PatternEntry>? PayerPatternPlayer { get; }
    IPatternPlayer<PatternEntry>? DefaultPatternPlayer { get; }

    /// <summary>The player that the last selection used, and that the next successful show advances.</summary>
    IPatternPlayer<PatternEntry>? CurrentPlayer { get; set; }

    int TimeoutMs { get; }

    void OnSuccessfulImpression();
    Task EnsureConfigLoaded(CancellationToken token);
    void ReportSelectedProvider(MissedImpressionReport report);
}
