/*
 * Asks the configured views for decisions, one after the other. AskForConsentAutomatically starts
 * a round with the types marked for it, and AskForConsentAsync serves any other ask too. For each
 * view it makes an instance, passes on a decided age, awaits Show and collects decisions or an
 * error; ApplyConsentChange gets the decisions together after the last view.
 * OpenConsentManagementAsync opens the screen of the Legal view alone. Both rely on
 * ConsentViewInfos, which Initialize has to fill first.
 */
namespace Tervani.Consent;

// The round through the views, and the screen for changing one's mind.
public sealed partial class ConsentService
{
    const string Asking = "ConsentService AskForConsentAsync";
    const string Managing = "ConsentService OpenConsentManagementAsync";

    public async Task<ConsentViewResult> AskForConsentAsync(ConsentType consentType)
    {
        // If one wanted type has no view, no view is shown at all. None passes, matches no view
        // and yields an empty result without an error.
        if (!SupportedConsentTypes.HasFlag(consentType)) return FailAsUnsupported(consentType);

        var decisions = new List<Consent>();
        var errors = new Dictionary<ConsentType, string>();
        // The field changes only after the round, so this copy carries a fresh age to the views
        // that follow. If the age view fails, the earlier age stays in use.
        var age = ageComplianceConsent;
        // One shared bit is enough: a view for Legal and AdvertisingIdentifier (1 | 2 = 3) is also
        // shown when only Legal (1) is asked for, and its decisions on both count. The list is
        // already in order, age first.
        foreach (var info in ConsentViewInfos.Where(info => (info.ConsentType & consentType) != 0))
        {
            Log.Info($"{Asking} for type {info.ConsentType} using view {info.Name}.");
            var view = info.CreateInstance();
            // A wrong view ends the round here, and the decisions gathered so far are not applied.
            if (!view.SupportedConsentTypes.HasFlag(info.ConsentType)) return FailAsMisconfigured(view, consentType);

            var decidesAge = info.ConsentType.HasFlag(ConsentType.AgeCompliance);
            if (!decidesAge) PassAgeOn(age, view, info);
            var result = await Show(view, info);
            if (result.HasError)
            {
                errors[info.ConsentType] = Fail(result.Error!).Error!;
                continue;
            }
            // Without an age among the decisions this becomes the default value, whose status is
            // Unknown, and the later views are told nothing.
            if (decidesAge) age = result.Consents!.FirstOrDefault(found => found.Type == ConsentType.AgeCompliance);
            decisions.AddRange(result.Consents!);
        }

        ApplyConsentChange(decisions);
        return errors.Count == 0
            ? new ConsentViewResult(decisions)
            : new ConsentViewResult(decisions, "Error while showing consents in at least one consent view.", errors);
    }

    public async Task<ConsentViewResult> OpenConsentManagementAsync()
    {
        // The type has to be exactly Legal; a view that decides Legal together with another type
        // is not found.
        if (ConsentViewInfos.Find(view => view.ConsentType == ConsentType.Legal) is not { } info)
        {
            const string unconfigured = "Unable to open consent management: legal consent view is not configured.";
            Log.Error($"{Managing} {unconfigured} supportedConsentTypes={SupportedConsentTypes}");
            return new ConsentViewResult(unconfigured);
        }

        Log.Info($"{Managing} opening Legal consent management using view {info.Name}.");
        var result = await info.CreateInstance().ShowLegalConsentManagement();
        Log.Info(() => $"{Managing} Legal consent management result is {result}");
        if (result.HasError)
        {
            Log.Error($"{Managing} Legal consent management failed. view={info.Name} error={result.Error}");
            return result;
        }
        if (result.Consents is null)
        {
            const string invalid = "Legal consent management returned invalid result: consents are missing.";
            Log.Error($"{Managing}::ShowLegalConsentManagement {invalid} view={info.Name}");
            return new ConsentViewResult(invalid);
        }
        ApplyConsentChange(result.Consents);
        return result;
    }

    async Task AskForConsentAutomatically()
    {
        const string automatic = "ConsentService AskForConsentAutomatically";
        Log.Info(automatic);
        var entries = Configurations.FindAll(entry => entry.askForConsentAutomatically);
        if (entries.Count == 0)
        {
            Log.Info($"{automatic} no consent types are configured for automatic ask.");
            return;
        }
        foreach (var entry in entries.Where(entry => !entry.HasView))
        {
            Log.Info($"{automatic} skipping automatic ask for type '{entry.consentType}' "
                + "because consent view is not configured.");
        }
        // A view class that was not found still counts here. Unless another view covers its type,
        // AskForConsentAsync then refuses the whole ask as unsupported.
        var types = Union(entries.Where(entry => entry.HasView).Select(entry => entry.consentType));
        Log.Info($"{automatic} automatic ask types '{types}'.");
        if (types != ConsentType.None) await AskForConsentAsync(types);
    }

    /// <summary>The view's decisions, or the error that stands for whatever else came of it.</summary>
    async Task<ConsentViewResult> Show(IConsentView view, ConsentViewInfo info)
    {
        const string missing = "Consent view returned invalid result: consents are missing.";
        const string thrown = "Exception while showing consent view.";
        // A cancellation is let through and ends the round before any decision is applied.
        try
        {
            var result = await view.Show();
            Log.Info(() => $"{Asking} for type {info.ConsentType} using view {info.Name}. Result is {result}");
            // Lets DidAskForConsent tell callers not to wait for a view that reported an error.
            // The two errors made below leave no such mark.
            if (result.HasError) asked.Add(info.ConsentType);
            if (result.HasError || result.Consents is not null) return result;

            Log.Error($"{Asking}::Show {missing} view={info.Name}");
            return new ConsentViewResult(missing);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"{Asking}::Show {thrown} view={info.Name} exception={failure.Message}");
            return new ConsentViewResult(thrown);
        }
    }

    static void PassAgeOn(Consent age, IConsentView view, ConsentViewInfo info)
    {
        // An open age is not passed on, since either value would claim to know it.
        if (age.Status is not (ConsentStatus.Granted or ConsentStatus.Denied)) return;
        var isChild = age.Status == ConsentStatus.Denied;
        Log.Info($"{Asking}::SetUserUnderChildProtection type={info.ConsentType} userUnderChildProtection={isChild} "
            + $"ageComplianceStatus={age.Status} contextFlags={age.ContextFlags}");
        view.SetUserUnderChildProtection(isChild);
    }

    ConsentViewResult FailAsUnsupported(ConsentType wanted)
    {
        // The mask leaves just the lacking types: 7 wanted with 5 supported gives 2,
        // AdvertisingIdentifier.
        Log.Error($"{Asking} unable to ask for consent of type '{wanted & ~SupportedConsentTypes}'. Supported consent "
            + $"types are '{SupportedConsentTypes}'. Configure consent views for missing types in "
            + "'ConsentConfigNode'.");
        return Fail("Unable to ask for consent. Unsupported consent type.");
    }

    ConsentViewResult FailAsMisconfigured(IConsentView view, ConsentType wanted)
    {
        Log.Error($"{Asking} '{view.GetType().Name}' does not support consent types "
            + $"'{wanted & ~view.SupportedConsentTypes}'. Asking for consent type '{wanted}' failed. "
            + "Fix configuration in 'ConsentConfigNode'.");
        return Fail("Configuration error. Invalid consent type for view.");
    }

    ConsentViewResult Fail(string error)
    {
        AskForConsentFailed?.Invoke(error);
        return new ConsentViewResult(error);
    }
}
