namespace Tervani.Ads;

/// <summary>Tells the mediation's ad-quality kit who is watching.</summary>
[ServiceIdentifyingType]
public interface IUserJourneyService : ICoreService
{
    string? UserId { get; }

    void ChangeUserId(string? userId);
}
