namespace Tervani.Attribution;

/// <summary>A login at a platform's game services. This game has none.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IGameServicesService : ICoreService
{
    event Action? LogInSuccessful;

    event Action? LogInFailed;

    bool IsLoggedIn { get; }

    string? PlayerID { get; }
}
