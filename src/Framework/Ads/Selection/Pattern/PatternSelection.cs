namespace Tervani.Ads;

/// <summary>
/// One selection. This half makes the choice: by the payer's pattern, by price, or by the default pattern.
/// </summary>
/// <param name="hasShownPaidAd">Decides what a stand-in for the choice is called.</param>
sealed partial class PatternSelection<T>(
    SelectionContext<T> context, IPatternParameterProvider parameters, bool hasShownPaidAd) where T : IAdResult
{
    const int PrepareUntilCancelledTimeoutMs = int.MaxValue;

    /// <summary>Whose turn it was. Null where there was nothing to choose between.</summary>
    public IAdUnitProvider<T>? Choice { get; private set; }

    /// <summary>
    /// Full-screen formats wait for the best provider however long it takes; others keep to a time-out.
    /// </summary>
    static bool UsesExtendedPrepareTimeoutSelection =>
        typeof(T) == typeof(IRewardedAdResult) || typeof(T) == typeof(IInterstitialAdResult);

    IAdUnitProvider<T>? Mediation => context.Mediation;
    IAdUnitProvider<T>? Bidding => context.Bidding;
    IAdUnitProvider<T>? CrossPromo => context.CrossPromo;

    /// <summary>Who shall serve: the choice, or somebody in its place.</summary>
    public async Task<IAdUnitProvider<T>?> Run()
    {
        if (Mediation is null) return Because(SelectionReason.MisconfigurationFill, CrossPromo);
        if (CrossPromo is null) return Mediation;

        Choice = await Choose();
        if (Choice is not null) return await EnsureProviderReadyOrUseFallback(Choice);
        if (context.Token.IsCancellationRequested) return null;
        throw new InvalidOperationException($"[PatternSelector:{typeof(T).Name}] No provider was selected from pattern "
            + $"or other mechanisms after {context.Elapsed}");
    }

    async Task<IAdUnitProvider<T>?> Choose()
    {
        if (parameters is { PayerPatternOn: true, DidUserBuySomething: true }) return ChooseByPattern(isPayer: true);
        if (!parameters.EcpmOn) return ChooseByPattern(isPayer: false);

        var choice = await ResolveEcpm();
        context.Note("Checking candidate based ecpm", choice);
        return choice;
    }

    IAdUnitProvider<T>? ChooseByPattern(bool isPayer)
    {
        parameters.CurrentPlayer = isPayer ? parameters.PayerPatternPlayer : parameters.DefaultPatternPlayer;
        if (parameters.CurrentPlayer is not { CurrentStep: var entry })
        {
            Log.Warning($"[PatternSelector:{typeof(T).Name}] CurrentPlayer is null");
            return FallBackToMediation("Default");
        }

        if (GetFromPatternEntry(entry) is not { } choice)
            return FallBackToMediation(
                $"Pattern entry {entry} has no available provider ({(isPayer ? "payer" : "default")} pattern)");

        context.Note($"Candidate picked via {(isPayer ? "Paying user" : "standard")} pattern", choice);
        return Because(isPayer ? SelectionReason.PayerPatternFill : SelectionReason.PatternFill, choice);
    }

    IAdUnitProvider<T>? GetFromPatternEntry(PatternEntry entry) => entry switch
    {
        PatternEntry.Mediation => Mediation,
        PatternEntry.CrossPromotion => CrossPromo,
        PatternEntry.Bidding => Bidding,
        _ => null,
    };

    IAdUnitProvider<T>? FallBackToMediation(string why)
    {
        context.Note($"{why}, falling back to available provider", Mediation);
        return Because(SelectionReason.MisconfigurationFill, Mediation);
    }

    async Task<IAdUnitProvider<T>?> ResolveEcpm()
    {
        ConfigureBiddingBidFloor();
        if (!context.IsImmediate && UsesExtendedPrepareTimeoutSelection)
        {
            var race = new PrepareRace<T>(context, context.ByPriority, PrepareUntilCancelledTimeoutMs);
            return await race.Winner(() => GetPriorityEcpmProvider(race));
        }

        if (!context.IsImmediate)
            await PatternSelectorBase.WaitForAllProvidersReady(
                context.ByPriority, context.Placement, parameters.TimeoutMs, context.Token);
        return CheckEcpmThreshold(Mediation) ? Mediation
            : CheckEcpmThreshold(Bidding) ? Bidding
            : Because(SelectionReason.EcpmFill, CrossPromo);
    }

    /// <summary>Null for as long as somebody better may still come.</summary>
    IAdUnitProvider<T>? GetPriorityEcpmProvider(PrepareRace<T> race)
    {
        if (CheckEcpmThreshold(Mediation)) return Mediation;
        if (!race.IsResolved(Mediation)) return null;
        if (CheckEcpmThreshold(Bidding)) return Bidding;
        if (!race.IsResolved(Bidding)) return null;
        if (CrossPromo is { IsReady: true }) return Because(SelectionReason.EcpmFill, CrossPromo);

        // With no house ad to be had, one that pays too little is better than none.
        return race.IsResolved(CrossPromo) ? context.ByPriority.FirstOrDefault(provider => provider.IsReady) : null;
    }

    bool CheckEcpmThreshold(IAdUnitProvider<T>? provider) =>
        provider is { IsReady: true } && provider.ExpectedRevenue >= parameters.EcpmThreshold / 1000;

    void ConfigureBiddingBidFloor() =>
        (Bidding as IBiddingProvider)?.SetBidFloor((decimal)parameters.OpenRtbBidFloor, "USD");

    IAdUnitProvider<T>? Because(SelectionReason reason, IAdUnitProvider<T>? provider)
    {
        context.Reason = reason;
        return provider;
    }
}
