namespace Tervani.CrossPromo;

/// <summary>Asks a server for queues of ads. The configuration names its class.</summary>
public interface IWaterfallsSource
{
    /// <summary>Whether an answer has been processed.</summary>
    bool IsInitialized { get; }

    /// <summary>Asks for the default queue, and gives each unit's entries to its controller.</summary>
    void Initialize(Func<AdUnit, IAdUnitController?> getAdController);

    /// <summary>Asks for a queue. With <paramref name="cache"/>, a copy on disk serves when the server fails.</summary>
    void PrepareQueueByName(string? queueName, bool cache);

    void Deinitialize();

    Task<IAdSignature?> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType);

    /// <summary>Null if the queue's answer has none for this unit, or does not come in time.</summary>
    Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null);
}

/// <summary>A source that also fetches the More Games page.</summary>
public interface IMoreGamesWaterfallSource
{
    void AttachMoreGamesController(IMoreGamesController controller);
}

/// <summary>Proves to a store which ad brought an installation.</summary>
public interface IAdSignature
{
    string? Signature { get; }
    string? Nonce { get; }
    long Timestamp { get; }
    ushort CampaignId { get; }
    string? PromotedAppId { get; }
    string? PromotingAppId { get; }
}
