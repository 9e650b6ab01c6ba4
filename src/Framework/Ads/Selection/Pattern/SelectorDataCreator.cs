using Tervani.CrossPromo;

namespace Tervani.Ads;

/// <summary>The parameters that hold where none have come: every turn is the mediation's.</summary>
public static class SelectorDataCreator
{
    public const int DefaultTimeout = 45_000;

    public static SelectorData CreateDefaultSelector() =>
        new() { defaultPattern = "m", payerPattern = "cmm", ecpmThreshold = 0.01f, timeoutMs = DefaultTimeout };
}
