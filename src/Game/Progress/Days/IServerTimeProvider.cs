namespace Sunmerra.Progress;

/// <summary>A source of the time that the player cannot set.</summary>
public interface IServerTimeProvider
{
    /// <summary>The present in UTC; null when it could not be had.</summary>
    Task<DateTime?> GetServerUtcNowAsync();
}
