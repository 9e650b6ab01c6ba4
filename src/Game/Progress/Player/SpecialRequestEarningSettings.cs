namespace Sunmerra.Progress;

/// <summary>What passengers pay for their special requests.</summary>
public sealed class SpecialRequestEarningSettings : Asset
{
    /// <summary>Dollars by the request's sub-key, e.g. Blanket, Pillow, Headphones, Painkiller.</summary>
    [Authored] public Dictionary<string, int> Entries { get; init; } = [];

    /// <summary>The price of a request, whatever the case or padding of its key; 0 for an unknown one.</summary>
    public int GetAmountDollars(string? subKey)
    {
        if (string.IsNullOrWhiteSpace(subKey))
            return 0;

        var match = Entries.LastOrDefault(
            entry => entry.Key.Trim().Equals(subKey.Trim(), StringComparison.OrdinalIgnoreCase));
        return Math.Max(0, match.Value);
    }
}
