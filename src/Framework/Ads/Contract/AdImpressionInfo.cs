namespace Tervani.Ads;

/// <summary>One ad that was seen, and what it earned.</summary>
public interface IAdImpressionInfo
{
    string Mediation { get; }
    string AdNetwork { get; }
    string AdFormat { get; }
    string AdUnitId { get; }
    string? Placement { get; }

    /// <summary>In US dollars.</summary>
    double Revenue { get; }
}

/// <inheritdoc cref="IAdImpressionInfo"/>
public record AdImpressionInfo(
    string Mediation, string? Placement, double Revenue, string AdNetwork, string AdFormat, string AdUnitId)
    : IAdImpressionInfo;
