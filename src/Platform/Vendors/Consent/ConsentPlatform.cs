/*
 * Keeps one yes or no per service and the current rule set in the preferences, and works out
 * everything else from them on each read. The two layers open a page whose result goes to Finish,
 * which stores it and then reports through Respond, the same report that a call without a question
 * gets. The rule set stands above the answers: unless it is an open one, Allows is false for each
 * service, whatever is stored.
 */
using System.Text.Json;
using Platform.Device;
using Platform.Pages;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>Plays the consent platform: it asks the player once, and keeps the answers and the rule set.</summary>
[NativeClass("com.tervani.privacy.usercentrics.CoreUsercentrics")]
public sealed class ConsentPlatform() : StandIn("consent")
{
    /// <summary>
    /// Followed by the service's id; holds 1 or 0, and a missing key means not yet asked.
    /// </summary>
    const string AnswerKey = "standIn_consent_accepted_";
    const string RuleSetKey = "standIn_consent_ruleSet";

    static ConsentCatalogue Catalogue => ConsentCatalogue.Current;

    static string RuleSet => Preferences.GetString(RuleSetKey, Catalogue.DefaultRuleSet);

    static bool MayChoose => Catalogue.OpenRuleSets.Contains(RuleSet);

    /// <summary>A service that an update has added is reason to ask again.</summary>
    static bool NeedsAnswer => MayChoose && ConsentPreset.Answer == PresetAnswer.Ask
        && !Catalogue.Services.TrueForAll(service => Preferences.Has(AnswerKey + service.Id));

    /// <summary>
    /// Without a stored answer a service counts as refused, unless the preset accepts.
    /// </summary>
    static Dictionary<string, bool> Answers =>
        Catalogue.Services.ToDictionary(service => service.Id, service => Allows(service.Id));

    /// <summary>For the other stand-ins: whether the player has agreed to a service of the catalogue.</summary>
    public static bool Allows(string serviceId) => MayChoose
        && Preferences.GetInt(AnswerKey + serviceId, ConsentPreset.Answer == PresetAnswer.Accept ? 1 : 0) == 1;

    public ConsentPlatform GetInstance() => this;

    public void ShowFirstLayerIfNeeded(NativeProxy listener, bool pausesGame, int layout, bool isForced)
    {
        Show("banner", listener, () =>
        {
            // A question that is due waits until the logo has been seen, while a forced one opens
            // at once. Where the player may not choose, even force opens nothing and the listener
            // gets the refusals straight away.
            if (NeedsAnswer) After(Catalogue.SecondsUntilAsking(), OpenBanner);
            else if (isForced && MayChoose) OpenBanner();
            else Respond(listener);
        });

        void OpenBanner() => Page.Open<ConsentBanner>(pausesGame)
            .Show((BannerLayout)layout, Answers, chosen => Finish(listener, chosen));
    }

    /// <summary>
    /// Under a closed rule set the page still opens, but with its switches off and locked, so that
    /// it can only end with null.
    /// </summary>
    public void ShowSecondLayer(NativeProxy listener, bool pausesGame) => Show("settings", listener, () =>
        Page.Open<PrivacySettings>(pausesGame).Show(Answers, MayChoose, chosen => Finish(listener, chosen)));

    public void CheckCountryAndRegion(NativeProxy listener) => Answer("location",
        () => listener.Invoke("GetLocalizationSucceeded", DeviceProfile.Current.Country, DeviceProfile.Current.Region),
        () => listener.Invoke("GetLocalizationFailed", "The location is not known."),
        () => listener.Invoke("GetLocalizationSucceeded", "??", null));

    /// <summary>
    /// Stored answers stay as they are, and count again as soon as an open rule set returns.
    /// </summary>
    public void Reinitialize(string ruleSetId) => Preferences.SetString(RuleSetKey, ruleSetId);

    public bool UsingAlternativeRuleSet() => RuleSet != Catalogue.DefaultRuleSet;

    public void ResetRuleSet() => Preferences.Delete(RuleSetKey);

    /// <summary>
    /// The last case comes through the same callback as a good answer, but with text that is not
    /// JSON.
    /// </summary>
    void Show(string operation, NativeProxy listener, Action properly) => Answer(operation, properly,
        () => listener.Invoke("ResponseFailed", "The consent platform cannot be reached."),
        () => listener.Invoke("ResponseReceived", "<html>Closed for repairs</html>"));

    /// <summary>
    /// Null stores nothing, so earlier answers stand and a question still open is reported as such.
    /// Storing comes before Respond, which reads the preferences afresh.
    /// </summary>
    static void Finish(NativeProxy listener, Dictionary<string, bool>? chosen)
    {
        foreach (var (id, isAccepted) in chosen ?? []) Preferences.SetInt(AnswerKey + id, isAccepted ? 1 : 0);
        Preferences.Save();
        Respond(listener);
    }

    static void Respond(NativeProxy listener) => listener.Invoke("ResponseReceived", JsonSerializer.Serialize(new
    {
        consents = Answers.Select(answer => new { templateId = answer.Key, status = answer.Value }),
        shouldCollectConsent = NeedsAnswer,
    }));
}
