/*
 * Lets one consent screen wait for an answer at a time, and picks the rule set by age. Show and
 * ShowLegalConsentManagement share one pending answer, so either refuses while the other waits.
 * Both run through Await, which turns a failed native call into a result with an error text. The
 * rule set methods ignore the pending answer and go straight to the bridge.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Gets the legal decisions from the consent platform, and tells it which rule set fits the age.</summary>
public sealed class UsercentricsConsentView : IConsentView
{
    const string Name = nameof(UsercentricsConsentView);
    const string Busy = "this instance is already busy showing another view.";

    readonly PendingAnswer<ConsentViewResult> showing = new();

    public ConsentType SupportedConsentTypes => ConsentType.Legal;

    /// <summary>
    /// Created on first use and then kept, so later calls meet the same proxy and its handlers.
    /// </summary>
    UsercentricsNativeProxyWrapper Bridge => field ??= UsercentricsNativeProxyWrapper.Create();

    public void SetUserUnderChildProtection(bool isUnderChildProtection)
    {
        var node = UsercentricsConfigNode.Live;
        // With the flag off, an unprotected user gets the general rule set. A protected user, or
        // anyone while the flag is on, causes a reset instead, and only if an alternative rule set
        // is in use.
        if (!isUnderChildProtection && !node.useGeneralRuleSetRegardlessOfAge)
            ReinitializeConsent(node.generalRuleSetId);
        else if (UsingAlternativeRuleSet())
            ResetRuleSet();
    }

    public async Task<ConsentViewResult> Show()
    {
        Log.Info($"{Name}::Show");
        if (!showing.IsPending) return await Await(Bridge.ShowFirstLayerIfNeeded);

        Log.Error($"{Name} is unable to show consent view, {Busy}");
        return new ConsentViewResult("Unable to show Usercentrics consent view: another view is already showing.");
    }

    public async Task<ConsentViewResult> ShowLegalConsentManagement()
    {
        Log.Info($"{Name}::ShowConsentManagement");
        if (!showing.IsPending) return await Await(Bridge.ShowSecondLayer);

        Log.Error($"{Name} is unable to show consent management view, {Busy}");
        // Unlike Show, this refusal brings no error text; the reason is only in the log.
        return default;
    }

    public bool UsingAlternativeRuleSet()
    {
        Log.Info($"{Name}::UsingAlternativeRuleSet");
        return Bridge.UsingAlternativeRuleSet();
    }

    public void ResetRuleSet()
    {
        Log.Info($"{Name}::ResetRuleSet");
        Bridge.ResetRuleSet();
    }

    public void ReinitializeConsent(string? ruleSetId)
    {
        Log.Info($"{Name}::ReinitializeConsent");
        Bridge.ReinitializeConsent(ruleSetId);
    }

    /// <summary>An error counts as asked and frees those who wait; an exception would leave them waiting.</summary>
    async Task<ConsentViewResult> Await(Action<Action<ConsentViewResult>> show)
    {
        try
        {
            return await showing.Ask(show);
        }
        catch (NativeCallException failure)
        {
            Log.Error($"{Name} cannot reach its platform: {failure.Message}");
            return new ConsentViewResult(failure.Message);
        }
    }
}
