namespace Tervani.Ads;

/// <summary>
/// What one selection is about: who plays which role, for which placement, and why it ends as it does.
/// </summary>
sealed class SelectionContext<T> where T : IAdResult
{
    readonly string logPrefix;

    public SelectionContext(
        List<IAdUnitProvider<T>> providers, string placement, bool immediate, string logPrefix, CancellationToken token)
    {
        (Placement, IsImmediate, this.logPrefix, Token) = (placement, immediate, logPrefix, token);
        CrossPromo = providers.Find(provider => provider is ICrossPromoProvider);
        Bidding = providers.Find(provider => provider is IBiddingProvider);
        Mediation = providers.Find(provider => provider is not (ICrossPromoProvider or IBiddingProvider));
        if (Mediation is not null) return;

        Log.Info($"{logPrefix} Warning, substituting bidding provider for mediation since mediation is not present. "
            + "Things might not work as intended");
        Mediation = Bidding;
    }

    public IAdUnitProvider<T>? Mediation { get; }
    public IAdUnitProvider<T>? Bidding { get; }
    public IAdUnitProvider<T>? CrossPromo { get; }
    public string Placement { get; }

    /// <summary>Whether a show is waiting, so that nothing may be waited for.</summary>
    public bool IsImmediate { get; }

    public CancellationToken Token { get; }
    public TimeTracker Elapsed { get; } = new();
    public SelectionReason Reason { get; set; }

    /// <summary>Those who are present, the best paying first.</summary>
    public IEnumerable<IAdUnitProvider<T>> ByPriority =>
        new[] { Mediation, Bidding, CrossPromo }.OfType<IAdUnitProvider<T>>().Distinct();

    public string Statuses => $"statuses are mediationProvider.IsReady={Mediation?.IsReady} "
        + $"biddingProvider.IsReady={Bidding?.IsReady} crossPromoProvider.IsReady={CrossPromo?.IsReady}";

    public Task<bool> Prepare(IAdUnitProvider<T>? provider, int timeoutMs) =>
        provider.PrepareOrTimeout(Placement, timeoutMs, Token);

    /// <summary>Logs a step, with the provider that it concerns.</summary>
    public void Note(string message, IAdUnitProvider<T>? provider = null) =>
        Log.Info($"{logPrefix} {message} {Describe(provider)} after {Elapsed} ");

    static string Describe(IAdUnitProvider<T>? provider)
    {
        if (provider is null) return "";
        var kind = provider switch
        {
            ICrossPromoProvider => "Cross-Promotion, ",
            IBiddingProvider => "OpenRTB ",
            _ => "Mediation ",
        };
        return $"{kind} ({(provider.IsReady ? "IsReady=true" : provider.State)}) ";
    }
}
