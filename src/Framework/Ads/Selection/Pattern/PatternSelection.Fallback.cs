/*
 * Turns the provider that Choose settled on into one that can serve, and records in context.Reason
 * when another takes its place. EnsureProviderReadyOrUseFallback has three routes: an immediate
 * selection looks at who is ready now, a full-screen format races the providers by priority, and
 * the rest give the choice TimeoutMs before GetFallbackProvider tries the others. GetFromReadyNow
 * can end the first and the third route, and may hand back house ads that are not ready.
 */
namespace Tervani.Ads;

// This half makes the choice ready, or finds somebody to stand in for it.
sealed partial class PatternSelection<T>
{
    SelectionReason StandInReason => hasShownPaidAd ? SelectionReason.NoFill : SelectionReason.PreFill;

    async Task<IAdUnitProvider<T>?> EnsureProviderReadyOrUseFallback(IAdUnitProvider<T> choice)
    {
        if (choice.IsReady) return choice;
        var mode = context.IsImmediate ? "(Show Mode)" : "";
        context.Note($"Attempting to prepare selected provider as it was not ready {mode}", choice);

        if (context.IsImmediate) return Because(StandInReason, GetFromReadyNow());
        if (UsesExtendedPrepareTimeoutSelection) return await WaitForPriorityProvider(choice);
        if (await context.Prepare(choice, parameters.TimeoutMs)) return choice;

        context.Note($"Selected provider ({choice.GetType().Name} did not became ready, will try to prepare others "
            + "and take first ready", choice);
        return Because(StandInReason, await GetFallbackProvider(choice));
    }

    /// <summary>A ready provider wins as soon as all who pay better have given up.</summary>
    async Task<IAdUnitProvider<T>?> WaitForPriorityProvider(IAdUnitProvider<T> choice)
    {
        // The floor goes first, since constructing the race starts the bidder's preparation at
        // once.
        ConfigureBiddingBidFloor();
        var race = new PrepareRace<T>(context, context.ByPriority, PrepareUntilCancelledTimeoutMs);
        // With mediation pending and the bidder ready, the judge stops at mediation and gives
        // null; once mediation has failed it is skipped, and the bidder wins.
        var winner = await race.Winner(() =>
            context.ByPriority.FirstOrDefault(provider => provider.IsReady || !race.IsResolved(provider))
                is { IsReady: true } best ? best : null);

        if (winner is null)
            context.Note($"Extended-timeout selection failed to produce a ready provider, {context.Statuses}");
        // When the choice itself wins, the reason set while choosing is kept.
        return winner is null || winner == choice ? winner : Because(StandInReason, winner);
    }

    async Task<IAdUnitProvider<T>?> GetFallbackProvider(IAdUnitProvider<T> choice)
    {
        var waitList = context.ByPriority;
        // The paid providers get a round of their own first; after that the house ads alone are
        // waited for. CrossPromo is not null here, as Run returns early without it.
        if (parameters.UseOpenRtbInNoFill && Bidding is not null)
        {
            if (await GetPaidFallback() is { } paid) return paid;
            waitList = [CrossPromo!];
        }

        // The choice may have become ready since its failed attempt, so it is looked at both
        // before and after the wait.
        if (!choice.IsReady) await WaitForFirstReady(waitList, choice);
        if (choice.IsReady) return choice;
        context.Note($"Still failed with the selected provider, {context.Statuses}");
        return GetFromReadyNow();
    }

    /// <summary>The mediation; if it fails, the bidder, provided that it is ready by then.</summary>
    async Task<IAdUnitProvider<T>?> GetPaidFallback()
    {
        ConfigureBiddingBidFloor();
        var mediation = context.Prepare(Mediation, parameters.TimeoutMs);
        // Without a mediation the bidder plays both roles, and sharing the task keeps it from
        // being prepared twice.
        var bidding = Bidding == Mediation ? mediation : context.Prepare(Bidding, parameters.TimeoutMs);
        if (await mediation) return Mediation;
        return bidding is { IsCompletedSuccessfully: true, Result: true } ? Bidding : null;
    }

    /// <summary>
    /// Waits for any outcome. If that is a house ad's, the mediation gets what is left of the time-out.
    /// </summary>
    async Task WaitForFirstReady(IEnumerable<IAdUnitProvider<T>> waitList, IAdUnitProvider<T> choice)
    {
        var race = new PrepareRace<T>(context, waitList, parameters.TimeoutMs);
        var first = await race.FirstResolved();
        // Elapsed counts from the start of the selection: a choice that failed after 12000 of
        // 45000 ms leaves 33000, one that used up its time-out leaves nothing.
        var window = parameters.TimeoutMs - context.Elapsed.Millis;
        // IsResolved is also true for a mediation outside the wait list, as when that holds house
        // ads alone.
        if (first != CrossPromo || choice == CrossPromo || race.IsResolved(Mediation) || window < 1) return;

        context.Note($"Cross-Promotion ready first, waiting {window}ms for mediation before falling back", Mediation);
        await race.OutcomeOf(Mediation!).EndsWithin(window, context.Token);
    }

    /// <summary>With nobody ready it is the house ads, and the controller then waits for them.</summary>
    IAdUnitProvider<T>? GetFromReadyNow()
    {
        IAdUnitProvider<T>?[] order = UsesExtendedPrepareTimeoutSelection || parameters.UseOpenRtbInNoFill
            ? [Mediation, Bidding, CrossPromo]
            : [Mediation, CrossPromo, Bidding];
        if (order.FirstOrDefault(provider => provider is { IsReady: true }) is not { } ready) return CrossPromo;

        var lead = UsesExtendedPrepareTimeoutSelection ? "Priority fallback selected" : "Falling back to";
        var role = ready == Mediation ? "mediation" : ready == Bidding ? "Bidding/OpenRTB" : "Cross-Promotion";
        context.Note($"{lead} ready {role} provider", ready);
        return ready;
    }
}
