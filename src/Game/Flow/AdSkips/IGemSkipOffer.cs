using static Sunmerra.Flow.TaskRunner;

namespace Sunmerra.Flow;

/// <summary>An offer with a gem price and a paid skip of its own.</summary>
public interface IGemSkipOffer
{
    /// <summary>Whether gems would be taken now.</summary>
    bool HasGemPathAvailable();

    /// <summary>The price; below 1 the usual one applies.</summary>
    int GetGemSkipCost();

    /// <summary>Which of the flight's two skips it would use.</summary>
    AdSkipBucket GetGemSkipBucket();

    /// <summary>Delivers what was paid for; on false the gems go back.</summary>
    bool TryGemSkip();
}
