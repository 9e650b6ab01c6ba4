namespace Tervani.Consent;

/// <summary>The way to the consent platform. Each kind of device has one implementation, found by type.</summary>
public abstract class UsercentricsNativeProxyWrapper
{
    public static UsercentricsNativeProxyWrapper Create() =>
        ReflectionUtility.CreateAll<UsercentricsNativeProxyWrapper>().First();

    /// <summary>Shows the banner if the platform needs an answer; the handler hears the decisions either way.</summary>
    public abstract void ShowFirstLayerIfNeeded(Action<ConsentViewResult> handler);

    /// <summary>Shows the screen with one switch for each service.</summary>
    public abstract void ShowSecondLayer(Action<ConsentViewResult> handler);

    public abstract void ReinitializeConsent(string? alternativeRuleSetId);

    public abstract bool UsingAlternativeRuleSet();

    public abstract void ResetRuleSet();

    public abstract void CheckCountryAndRegion(Action<UsercentricsLocalizationResult> handler);
}
