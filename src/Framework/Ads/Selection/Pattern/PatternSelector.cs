namespace Tervani.Ads;

/// <summary>
/// Lets the mediation, the house ads and a bidder take turns by a pattern that advances with every successful show.
/// A <see cref="PatternSelection{T}"/> makes each choice; this class remembers what lasts from one to the next.
/// </summary>
/// <param name="parameters">Parameters to go by, in place of loading any.</param>
[FormerlyKnownAs(SelectorNames.Prefix + "PatternSelector")]
public sealed class PatternSelector<T>(IPatternParameterProvider? parameters)
    : PatternSelectorBase(GetAdUnitFromType<T>(), parameters), ISelector<T> where T : IAdResult
{
    /// <summary>The key under which a house ad's tracking says why it was chosen.</summary>
    public const string TrackingParam = "af_sub3";

    /// <summary>Whether a paid ad has been shown in this run.</summary>
    bool firstNonCpFired;

    /// <summary>Sent when the house ad that it is about has been seen.</summary>
    MissedImpressionReport? missedMediationReport;

    IAdUnitProvider<T>? lastSelectedProvider;

    public PatternSelector() : this(null) { }

    public async Task<IAdUnitProvider<T>?> SelectProvider(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, CancellationToken token)
    {
        if (providers is not [_, ..]) return null;
        var context = new SelectionContext<T>(providers, placement, immediate, LogPrefix, token);
        var loading = EnsureConfigLoaded(token);

        // A silent server can keep the parameters away for half a minute. The player shall have ads meanwhile.
        if (!loading.IsCompleted) context.Mediation.PrepareOrTimeout(placement, token).Forget();
        await loading;

        var selection = new PatternSelection<T>(context, Parameters!, firstNonCpFired);
        var result = lastSelectedProvider = await selection.Run();
        NoteMissedMediation(context, selection.Choice, result);
        Log.Info($"{LogPrefix} Returning provider: {result} IsReady={result?.IsReady} after {context.Elapsed}");
        if (result is ICrossPromoProvider house) HandOut(context, house);
        return result;
    }

    public void OnFinished(T? result)
    {
        const string tag = $"[PatternSelector:{nameof(OnFinished)}]";
        if (result is not { WasSuccess: true }) return;
        Parameters?.CurrentPlayer?.AdvanceStep();
        Parameters?.OnSuccessfulImpression();
        if (result.ProviderType is not { } providerType)
        {
            Log.Error($"{tag} Result provider type was null");
            return;
        }

        Log.Info($"{tag} Received finished with  {providerType.Name}");
        if (!providerType.IsAssignableTo(typeof(ICrossPromoProvider))) firstNonCpFired = true;
        else if (lastSelectedProvider is ICrossPromoProvider house) SendReport(house);
    }

    void NoteMissedMediation(SelectionContext<T> context, IAdUnitProvider<T>? choice, IAdUnitProvider<T>? result)
    {
        if (choice is null) return;
        if (result == choice)
        {
            missedMediationReport = null;
        }
        else if (choice is not (IBiddingProvider or ICrossPromoProvider))
        {
            if (context.CrossPromo is ICrossPromoProvider { IsOfflineFill: true })
                context.Reason = SelectionReason.OfflineFill;
            missedMediationReport = new MissedImpressionReport(
                Clock.RealTime, context.Placement, choice.GetType(), typeof(T).Name, context.Reason);
        }
    }

    /// <summary>Tells a house ad, and the report about it, why it was chosen.</summary>
    void HandOut(SelectionContext<T> context, ICrossPromoProvider house)
    {
        var reason = context.Reason.GetTrackingString();
        context.Note($"Adding tracking parameter to Cross-Promotion {reason}", context.CrossPromo);
        try { house.AddTrackingParameter(TrackingParam, reason); }
        catch (Exception failure)
        {
            context.Note($"Exception occured when trying to set tracking param : {reason} {failure}",
                context.CrossPromo);
        }

        if (context.Reason != SelectionReason.CrossPromoNotSelected && missedMediationReport is { } report)
            (report.WasOfflineFillCp, report.CrossPromoSelectionReason) = (house.IsOfflineFill, context.Reason);
    }

    void SendReport(ICrossPromoProvider house)
    {
        (var report, missedMediationReport) = (missedMediationReport, null);
        if (report is null) return;
        if (report.WasOfflineFillCp)
        {
            Log.Info($"{LogPrefix} Not reporting missing impression as it happened in OfflineFill mode");
            return;
        }

        Log.Info($"{LogPrefix} Reporting missed mediation CrossPromo Impression detected, was lastCrossPromo.offline="
            + $"{house.IsOfflineFill} missedMediationReport.wasOfflineFillCp={report.WasOfflineFillCp}");
        Parameters?.ReportSelectedProvider(report);
    }
}
