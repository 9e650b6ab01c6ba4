/*
 * Carries the outcome of one show, with a subclass for each format's result interface. The
 * provider fills it during the show, and the controller completes it in HandleFinish before
 * listeners see it.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="IAdResult"/>
public class AdResultBase(string? placement) : IAdResult
{
    public bool WasSuccess { get; set; }
    /// <summary>
    /// A failing controller appends its reason here, so the provider's own text stays in front.
    /// </summary>
    public string? ErrorDescription { get; set; }
    public string? Placement { get; set; } = placement;
    public bool WasClicked { get; set; }
    public Type? ProviderType { get; set; }

    protected string ProviderName => ProviderType?.Name ?? "null";

    public override string ToString() =>
        $"Result: WasSuccess: {WasSuccess} Type: {GetType().Name} Provider: {ProviderName} "
        + $"{(string.IsNullOrEmpty(ErrorDescription) ? "" : $"Error: {ErrorDescription}")} ";
}

public class BannerAdResult(string? placement) : AdResultBase(placement), IBannerAdResult;

public class InterstitialAdResult(string? placement) : AdResultBase(placement), IInterstitialAdResult;

public class RewardedAdResult(string? placement) : AdResultBase(placement), IRewardedAdResult
{
    public bool WasRewarded { get; set; }

    /// <summary>
    /// Replaces the base text, so ErrorDescription does not appear in it.
    /// </summary>
    public override string ToString() =>
        $"Result: WasSuccess: {WasSuccess} WasRewarded: {WasRewarded} Type: {GetType().Name} "
        + $"Provider: {ProviderName}  ";
}
