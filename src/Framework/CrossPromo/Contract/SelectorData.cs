namespace Tervani.CrossPromo;

/// <summary>The pattern selector's parameters for one ad unit, named as the server sends them.</summary>
public sealed class SelectorData
{
    public const string InitialDefaultPattern = "mmmm", InitialPayerPattern = "mcm";

    public string? adUnit;

    /// <summary>One letter a turn: "m" the mediation, "c" a house ad, "b" or "o" a bidder.</summary>
    public string defaultPattern = InitialDefaultPattern;

    public bool payerPatternOn;
    public string payerPattern = InitialPayerPattern;
    public bool ecpmOn;

    /// <summary>US dollars for a thousand impressions.</summary>
    public float ecpmThreshold;

    public int timeoutMs;
    public bool loopPayerPattern;
    public bool persistData = true;
    public bool useOpenRtbInNoFill = true;
    public float openRtbBidFloor;

    /// <summary>What differs from a new record, and the time-out.</summary>
    public override string ToString() =>
        (defaultPattern == InitialDefaultPattern ? "" : $"D: {defaultPattern}, ")
        + (payerPattern == InitialPayerPattern ? "" : $"Payer: {payerPattern}, ")
        + (ecpmOn ? $"eCPM: {ecpmThreshold}, " : "")
        + $"Timeout: {timeoutMs}, ";
}
