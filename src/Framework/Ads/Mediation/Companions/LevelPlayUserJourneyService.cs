using Tervani.Attribution;

namespace Tervani.Ads;

/// <inheritdoc cref="IUserJourneyService"/>
public abstract class LevelPlayUserJourneyService : CoreService, IUserJourneyService
{
    public string? UserId { get; private set; } = "";

    protected bool LevelPlayStarted { get; private set; }

    /// <summary>
    /// Called just before the mediation starts. Without an id of its own, it takes the attribution's.
    /// </summary>
    public virtual void StartUserJourney(string appKey)
    {
        if (string.IsNullOrEmpty(UserId)) UserId = Core.GetService<IAttributionService>()?.UniqueDeviceId;
        LevelPlayStarted = true;
    }

    public virtual void ChangeUserId(string? userId) => UserId = userId;

    protected override void Initialize() { }

    protected override void Deinitialize() { }
}
