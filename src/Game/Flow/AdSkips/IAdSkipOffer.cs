using static Sunmerra.Flow.TaskRunner;

namespace Sunmerra.Flow;

/// <summary>A drop point whose item is not on board, and where an ad or gems can make up for that.</summary>
public interface IAdSkipOffer
{
    /// <summary>Whether the offer also stands while the player pushes a trolley.</summary>
    bool IsOfferedWhilePushing { get; }

    /// <summary>Whether the offer stands now.</summary>
    bool HasAdPathAvailable();

    /// <summary>Which of the flight's two skips it would use.</summary>
    AdSkipBucket GetAdSkipBucket();

    /// <summary>Delivers what the ad or the gems have paid for; false when nothing came of it.</summary>
    bool TrySkip();

    /// <summary>The player said no: ends the task that waits for the item.</summary>
    void Decline();
}
