namespace Tervani.Ads;

public enum PublisherPrivacyPersonalizationState { Default, Enabled, Disabled }

/// <summary>What goes with every request to the ad network.</summary>
public sealed record RequestConfiguration(
    IReadOnlyList<string>? TestDeviceIds = null,
    PublisherPrivacyPersonalizationState PublisherPrivacyPersonalizationState = default);

/// <summary>The kit of the one ad network that has to be started beside the mediation.</summary>
public interface IMobileAdsSdk
{
    RequestConfiguration? GetRequestConfiguration();
    void SetRequestConfiguration(RequestConfiguration configuration);
    void Initialize(Action initialized);

    /// <param name="closed">Hears why the inspector could not be shown, or null.</param>
    void OpenAdInspector(Action<string?> closed);
}
