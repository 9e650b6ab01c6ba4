/*
 * Produces the age consent in steps, several of which can end it early. Show refuses while a check
 * is pending, then looks up the player's country and region. Decide seeks a regulation for that
 * place, asks the bridge whether verification is needed, and only then has the device check the
 * required age. A failed lookup gives an error result without a consent, whereas a place without a
 * regulation counts as granted.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Decides whether the player must be treated as a child. It asks only where a regulation wants it.</summary>
public sealed class UserAgeRangeConsentView : IConsentView
{
    const string Showing = $"{nameof(UserAgeRangeConsentView)} Show";

    public ConsentType SupportedConsentTypes => ConsentType.AgeCompliance;

    /// <summary>Shared by all views: the device can be asked only one thing at a time.</summary>
    static PendingAnswer<UserAgeRangeResult> Check => World.Local<PendingAnswer<UserAgeRangeResult>>();

    static Consent OldEnough => new(ConsentType.AgeCompliance, ConsentStatus.Granted);

    public void SetUserUnderChildProtection(bool isUnderChildProtection) => Log.Info(
        $"{nameof(UserAgeRangeConsentView)} SetUserUnderChildProtection User is under child protection: "
        + isUnderChildProtection);

    public async Task<ConsentViewResult> Show()
    {
        if (Check.IsPending)
        {
            Log.Error("UserAgeRange is unable to confirm user age, this instance is already checking it.");
            return new ConsentViewResult("Unable to check user age: another method is already checking it.");
        }
        var place = await UsercentricsLocalization.GetCountryAndRegion();
        // A null or empty error means that the place is known.
        if (place.Error is not { Length: > 0 } error) return new ConsentViewResult(await Decide(place));

        Log.Info($"{Showing} Consent not granted. Error while getting localization: {error}");
        return new ConsentViewResult(error);
    }

    static async Task<Consent> Decide(UsercentricsLocalizationResult place)
    {
        var where = $"country={place.CountryCode}, region={place.RegionCode}";
        var node = Core.Config.GetConfigNode<UserAgeRangeConfigNode>(UserAgeRangeConfigNode.ConfigKey);
        // With the default rules, US with region USTX finds the rule for age 13, while US with
        // another region finds none and is granted.
        if (node.FindRegulation(place.CountryCode, place.RegionCode) is not { } rule)
        {
            Log.Info($"{Showing} Consent granted. Outside configured age regulations. {where}");
            return OldEnough;
        }
        where += $", requiredAge={rule.requiredAge}";
        // At least one implementation must exist, since First throws on an empty sequence.
        var bridge = ReflectionUtility.CreateAll<UserAgeRangeNativeProxyWrapper>().First();
        if (!bridge.IsAgeVerificationRequired())
        {
            Log.Info($"{Showing} Consent granted. Age verification is not required. {where}");
            return OldEnough;
        }
        var answer = await Check.Ask(handler => bridge.CheckAgeRangeResult(rule.requiredAge, handler));
        var consent = ToConsent(answer.Status, rule.nonStrictAgeResultTreatment);
        Log.Info($"{Showing} Status of Consent in regulated country => {consent.Status}, {where}");
        return consent;
    }

    /// <summary>
    /// Declined leads to a denial only if the rule treats it as under age, and then carries
    /// NoStrictAgeSignal to set it apart from a clear Denied. By the default rules it is denied in
    /// BR, whose treatment is the enum's first value, and granted for USTX.
    /// </summary>
    static Consent ToConsent(UserAgeRangeStatus answer, NonStrictAgeResultTreatment treatment) => answer switch
    {
        UserAgeRangeStatus.Denied => OldEnough with { Status = ConsentStatus.Denied },
        UserAgeRangeStatus.Declined when treatment == NonStrictAgeResultTreatment.TreatAsUnderRequiredAge =>
            new Consent(ConsentType.AgeCompliance, ConsentStatus.Denied, ConsentContextFlags.NoStrictAgeSignal),
        _ => OldEnough,
    };
}
